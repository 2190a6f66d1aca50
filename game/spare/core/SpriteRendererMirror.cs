namespace Corvane.Halcyte.Components;

/// <summary>Shows the same sprite as another view.</summary>
public sealed class SpriteRendererMirror : Component
{
    /// <summary>The view whose sprite is copied.</summary>
    [Authored(Required = true)] public SpriteView source;

    /// <summary>The view that shows the copy.</summary>
    [Authored(Required = true)] public SpriteView target;

    protected override void OnLateFrame() => target.Sprite = source.Sprite;
}
