namespace Stellan.Beta;

/// <summary>The land of a page. Flat parts are drawn below those that stand on the land, whatever their order in the file.</summary>
public sealed class UIWorldLand : Component
{
    /// <summary>Flat parts of the land.</summary>
    [Authored] public RectShape?[] tiles = [];

    /// <summary>Parts that stand on the land. They are drawn above the flat ones.</summary>
    [Authored] public RectShape?[] decos = [];

    protected override void OnStart()
    {
        Gather("Decos", decos);
        Gather("Tiles", tiles);
    }

    private void Gather(string name, RectShape?[] parts)
    {
        var shape = new RectShape();
        shape.Stretch();
        var group = new SceneObject(name, Owner, shape) { SiblingIndex = 0 };
        foreach (var part in parts) part?.Owner.SetParent(group, keepsWorldPlace: true);
    }
}
