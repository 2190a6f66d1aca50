namespace Corvane.EngineTools.CameraHelper;

/// <summary>Keeps the camera's picture in one aspect ratio, wherever it is shown.</summary>
public sealed class CameraAspectRatioFixer : AbstractCameraComponent
{
    /// <summary>The aspect ratio as width and height. For a phone held upright, that is 9 16.</summary>
    [Authored] public Vector2 desiredAspectRatio = Vector2.One;

    protected override void OnStart() => Camera.AspectRatio = desiredAspectRatio.X / desiredAspectRatio.Y;
}

/// <summary>Gives the camera a texture of its own, if it shared one before. The texture exists as long as this component.</summary>
public sealed class CameraRenderTextureDuplicator : AbstractCameraComponent
{
    private CameraView? _source;

    protected override void OnStart()
    {
        _source = Camera.View;
        Camera.View = new CameraView();
    }

    protected override void OnDestroy()
    {
        if (_source != null) Camera.View = _source;
    }
}
