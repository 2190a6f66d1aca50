namespace Stellan.Beta;

/// <summary>Describes to the player what "Raise all" means for the parties in the lanes.</summary>
internal sealed class RiseForecast
{
    private readonly RisePlan _plan;

    public RiseForecast(RisePlan plan)
    {
        _plan = plan;
        // Non-breaking spaces keep each gain on one line.
        Gains = [.. Lanes.Select(l => (Name: NameOf(l), Gain: FindGain(l))).Where(static l => l.Gain > 0)
            .Select(l => (plan.ScoreOf == null ? l.Name : Localization.Get("Upgrade.LaneGain", l.Name, $"{l.Gain:N0}")).Replace(' ', '\u00A0'))];
        Lack = FindAdvice();
        if (Lack == "") Lack = FindLimit();
        if (Lack == "") Lack = FindGrades();
    }

    /// <summary>Describes what each lane gains, in the order of the lanes. Lanes that gain nothing are left out.</summary>
    public List<string> Gains { get; }

    /// <summary>
    /// Describes the worst thing that would be missing afterwards: for an upgrade that a lane is advised to buy, for the next limit of a
    /// hero in a lane, or for heroes' own grades. Empty if nothing would be missing.
    /// </summary>
    public string Lack { get; }

    /// <summary>
    /// Names the heroes who rise. Those who fight nowhere are named separately, because they may get the supplies while heroes in lanes are
    /// at their limits.
    /// </summary>
    public string Heroes
    {
        get
        {
            string fighters = Name(static c => c.HasSlot), idle = Name(static c => !c.HasSlot);
            return idle == "" ? fighters : fighters == "" ? Localization.Get("Upgrade.OnlyIdle", idle) : Localization.Get("Upgrade.AllIdle", fighters, idle);
        }
    }

    /// <summary>
    /// Says how many weapons and pieces of armour rise. Those that nobody in a lane wears are counted separately, because they make no
    /// party stronger now.
    /// </summary>
    public string Items
    {
        get
        {
            int all = _plan.Bill.Risen.OfType<Item>().Count(), worn = _plan.Bill.Risen.OfType<Item>().Count(ProjectManager.ItemModule.IsWornInLane);
            return Localization.Get(all > worn ? "Workshop.AllItems" : "Workshop.AllWorn", worn, all - worn);
        }
    }

    private static IEnumerable<LaneProgress> Lanes => GameSlotFactory.Instance.Tours.Where(static l => l is { IsUnlocked: true, HasCharacters: true }).Select(static l => LaneProgress.Of(l)!);

    private static string NameOf(LaneProgress lane) => Localization.Get(lane.Slot.Definition.NameKey);

    /// <summary>
    /// Returns by how many points the lane's score rises. If scores don't show the change, returns how many of the lane's heroes rise.
    /// </summary>
    private int FindGain(LaneProgress lane)
    {
        var party = lane.Slot.GetParty();
        if (_plan.ScoreOf is not { } scoreOf) return party.Count(_plan.Bill.HasRisen);
        var worth = PartyWorth.At(lane.Ahead);
        return worth.ScoreOf(party, scoreOf) - worth.ScoreOf(party);
    }

    private string FindAdvice()
    {
        var worst = (Text: "", Gain: 0);
        foreach (var lane in Lanes)
        {
            if (lane is not { NeedsAdvice: true, Ahead: { } level }) continue;
            var outlook = new PartyOutlook(level, lane.Slot.GetParty());
            if (outlook.Steps is not [var step, ..] || step.Gain <= worst.Gain) continue;
            var (currency, lack) = step.Bill.Currencies.Select(c => (Currency: c, Lack: _plan.CountLack(step, c))).MaxBy(static l => l.Lack);
            if (lack > 0) worst = (Localization.Get("Upgrade.AllAdvice", NameOf(lane), CurrencyWords.Write(currency.Definition, lack), step.Name, $"{step.Gain:N0}"), step.Gain);
        }
        return worst.Text;
    }

    /// <summary>
    /// Describes a hero in a lane who has reached the level limit, and for whose next limit too few sigils would be left. Empty if there is
    /// none.
    /// </summary>
    private string FindLimit()
    {
        foreach (var fighter in CharacterFactory.Instance.Instances.Values)
        {
            if (!fighter.HasSlot || _plan.Bill.HasRisen(fighter) || !CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(fighter, out var sigils) || _plan.Bill.CountOf(sigils) == 0) continue;
            int cost = CharacterLimitLevelUpTools.GetLimitLevelUpCost(fighter), left = sigils.Amount - _plan.Bill.CountOf(sigils);
            if (left < cost && CharacterLevelUpTools.IsLevelMost(fighter) && !CharacterLimitLevelUpTools.IsLimitLevelMost(fighter))
                return Localization.Get("Upgrade.AllSaver", Localization.Get(fighter.Definition.NameKey), CurrencyWords.Write(sigils.Definition, cost), left);
        }
        return "";
    }

    /// <summary>Names the heroes for whose own next grade too few echoes would be left. Empty if there are none.</summary>
    private string FindGrades()
    {
        var heroes = CharacterFactory.Instance.Instances.Values.Where(NeedsEchoes).OrderByDescending(static c => c.BattleScore).Select(static c => c.Id).ToArray();
        return heroes.Length == 0 ? "" : Localization.Get("Upgrade.AllEchoes", HeroNames.Join(heroes));
    }

    private bool NeedsEchoes(Character hero) =>
        !_plan.Bill.HasRisen(hero) && !CharacterGradeUpTools.IsRaisedByStory(hero) && !CharacterGradeUpTools.IsGradeMax(hero)
        && CharacterGradeUpTools.GetContextualUpgradeCurrency(hero, out var echoes) && _plan.Bill.CountOf(echoes) is > 0 and var sum
        && echoes.Amount - sum < CharacterGradeUpTools.GetContextualUpgradeCost(hero);

    private string Name(Func<Character, bool> belongs) => HeroNames.Join([.. _plan.Bill.Risen.OfType<Character>().Where(belongs).Select(static c => c.Id)]);
}
