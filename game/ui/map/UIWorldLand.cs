namespace Stellan.Beta;

/// <summary>A page's land: everything flat lies below everything that stands on it, in whatever order a file lists them.</summary>
public sealed class UIWorldLand : Component
{
    /// <summary>What lies flat.</summary>
    [Authored] public RectShape?[] tiles = [];

    /// <summary>What stands on the land, drawn above everything flat.</summary>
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
