namespace Stellan.Beta;

/// <summary>
/// What waits behind the menu's buttons and helps a party that fights, or runs out; rewards that only lie there call nobody.
/// It calls the player once: what he has seen there and left is quiet until there is more of it. Only what is lost at midnight calls again each day.
/// </summary>
/// <param name="shrinePrices">Each of these amounts calls somebody.</param>
internal sealed class MenuMarks(RewardDefinition[] shrinePrices)
{
    // How much waits, by window. A feature that can wait there adds a line, together with the lock that it stands behind: no mark leads to a closed door.
    // The names are saved.
    private readonly (string Name, Func<long> Amount)[][] _reasons =
    [
        [],
        [
            .. ValleyPlaces.All.Select(static p => (p.Name, (Func<long>)(() => Today(p.Waits())))),
            // The next keeper is news again.
            ("Keeper", static () => !NodeContext.HasKeeperInReach() ? 0 : 1 + NodeFactory.Instance.Instances.Values.Count(static n => n.IsConquered)),
        ],
        [
            ("Artifacts", static () => One(Locks.IsArtifactUnlocked && ProjectManager.I.Artifact.CanLevelUp)),
            ("Codex", static () => One(Locks.IsCollectiblesUnlocked && ProjectManager.I.Collectible.CanLevelUp)),
            ("ItemGrades", static () => Locks.IsEquipmentUnlocked ? Items.CountCalls(ItemUpgradeType.GradeLevel) : 0),
            ("ItemLimits", static () => Locks.IsEquipmentUnlocked ? Items.CountCalls(ItemUpgradeType.LimitLevel) : 0),
        ],
        [
            ("HeroGrades", static () => Locks.IsGradeLevelUpUnlocked ? Heroes.CountCalls(CharacterUpgradeType.GradeLevel) : 0),
            ("HeroSkills", static () => Locks.IsSkillLevelUpUnlocked ? Heroes.CountCalls(CharacterUpgradeType.SkillLevel) : 0),
            ("HeroLimits", static () => Locks.IsLimitLevelUpUnlocked ? Heroes.CountCalls(CharacterUpgradeType.LimitLevel) : 0),
            ("HeroElements", static () => Locks.IsElementLevelUpUnlocked ? Heroes.CountCalls(CharacterUpgradeType.ElementLevel) : 0),
            ("HeroProspects", static () => HeroProspects.Count),
        ],
        Array.ConvertAll(shrinePrices, static p => (p.Currency.Id, (Func<long>)(() => CurrencyFactory.Instance.Instances[p.Currency.Id].Amount / p.AmountBase))),
        [("Gift", static () => Today(ProjectManager.I.Product.HasGift))],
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
            for (int i = 0; i < _reasons[window].Length; i++)
            {
                var (name, amount) = _reasons[window][i];
                long waiting = amount(), seen = _seen.GetValueOrDefault(name);
                _seen[name] = waiting == DoneToday ? seen : window == openWindow ? waiting : Clock.RealSeconds < _settledAt ? seen : Math.Min(seen, waiting);
                if (waiting > _seen[name]) _calling.TryAdd(window, i);
            }
        }
        Keep();
    }

    private void Recall()
    {
        _kept = Tools.Data.Load(Key, "");
        string[] names = [.. _reasons.SelectMany(static r => r).Select(static r => r.Name)];
        // Older ones are bare amounts in the order above, and some begin with a day.
        var saved = _kept.Contains('=') ? _kept.Split(' ') : names.Zip(_kept.Split(' ').TakeLast(names.Length), static (name, seen) => $"{name}={seen}");
        foreach (string entry in saved)
            if (entry.Split('=') is [var name, var seen] && long.TryParse(seen, CultureInfo.InvariantCulture, out long amount)) _seen[name] = amount;
    }

    private void Keep()
    {
        string now = string.Join(' ', _reasons.SelectMany(static r => r).Select(r => $"{r.Name}={_seen[r.Name]}"));
        if (now == _kept) return;
        Tools.Data.Save(Key, now);
        _kept = now;
    }

    private static long One(bool waits) => waits ? 1 : 0;

    /// <summary>Each day is more than the one before, and a place that calls once more on the same day isn't.</summary>
    private static long Today(bool waits) => waits ? ProjectManager.I.ServerTime.UtcNow.Ticks / TimeSpan.TicksPerDay : DoneToday;
}
