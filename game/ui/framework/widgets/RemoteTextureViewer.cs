namespace Stellan.Beta;

/// <summary>Shows a picture from the server. The template hides the object that shows it until the next picture has arrived.</summary>
public sealed class RemoteTextureViewer : Component
{
    /// <summary>Name of the picture on the server.</summary>
    [Authored] public string path = "";

    /// <summary>Raised with whether there is a picture to show.</summary>
    [Authored] public BindableEvent<bool> hasImagePathSetter { get; } = new();

    /// <summary>Raised with whether there is no picture to show.</summary>
    [Authored] public BindableEvent<bool> hasNoImagePathSetter { get; } = new();

    /// <summary>Raised when the picture has been requested.</summary>
    [Authored] public BindableEvent downloadStartedEvent { get; } = new();

    /// <summary>Raised with the picture when it has arrived.</summary>
    [Authored] public BindableEvent<Texture> downloadCompleteEvent { get; } = new();

    /// <summary>Raised with the reason if the picture couldn't be loaded.</summary>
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
            // The player has gone on to another picture or has left the page.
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
