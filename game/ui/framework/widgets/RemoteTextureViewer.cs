namespace Stellan.Beta;

/// <summary>Shows a picture that the server holds.</summary>
public sealed class RemoteTextureViewer : Component
{
    /// <summary>Where it lies.</summary>
    [Authored] public string path = "";

    /// <summary>Gets whether there is a picture to show.</summary>
    [Authored] public BindableEvent<bool> hasImagePathSetter { get; } = new();

    /// <summary>Gets the opposite.</summary>
    [Authored] public BindableEvent<bool> hasNoImagePathSetter { get; } = new();

    /// <summary>It has been asked for.</summary>
    [Authored] public BindableEvent downloadStartedEvent { get; } = new();

    /// <summary>Gets the picture.</summary>
    [Authored] public BindableEvent<Texture> downloadCompleteEvent { get; } = new();

    /// <summary>Gets the reason why it didn't come.</summary>
    [Authored] public BindableEvent<string> downloadErrorEvent { get; } = new();

    public void SetPath(string? value)
    {
        path = value ?? "";
        hasImagePathSetter.Invoke(path.Length > 0);
        hasNoImagePathSetter.Invoke(path.Length == 0);
        if (path.Length == 0) return;
        downloadStartedEvent.Invoke();
        ProjectManager.I.BinaryBuffer.GetTexture(path, downloadCompleteEvent.Invoke, downloadErrorEvent.Invoke);
    }
}
