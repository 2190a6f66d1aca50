namespace Stellan.Beta;

/// <summary>A pass: levels that are reached by progress of one kind, each with two rewards.</summary>
public sealed class MembershipAsset : AbstractAsset
{
    /// <summary>The kind of progress.</summary>
    [Authored(Required = true)] public AbstractMembershipConditionData condition;

    /// <summary>The levels, the lowest first.</summary>
    [Authored] public MembershipLevelData[] data = [];

    /// <summary>Text key of its name.</summary>
    [Authored, TextKey] public string nameKey = "";

    /// <summary>Text key of the unit in which progress is counted.</summary>
    [Authored, TextKey] public string unitKey = "Pass.Unit.Level";

    public override string ID => Id;

    public bool IsSpecialRewardDirect => condition.IsSpecialRewardDirect;

    public MembershipAssetInstance GetAssetInstance() => new(this);
}

/// <summary>One level of a pass.</summary>
public sealed class MembershipLevelData
{
    /// <summary>Number of the level that the player sees.</summary>
    [Authored] public int index;

    /// <summary>Progress at which the level is reached.</summary>
    [Authored] public int condition;

    /// <summary>The reward for all players, and the one that needs an advert or is a bonus.</summary>
    [Authored(Required = true)] public MembershipRewardAsset normalReward, specialReward;

    public MembershipLevel GetScript() => new(this);
}

/// <summary>A reward of a pass.</summary>
public sealed class MembershipRewardAsset : AbstractAsset
{
    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition definition;

    /// <summary>Amount of the currency.</summary>
    [Authored(Min = 1)] public int amount = 1;

    public override string ID => Id;
}
