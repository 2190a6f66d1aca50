namespace Stellan.Beta;

/// <summary>The land where a level is fought, before anybody is there.</summary>
public sealed class LandPicture : HolderContextSetter<GameStageContext>
{
    /// <summary>Get its layers, the farthest first.</summary>
    [Authored] public Image[] layers = [];

    internal static void Show(Image[] layers, GameStageLevel? level)
    {
        var views = level?.ThemePrefab?.Owner.AllBelow<SpriteView>(false) ?? [];
        for (int i = 0; i < layers.Length; i++) layers[i].Sprite = i < views.Count ? views[i].Sprite : null;
    }

    protected override bool Set(GameStageContext context)
    {
        Show(layers, context.TargetStageLevel);
        return true;
    }

    protected override void Clear() { }
}
