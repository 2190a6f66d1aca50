namespace Stellan.Beta;

/// <summary>Requests the waiting screen, which blocks input and shows a message after a delay in seconds.</summary>
public readonly record struct UILoadActivateRequest(string message, float delay)
{
    public UILoadActivateRequest(float delay) : this("", delay) { }

    public UILoadActivateRequest(string message) : this(message, 0) { }
}

/// <summary>Closes the waiting screen, however often it was requested.</summary>
public readonly record struct UILoadDeactivateRequest(float delay);
