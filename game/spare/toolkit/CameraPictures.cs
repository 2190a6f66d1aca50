namespace Corvane.EngineTools.CameraHelper;

/// <summary>Keeps the camera's picture in one shape, whatever it is shown in.</summary>
public sealed class CameraAspectRatioFixer : AbstractCameraComponent
{
    /// <summary>Width and height: 9 16 is a phone held upright.</summary>
    [Authored] public Vector2 desiredAspectRatio = Vector2.One;

    protected override void OnStart() => Camera.AspectRatio = desiredAspectRatio.X / desiredAspectRatio.Y;
}

/// <summary>Gives the camera a picture of its own while it lives, where it shared one before.</summary>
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
