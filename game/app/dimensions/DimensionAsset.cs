namespace Stellan.Beta;

public enum DimensionCategory
{
    World = 0,
    Event = 10000,
}

/// <summary>A world on the world map: a permanent one or that of an event.</summary>
public sealed class DimensionAsset : AbstractAsset
{
    /// <summary>The world's page on the map, its name and its data.</summary>
    [Authored] public DimensionSpecData spec = new();

    public override string ID => Id;

    /// <summary>Resets an event's world.</summary>
    public void Renew() => spec.Renew();

    public DimensionAssetInstance GetAssetInstance() => new(this);
}

public sealed class DimensionSpecData
{
    /// <summary>Type of the world. Those of events have <see cref="EventDimensionData"/>.</summary>
    [Authored] public DimensionCategory category;

    /// <summary>Number of the world. Permanent worlds count from 0, those of events from 10000 in steps of 100.</summary>
    [Authored(Min = 0)] public int index;

    /// <summary>The world's page on the map.</summary>
    [Authored(Required = true)] public Lazy<UIWorldDimension?>? page;

    /// <summary>Icon of the world.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Data that depends on the type of the world.</summary>
    [Authored] public AbstractDimensionData data = new WorldDimensionData();

    /// <summary>Text key of the world's name.</summary>
    [Authored, TextKey] public string nameKey = "";

    public void Renew() => data.Renew();
}

public abstract class AbstractDimensionData
{
    public abstract void Renew();

    /// <summary>Creates the object that runs the world's own logic during the game.</summary>
    public abstract AbstractDimension GetScript(DimensionAssetInstance instance);
}

/// <summary>A permanent world, which is never reset.</summary>
public sealed class WorldDimensionData : AbstractDimensionData
{
    public override void Renew() { }

    public override AbstractDimension GetScript(DimensionAssetInstance instance) => new WorldDimension(instance);
}
