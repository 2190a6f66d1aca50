namespace Stellan.Beta;

/// <summary>A pass: levels along a measure of progress, each with two rewards.</summary>
public sealed class MembershipAsset : AbstractAsset
{
    /// <summary>What its levels measure.</summary>
    [Authored(Required = true)] public AbstractMembershipConditionData condition;

    /// <summary>The levels, from the lowest up.</summary>
    [Authored] public MembershipLevelData[] data = [];

    /// <summary>Text key of its name.</summary>
    [Authored, TextKey] public string nameKey = "";

    /// <summary>Text key of what its numbers count.</summary>
    [Authored, TextKey] public string unitKey = "Pass.Unit.Level";

    public override string ID => Id;

    public bool IsSpecialRewardDirect => condition.IsSpecialRewardDirect;

    public MembershipAssetInstance GetAssetInstance() => new(this);
}

/// <summary>One level of a pass.</summary>
public sealed class MembershipLevelData
{
    /// <summary>The number that the player sees.</summary>
    [Authored] public int index;

    /// <summary>The measure that reaches it.</summary>
    [Authored] public int condition;

    /// <summary>For everyone, and for an advert or as a bonus.</summary>
    [Authored(Required = true)] public MembershipRewardAsset normalReward, specialReward;

    public MembershipLevel GetScript() => new(this);
}

/// <summary>A reward of passes.</summary>
public sealed class MembershipRewardAsset : AbstractAsset
{
    /// <summary>What the player gets.</summary>
    [Authored(Required = true)] public CurrencyDefinition definition;

    /// <summary>How much of it the player gets.</summary>
    [Authored(Min = 1)] public int amount = 1;

    public override string ID => Id;
}
