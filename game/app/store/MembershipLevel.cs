namespace Stellan.Beta;

/// <summary>The player's state of a pass's level.</summary>
public sealed class MembershipLevel(MembershipLevelData data)
{
    private const string HostType = "membership_level";

    /// <summary>Index of the level.</summary>
    public int index;

    private MembershipAssetInstance _track = null!;

    public MembershipLevelContext Context { get; } = new();

    /// <summary>Number of the level that the player sees.</summary>
    public int visualCondition => data.index;

    /// <summary>Progress at which the level is reached.</summary>
    public int trueCondition => data.condition;

    public MembershipRewardAsset NormalReward => data.normalReward;

    public MembershipRewardAsset SpecialReward => data.specialReward;

    public string AssetID => Track.AssetID;

    public bool IsSpecialRewardDirect => Track.isSpecialRewardDirect;

    public bool IsComplete => Track.CurrentLevel >= trueCondition;

    public bool IsNormalRewardClaimed => Track.IsNormalRewardClaimed(index);

    public bool IsSpecialRewardClaimed => Track.IsSpecialRewardClaimed(index);

    public bool IsNormalRewardAvailable => IsComplete && !IsNormalRewardClaimed;

    /// <summary>Whether the special reward can only be taken by watching an advert.</summary>
    public bool AsksForAdvert => Track.IsReady && !IsSpecialRewardDirect && !ProjectManager.I.Advertisement.IsAdvertisementFree;

    /// <summary>Whether the special reward can be taken without an advert.</summary>
    public bool IsSpecialRewardAvailable => IsComplete && !IsSpecialRewardClaimed && !AsksForAdvert;

    public bool IsRewardAvailable => IsNormalRewardAvailable || IsSpecialRewardAvailable;

    public bool IsRewardClaimed => IsNormalRewardClaimed && IsSpecialRewardClaimed;

    private MembershipAssetInstance Track => _track;

    public void Initialize(MembershipAssetInstance track)
    {
        _track = track;
        Context.Bind(this, track);
    }

    /// <summary>Marks all rewards that need no advert as taken, and returns them. The caller has to give them to the player.</summary>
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

    /// <summary>Takes the special reward, after an advert if the pass needs one.</summary>
    public void ClaimSpecial(Action? onSuccess)
    {
        var claim = Track.Claim(() => IsComplete && !IsSpecialRewardClaimed, () => Track.SetSpecialRewardClaimed(index), WrapperOf(SpecialReward), onSuccess);
        if (IsSpecialRewardDirect) claim.Begin();
        else claim.BeginAfterAdvert(HostType, "");
    }

    private static CurrencyWrapper WrapperOf(MembershipRewardAsset reward) => new(reward.definition, reward.amount);
}
