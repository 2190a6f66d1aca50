using System.Text.Json.Serialization;

namespace Corvane.EngineTools.GameDataSystem;

public interface IGamePropertyData
{
    string PropertyId { get; }

    int Value { get; }
}

/// <summary>A stat's id with a value. Saved rows contain them as "PropertyId" and "Value".</summary>
public sealed class GamePropertyData : IGamePropertyData
{
    /// <summary>Id of the stat.</summary>
    [Authored, JsonInclude, JsonPropertyName(nameof(PropertyId))] public string propertyId = "";

    /// <summary>Value for the stat.</summary>
    [Authored, JsonInclude, JsonPropertyName(nameof(Value))] public int value;

    public GamePropertyData() { }

    public GamePropertyData(GamePropertyData other) : this(other.propertyId, other.value) { }

    public GamePropertyData(string propertyId, int value) => (this.propertyId, this.value) = (propertyId, value);

    public GamePropertyData(IGameProperty property, int value) : this(property.Id, value) { }

    [JsonIgnore] public string PropertyId => propertyId;

    [JsonIgnore] public int Value => value;
}

/// <summary>A stat with a value, as content files define it.</summary>
public sealed class GamePropertyAssetData : IGamePropertyData
{
    /// <summary>Stat to which the value belongs.</summary>
    [Authored(Required = true)] public GamePropertyAsset property;

    /// <summary>Value for the stat.</summary>
    [Authored] public int value;

    public string PropertyId => property.Id;

    public int Value => value;
}

/// <summary>A stat's id with a factor.</summary>
public sealed class GamePropertyFactorData
{
    /// <summary>Id of the stat.</summary>
    [Authored] public string propertyId = "";

    /// <summary>Factor of the stat: 1.1 adds a tenth.</summary>
    [Authored] public float value;

    public string PropertyId => propertyId;

    public float Value => value;
}

public interface IGamePropertyPromotionData
{
    string PropertyId { get; }

    float Factor { get; }
}

/// <summary>The growth of a stat with each step, such as a level or a grade.</summary>
public sealed class GamePropertyPromotionData : IGamePropertyPromotionData
{
    /// <summary>Stat that grows.</summary>
    [Authored(Required = true)] public GamePropertyAsset property;

    /// <summary>Factor of each step: 1.1 adds a tenth.</summary>
    [Authored] public float factor;

    public string PropertyId => property.Id;

    public float Factor => factor;
}

public interface IGamePropertyOwner
{
    GamePropertyCollection Specs { get; }
}
