namespace Stellan.Beta;

/// <summary>Shows a picture that the server holds. Its template hides what shows it until the next one has come.</summary>
public sealed class RemoteTextureViewer : Component
{
    /// <summary>Names the picture on the server.</summary>
    [Authored] public string path = "";

    /// <summary>Gets whether there is a picture to show.</summary>
    [Authored] public BindableEvent<bool> hasImagePathSetter { get; } = new();

    /// <summary>Gets true when no picture is named.</summary>
    [Authored] public BindableEvent<bool> hasNoImagePathSetter { get; } = new();

    /// <summary>It has been asked for.</summary>
    [Authored] public BindableEvent downloadStartedEvent { get; } = new();

    /// <summary>Gets the picture as soon as it has come.</summary>
    [Authored] public BindableEvent<Texture> downloadCompleteEvent { get; } = new();

    /// <summary>Gets the reason why it didn't come.</summary>
    [Authored] public BindableEvent<string> downloadErrorEvent { get; } = new();

    private Texture? _shown;
    private int _request;

    public void SetPath(string? value)
    {
        path = value ?? "";
        int request = ++_request;
        hasImagePathSetter.Invoke(path.Length > 0);
        hasNoImagePathSetter.Invoke(path.Length == 0);
        if (path.Length == 0) return;
        downloadStartedEvent.Invoke();
        ProjectManager.I.BinaryBuffer.GetTexture(path, texture =>
        {
            // The reader has gone on to another one, or has left.
            if (request != _request)
            {
                Free(texture);
                return;
            }
            downloadCompleteEvent.Invoke(texture);
            Free(_shown);
            _shown = texture;
        }, reason =>
        {
            if (request == _request) downloadErrorEvent.Invoke(reason);
        });
    }

    protected override void OnDestroy()
    {
        _request++;
        Free(_shown);
    }

    private static void Free(Texture? texture) => (texture as IDisposable)?.Dispose();
}
