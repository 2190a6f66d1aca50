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

/// <summary>Fades, shakes and zooms a camera's picture.</summary>
public sealed class CameraToyConsole : AbstractCameraComponent
{
    /// <summary>Cover over the camera's picture. Its alpha is the fade.</summary>
    [Authored] public WorldDrawable? fadeCanvas;

    /// <summary>Object that is moved to shake the picture; without it, the picture doesn't shake.</summary>
    [Authored] public SceneObject? shakePivot;

    /// <summary>How much of the picture is covered: 0 for none of it, 1 for all.</summary>
    public float Fade
    {
        get => fadeCanvas?.Colour.A ?? 0;
        set
        {
            if (fadeCanvas != null) fadeCanvas.Colour = fadeCanvas.Colour.WithAlpha(Math.Clamp(value, 0, 1));
        }
    }

    /// <summary>Strength of the shaking in world units; 0 for none.</summary>
    public float ShakeScale { get; set; }

    /// <summary>How far above its position the camera looks from, in world units.</summary>
    public float Rise { get; set; }

    /// <summary>Field of view in degrees; 0 for a flat picture.</summary>
    public float Fov
    {
        get => Camera.FieldOfView;
        set => Camera.FieldOfView = value;
    }

    /// <summary>Half the height of the visible area, in world units.</summary>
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
