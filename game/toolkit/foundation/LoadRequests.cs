namespace Stellan.Beta;

/// <summary>Blocks input and shows the waiting layer with a message after a delay in seconds.</summary>
public readonly record struct UILoadActivateRequest(string message, float delay)
{
    public UILoadActivateRequest(float delay) : this("", delay) { }

    public UILoadActivateRequest(string message) : this(message, 0) { }
}

/// <summary>Ends the waiting layer, however often it was asked for.</summary>
public readonly record struct UILoadDeactivateRequest(float delay);
