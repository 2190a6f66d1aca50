/*
 * Tracks the player's progress in a pass and which rewards have been taken. The condition measures
 * the progress and calls Refresh, which stores it and asks the levels whether a reward waits.
 * Initialize connects condition, levels and context; the saved claims follow in OnAppReady, and
 * until then no reward counts as taken. A level marks its claims here by position, which also
 * updates the saved text. Listeners learn of changes through onPropertyChanged.
 */
namespace Stellan.Beta;

/// <summary>The state of a pass for the player. Rewards are marked as taken before they are given.</summary>
public sealed class MembershipAssetInstance : AbstractAssetInstance<MembershipAssetInstance, MembershipAsset>, IPingReceiver
{
    private const int IdLength = 10;

    private MembershipAssetInstanceData _data = null!;
    /// <summary>
    /// One entry for each level, by position; null until OnAppReady has read the saved data.
    /// </summary>
    private bool[]? normalRewardStates, specialRewardStates;
    /// <summary>
    /// From older saves: rewards up to and including this position count as taken, whatever the
    /// states say. With -1, only the states decide.
    /// </summary>
    private int receivedNormalRewardIndex = -1, receivedSpecialRewardIndex = -1;

    /// <summary>Called after the progress or a reward has changed.</summary>
    public Action? onPropertyChanged;

    public MembershipAssetInstance(MembershipAsset asset) : base(asset)
    {
        Condition = asset.condition.GetScript();
        Levels = [.. asset.data.Select(static d => d.GetScript())];
        // The position in the array, not the number shown to the player, because claim states are
        // looked up by it.
        for (int i = 0; i < Levels.Length; i++) Levels[i].index = i;
    }

    /// <summary>A random id, which is different after each start.</summary>
    public override string ID => AssetInstanceID;

    public string AssetInstanceID { get; } = Tools.Random.String(IdLength);

    /// <summary>
    /// Names the saved data, since the random id would not find it again after a restart.
    /// </summary>
    public string AssetID => Asset.ID;

    public AbstractMembershipCondition Condition { get; }

    public MembershipLevel[] Levels { get; }

    public MembershipAssetInstanceContext Context { get; } = new();

    /// <summary>Whether the special rewards are available without an advert.</summary>
    public bool isSpecialRewardDirect => Asset.IsSpecialRewardDirect;

    /// <summary>Whether the player's data has been loaded.</summary>
    public bool IsReady => normalRewardStates != null;

    /// <summary>The player's progress at the last update.</summary>
    public int CurrentLevel
    {
        get;
        private set => Change(ref field, value);
    }

    /// <summary>
    /// The progress in the numbers that the levels show to the player, because many kinds of progress are counted from 0.
    /// </summary>
    public int CurrentLevelShown => CurrentLevel + (Levels.Length > 0 ? Levels[0].visualCondition - Levels[0].trueCondition : 0);

    public bool HasRewardAvailable
    {
        get;
        private set => Change(ref field, value);
    }

    private PingSubscriptions Subscriptions => field ??= new(this);

    public override void Initialize()
    {
        Condition.Initialize(this);
        foreach (var level in Levels) level.Initialize(this);
        // Comes after the levels, because the context's values ask them, and they need their pass
        // for that.
        Context.Bind(this);
        Subscriptions.Listen<AppReadyEvent>(OnAppReady, order: StartOrder.Things);
        Subscriptions.Listen<AppPlayingEvent>(OnAppPlaying, order: StartOrder.Things);
        Subscriptions.Listen<AdvertisementFreeInvoked>(OnAdvertisementFree);
    }

    public override void Deinitialize()
    {
        Subscriptions.End();
        _data = null!;
        Condition.Deinitialize();
    }

    /// <summary>Updates the progress, and whether there are rewards.</summary>
    public void Refresh()
    {
        // Has to be set first, because the levels compare their condition with CurrentLevel when
        // RefreshState asks them.
        CurrentLevel = Condition.Level;
        RefreshState();
    }

    public void RefreshState() => HasRewardAvailable = Array.Exists(Levels, static l => l.IsRewardAvailable);

    public bool IsNormalRewardClaimed(int position) => IsClaimed(normalRewardStates, receivedNormalRewardIndex, position);

    public bool IsSpecialRewardClaimed(int position) => IsClaimed(specialRewardStates, receivedSpecialRewardIndex, position);

    /// <summary>
    /// Needs loaded data and a valid position. Taking position 1 of three turns the saved "000"
    /// into "010".
    /// </summary>
    public void SetNormalRewardClaimed(int position)
    {
        normalRewardStates![position] = true;
        _data.NormalStates = TextOf(normalRewardStates);
    }

    public void SetSpecialRewardClaimed(int position)
    {
        specialRewardStates![position] = true;
        _data.SpecialStates = TextOf(specialRewardStates);
    }

    /// <summary>Takes all rewards that are available without an advert, in one grant.</summary>
    public bool TryClaimAvailableRewards()
    {
        if (!HasRewardAvailable) return false;
        var rewards = new List<AbstractWrapper?>();
        foreach (var level in Levels)
        {
            // Relies on the levels being sorted, the lowest first; a reached level behind an
            // unreached one would be missed.
            if (!level.IsComplete) break;
            if (!level.ClaimAvailables(out var found)) continue;
            foreach (var reward in found) rewards.Merge(reward);
        }
        if (rewards.Count > 0) WrapperExtensions.Grant(rewards, null, null, alwaysSaves: true);
        onPropertyChanged?.Invoke();
        RefreshState();
        return true;
    }

    /// <summary>
    /// Only describes the claim; the level starts it, directly or after an advert.
    /// </summary>
    internal Bargain Claim(Func<bool> test, Action mark, CurrencyWrapper reward, Action? onSuccess) => new()
    {
        Test = test,
        Mark = mark,
        Goods = [reward],
        OnGiven = () =>
        {
            onPropertyChanged?.Invoke();
            RefreshState();
            onSuccess?.Invoke();
        },
    };

    /// <summary>
    /// With received index 1 and states "0001", positions 0 and 1 are taken through the index, 3
    /// through its state, and 2 is not. Positions outside the array give false.
    /// </summary>
    private static bool IsClaimed(bool[]? states, int receivedIndex, int position) => states != null && position >= 0 && position < states.Length && (receivedIndex >= position || states[position]);

    private static string TextOf(bool[] states) => string.Concat(states.Select(static s => s ? '1' : '0'));

    /// <summary>
    /// Fits the saved text to the current number of levels: "101" gives true, false, true, false
    /// for four levels, and surplus characters are ignored.
    /// </summary>
    private bool[] StatesOf(string text) => [.. Levels.Select((_, i) => i < text.Length && text[i] == '1')];

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        onPropertyChanged?.Invoke();
    }

    private bool OnAppReady(AppReadyEvent _)
    {
        _data = new MembershipAssetInstanceData(AssetID);
        // Must run before the values are read; otherwise, claims from older saves would look
        // untaken.
        _data.UpdateData();
        (receivedNormalRewardIndex, receivedSpecialRewardIndex) = (_data.NormalIndex, _data.SpecialIndex);
        (normalRewardStates, specialRewardStates) = (StatesOf(_data.NormalStates), StatesOf(_data.SpecialStates));
        onPropertyChanged?.Invoke();
        return true;
    }

    private bool OnAppPlaying(AppPlayingEvent _)
    {
        if (!isSpecialRewardDirect) return false;
        RefreshState();
        return true;
    }

    /// <summary>Rewards that required an advert are available now.</summary>
    private bool OnAdvertisementFree(AdvertisementFreeInvoked _)
    {
        RefreshState();
        // Called even if HasRewardAvailable stays the same, because AsksForAdvert of the levels
        // may have changed.
        onPropertyChanged?.Invoke();
        return true;
    }
}

/// <summary>All passes, in the order of the settings.</summary>
public sealed class MembershipAssetInstanceCollection : AbstractAssetInstanceCollection<MembershipAssetInstance, MembershipAsset>
{
    public MembershipAssetInstanceCollection() => Database.AddRange(SettingHub.I.Membership.Values.Select(static a => a.GetAssetInstance()));
}
