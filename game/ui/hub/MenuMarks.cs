namespace Stellan.Beta;

/// <summary>
/// What waits behind the menu's buttons: gifts that cost nothing, until they are taken; and what helps a party that fights, or runs out.
/// That calls the player once: what he has seen there and left is quiet until there is more of it. Only what is lost at midnight calls again each day.
/// </summary>
/// <param name="shrinePrices">Each of these amounts calls somebody.</param>
/// <param name="kingdomCard">Hangs in the kingdom and is stamped each day.</param>
internal sealed class MenuMarks(RewardDefinition[] shrinePrices, StampAsset kingdomCard)
{
    // How much waits, by window. A feature that can wait there adds a line, together with the lock that it stands behind: no mark leads to a closed door.
    // The names are saved.
    private readonly Reason[][] _reasons =
    [
        [],
        [
            .. ValleyPlaces.All.Select(static p => new Reason(p.Name, () => Today(p.Waits()))),
            // The next keeper is news again.
            new("Keeper", static () => !NodeContext.HasKeeperInReach() ? 0 : 1 + NodeFactory.Instance.Instances.Values.Count(static n => n.IsConquered)),
        ],
        [
            new("Artifacts", static () => One(Locks.IsArtifactUnlocked && ProjectManager.I.Artifact.CanLevelUp)),
            new("Codex", static () => One(Locks.IsCollectiblesUnlocked && ProjectManager.I.Collectible.CanLevelUp)),
            new("ItemGrades", static () => Locks.IsEquipmentUnlocked ? Items.CountCalls(ItemUpgradeType.GradeLevel) : 0),
            new("ItemLimits", static () => Locks.IsEquipmentUnlocked ? Items.CountCalls(ItemUpgradeType.LimitLevel) : 0),
        ],
        [
            new("HeroGrades", static () => Locks.IsGradeLevelUpUnlocked ? Heroes.CountCalls(CharacterUpgradeType.GradeLevel) : 0, AreHeroesRaised),
            new("HeroSkills", static () => Locks.IsSkillLevelUpUnlocked ? Heroes.CountCalls(CharacterUpgradeType.SkillLevel) : 0, AreHeroesRaised),
            new("HeroLimits", static () => Locks.IsLimitLevelUpUnlocked ? Heroes.CountCalls(CharacterUpgradeType.LimitLevel) : 0, AreHeroesRaised),
            new("HeroElements", static () => Locks.IsElementLevelUpUnlocked ? Heroes.CountCalls(CharacterUpgradeType.ElementLevel) : 0, AreHeroesRaised),
            new("HeroProspects", static () => HeroProspects.Count),
        ],
        Array.ConvertAll(shrinePrices, static p => new Reason(p.Currency.Id, () => CurrencyFactory.Instance.Instances[p.Currency.Id].Amount / p.AmountBase)),
        [],
    ];

    /// <summary>Whether something can be taken for nothing there, by window. Looking at it isn't enough. What asks for an advert, gems or tickets doesn't belong here.</summary>
    private readonly Func<bool>[] _gifts =
    [
        static () => false,
        static () => FairNews.AnyWaits,
        () => ProjectManager.I.Mailbox.Mails.Count > 0 || StellanManager.I.Quest.HasAchieved || ProjectManager.I.Dialogue.HasGrantable || kingdomCard.IsConsumable || DataHub.Memberships.Any(static m => m.HasRewardAvailable),
        static () => false,
        static () => false,
        static () => ProjectManager.I.Product.HasGift,
    ];

    /// <summary>What was seen; it also holds after a restart.</summary>
    private const string Key = "MenuMarks";

    /// <summary>Nothing waits of what is lost at midnight. That changes nothing about what was seen.</summary>
    private const long DoneToday = -1;

    /// <summary>After the start features count one after the other what waits; until then nothing counts as taken.</summary>
    private const double SecondsToSettle = 10;

    private readonly double _settledAt = Clock.RealSeconds + SecondsToSettle;
    private readonly Dictionary<string, long> _seen = [];
    private readonly Dictionary<int, int> _calling = [];
    private string? _kept;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;
    private static ProjectManager.ItemModule Items => ProjectManager.I.Item;
    private static ProjectManager.CharacterModule Heroes => ProjectManager.I.Character;

    public bool Calls(int window) => _calling.ContainsKey(window);

    /// <summary>The first of the window's reasons that calls; 0 when none does.</summary>
    public int FindReason(int window) => _calling.GetValueOrDefault(window);

    /// <param name="openWindow">The player sees what waits there.</param>
    public void Refresh(int openWindow)
    {
        if (!ProjectManager.I.ServerTime.IsStarted) return;
        if (_kept == null) Recall();
        _calling.Clear();
        for (int window = 0; window < _reasons.Length; window++)
        {
            if (_gifts[window]()) _calling.Add(window, 0);
            for (int i = 0; i < _reasons[window].Length; i++)
            {
                var (name, amount, isSeen) = _reasons[window][i];
                long waiting = amount(), seen = _seen.GetValueOrDefault(name);
                bool isLookedAt = isSeen?.Invoke() ?? window == openWindow;
                _seen[name] = waiting == DoneToday ? seen : isLookedAt ? waiting : Clock.RealSeconds < _settledAt ? seen : Math.Min(seen, waiting);
                if (waiting > _seen[name]) _calling.TryAdd(window, i);
            }
        }
        Keep();
    }

    private void Recall()
    {
        _kept = Tools.Data.Load(Key, "");
        foreach (string entry in _kept.Split(' '))
            if (entry.Split('=') is [var name, var seen] && long.TryParse(seen, CultureInfo.InvariantCulture, out long amount)) _seen[name] = amount;
    }

    private void Keep()
    {
        string now = string.Join(' ', _reasons.SelectMany(static r => r).Select(r => $"{r.Name}={_seen[r.Name]}"));
        if (now == _kept) return;
        Tools.Data.Save(Key, now);
        _kept = now;
    }

    /// <summary>The list of heroes only shows the way there.</summary>
    private static bool AreHeroesRaised() => UICharacterUpgradeDisplay.I is { Owner.IsActive: true };

    private static long One(bool waits) => waits ? 1 : 0;

    /// <summary>Each day is more than the one before, and a place that calls once more on the same day isn't.</summary>
    private static long Today(bool waits) => waits ? ProjectManager.I.ServerTime.UtcNow.Ticks / TimeSpan.TicksPerDay : DoneToday;

    /// <param name="Name">By which it is saved.</param>
    /// <param name="Amount">How much waits.</param>
    /// <param name="IsSeen">The player sees it now. Left out, he does as soon as the window is open.</param>
    private readonly record struct Reason(string Name, Func<long> Amount, Func<bool>? IsSeen = null);
}
