namespace Stellan.Beta;

/// <summary>Shows the land of a level without any fighters.</summary>
public sealed class LandPicture : HolderContextSetter<GameStageContext>
{
    /// <summary>Show the land's layers, beginning with the farthest one.</summary>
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
