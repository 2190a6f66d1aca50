using System.Text.Json.Serialization;

namespace Corvane.EngineTools.GameDataSystem;

public interface IGamePropertyData
{
    string PropertyId { get; }

    int Value { get; }
}

/// <summary>A stat's id with a number. Saved rows hold it as "PropertyId" and "Value".</summary>
public sealed class GamePropertyData : IGamePropertyData
{
    /// <summary>Names the stat.</summary>
    [Authored, JsonInclude, JsonPropertyName(nameof(PropertyId))] public string propertyId = "";

    /// <summary>Points of the stat.</summary>
    [Authored, JsonInclude, JsonPropertyName(nameof(Value))] public int value;

    public GamePropertyData() { }

    public GamePropertyData(GamePropertyData other) : this(other.propertyId, other.value) { }

    public GamePropertyData(string propertyId, int value) => (this.propertyId, this.value) = (propertyId, value);

    public GamePropertyData(IGameProperty property, int value) : this(property.Id, value) { }

    [JsonIgnore] public string PropertyId => propertyId;

    [JsonIgnore] public int Value => value;
}

/// <summary>A stat with a number, as authored.</summary>
public sealed class GamePropertyAssetData : IGamePropertyData
{
    /// <summary>Which stat it is about.</summary>
    [Authored(Required = true)] public GamePropertyAsset property;

    /// <summary>Points of the stat.</summary>
    [Authored] public int value;

    public string PropertyId => property.Id;

    public int Value => value;
}

/// <summary>A stat's id with a factor.</summary>
public sealed class GamePropertyFactorData
{
    /// <summary>Names the stat.</summary>
    [Authored] public string propertyId = "";

    /// <summary>What the stat is multiplied by: 1.1 adds a tenth.</summary>
    [Authored] public float value;

    public string PropertyId => propertyId;

    public float Value => value;
}

public interface IGamePropertyPromotionData
{
    string PropertyId { get; }

    float Factor { get; }
}

/// <summary>How a stat grows with each step.</summary>
public sealed class GamePropertyPromotionData : IGamePropertyPromotionData
{
    /// <summary>Which stat grows.</summary>
    [Authored(Required = true)] public GamePropertyAsset property;

    /// <summary>What each step adds.</summary>
    [Authored] public float factor;

    public string PropertyId => property.Id;

    public float Factor => factor;
}

public interface IGamePropertyOwner
{
    GamePropertyCollection Specs { get; }
}
