namespace Corvane.Halcyte.Components;

/// <summary>Shows the same sprite as another.</summary>
public sealed class SpriteRendererMirror : Component
{
    /// <summary>Looked at.</summary>
    [Authored(Required = true)] public SpriteView source;

    /// <summary>Follows.</summary>
    [Authored(Required = true)] public SpriteView target;

    protected override void OnLateFrame() => target.Sprite = source.Sprite;
}
