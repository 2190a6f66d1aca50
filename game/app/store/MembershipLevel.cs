namespace Stellan.Beta;

/// <summary>A level of a pass as it stands for the player.</summary>
public sealed class MembershipLevel(MembershipLevelData data)
{
    private const string HostType = "membership_level";

    /// <summary>Its place among the levels, from 0.</summary>
    public int index;

    private MembershipAssetInstance _track = null!;

    public MembershipLevelContext Context { get; } = new();

    /// <summary>The number that the player sees.</summary>
    public int visualCondition => data.index;

    /// <summary>The measure that reaches it.</summary>
    public int trueCondition => data.condition;

    public MembershipRewardAsset NormalReward => data.normalReward;

    public MembershipRewardAsset SpecialReward => data.specialReward;

    public string AssetID => Track.AssetID;

    public bool IsSpecialRewardDirect => Track.isSpecialRewardDirect;

    public bool IsComplete => Track.CurrentLevel >= trueCondition;

    public bool IsNormalRewardClaimed => Track.IsNormalRewardClaimed(index);

    public bool IsSpecialRewardClaimed => Track.IsSpecialRewardClaimed(index);

    public bool IsNormalRewardAvailable => IsComplete && !IsNormalRewardClaimed;

    /// <summary>Its special reward comes for an advert only.</summary>
    public bool AsksForAdvert => Track.IsReady && !IsSpecialRewardDirect && !ProjectManager.I.Advertisement.IsAdvertisementFree;

    /// <summary>It can be taken without an advert.</summary>
    public bool IsSpecialRewardAvailable => IsComplete && !IsSpecialRewardClaimed && !AsksForAdvert;

    public bool IsRewardAvailable => IsNormalRewardAvailable || IsSpecialRewardAvailable;

    public bool IsRewardClaimed => IsNormalRewardClaimed && IsSpecialRewardClaimed;

    private MembershipAssetInstance Track => _track;

    public void Initialize(MembershipAssetInstance track)
    {
        _track = track;
        Context.Bind(this, track);
    }

    /// <summary>Marks as taken what needs no advert. Nothing is given here.</summary>
    public bool ClaimAvailables(out List<CurrencyWrapper> rewards)
    {
        rewards = [];
        if (IsNormalRewardAvailable)
        {
            Track.SetNormalRewardClaimed(index);
            rewards.Add(WrapperOf(NormalReward));
        }
        if (IsSpecialRewardAvailable)
        {
            Track.SetSpecialRewardClaimed(index);
            rewards.Add(WrapperOf(SpecialReward));
        }
        return rewards.Count > 0;
    }

    public void ClaimNormal(Action? onSuccess)
    {
        Track.Claim(() => IsNormalRewardAvailable, () => Track.SetNormalRewardClaimed(index), WrapperOf(NormalReward), onSuccess).Begin();
    }

    /// <summary>For an advert, when the pass asks for one.</summary>
    public void ClaimSpecial(Action? onSuccess)
    {
        var claim = Track.Claim(() => IsComplete && !IsSpecialRewardClaimed, () => Track.SetSpecialRewardClaimed(index), WrapperOf(SpecialReward), onSuccess);
        if (IsSpecialRewardDirect) claim.Begin();
        else claim.BeginAfterAdvert(HostType, "");
    }

    private static CurrencyWrapper WrapperOf(MembershipRewardAsset reward) => new(reward.definition, reward.amount);
}
