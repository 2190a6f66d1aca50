using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.CameraHelper;

public interface ICameraComponent
{
    Camera Camera { get; }
}

/// <summary>A component that works on one camera.</summary>
public abstract class AbstractCameraComponent : AbstractComponent, ICameraComponent
{
    /// <summary>The camera; the object's own when left out.</summary>
    [Authored] public Camera? targetCamera;

    public Camera Camera => targetCamera!;

    protected override void OnReset() => targetCamera ??= Owner.Get<Camera>();
}

/// <summary>Covers, shakes and zooms a camera's picture.</summary>
public sealed class CameraToyConsole : AbstractCameraComponent
{
    /// <summary>Lies over the camera's picture.</summary>
    [Authored] public WorldDrawable? fadeCanvas;

    /// <summary>Moves with the camera when the picture shakes; without it nothing does.</summary>
    [Authored] public SceneObject? shakePivot;

    /// <summary>0 is clear, 1 fully covered.</summary>
    public float Fade
    {
        get => fadeCanvas?.Colour.A ?? 0;
        set
        {
            if (fadeCanvas != null) fadeCanvas.Colour = fadeCanvas.Colour.WithAlpha(Math.Clamp(value, 0, 1));
        }
    }

    /// <summary>How far the picture shakes; 0 is still.</summary>
    public float ShakeScale { get; set; }

    /// <summary>How much higher than its place it looks from.</summary>
    public float Rise { get; set; }

    /// <summary>Degrees; 0 for a flat picture.</summary>
    public float Fov
    {
        get => Camera.FieldOfView;
        set => Camera.FieldOfView = value;
    }

    /// <summary>Half the height of what the camera sees.</summary>
    public float Size
    {
        get => Camera.Size;
        set => Camera.Size = value;
    }

    protected override void OnFrame()
    {
        if (shakePivot != null) shakePivot.Transform.Position = new Vector3(0, Rise, 0) + (ShakeScale == 0 ? Vector3.Zero : Chance.InSphere() * ShakeScale);
    }
}
