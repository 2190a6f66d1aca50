namespace Stellan.Beta;

/// <summary>The land where a level is fought, before anybody is there.</summary>
public sealed class LandPicture : HolderContextSetter<GameStageContext>
{
    /// <summary>Get its layers, the farthest first.</summary>
    [Authored] public Image[] layers = [];

    protected override bool Set(GameStageContext context)
    {
        var views = context.TargetStageLevel?.ThemePrefab?.Owner.AllBelow<SpriteView>(false) ?? [];
        for (int i = 0; i < layers.Length; i++) layers[i].Sprite = i < views.Count ? views[i].Sprite : null;
        return true;
    }

    protected override void Clear() { }
}
