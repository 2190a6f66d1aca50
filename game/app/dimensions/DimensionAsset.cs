namespace Stellan.Beta;

public enum DimensionCategory
{
    World = 0,
    Event = 10000,
}

/// <summary>One page of the world map: a world that stays, or that of an event.</summary>
public sealed class DimensionAsset : AbstractAsset
{
    /// <summary>Its page on the map, its name and when it is open.</summary>
    [Authored] public DimensionSpecData spec = new();

    public override string ID => Id;

    /// <summary>An event's world begins anew.</summary>
    public void Renew() => spec.Renew();

    public DimensionAssetInstance GetAssetInstance() => new(this);
}

public sealed class DimensionSpecData
{
    /// <summary>An event's world has the data of an event.</summary>
    [Authored] public DimensionCategory category;

    /// <summary>What it is called by: worlds count from 0, those of events from 10000 in steps of 100.</summary>
    [Authored(Min = 0)] public int index;

    /// <summary>Its page on the map.</summary>
    [Authored(Required = true)] public Lazy<UIWorldDimension?>? page;

    /// <summary>Stands for it on the way there.</summary>
    [Authored] public Sprite? icon;

    /// <summary>What there is beside the page.</summary>
    [Authored] public AbstractDimensionData data = new WorldDimensionData();

    /// <summary>Text key of the world's name.</summary>
    [Authored, TextKey] public string nameKey = "";

    public void Renew() => data.Renew();
}

public abstract class AbstractDimensionData
{
    public abstract void Renew();

    /// <summary>What lives in the dimension while the game runs.</summary>
    public abstract AbstractDimension GetScript(DimensionAssetInstance instance);
}

/// <summary>A world of the story. It is never renewed.</summary>
public sealed class WorldDimensionData : AbstractDimensionData
{
    public override void Renew() { }

    public override AbstractDimension GetScript(DimensionAssetInstance instance) => new WorldDimension(instance);
}
