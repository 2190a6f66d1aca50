namespace Stellan.Beta;

/// <summary>What "Raise all" means for those who fight in lanes, in the player's words.</summary>
internal sealed class RiseForecast(RisePlan plan)
{
    /// <summary>What each lane gains, the lanes in their order; none for those that gain nothing.</summary>
    public List<string> Gains { get; } = [.. Lanes.Select(l => Tell(l, plan)).OfType<string>()];

    /// <summary>Names heroes who rise, those who fight nowhere apart: supplies may go to them while those in lanes are at their limits.</summary>
    public string Heroes
    {
        get
        {
            string fighters = Name(static c => c.HasSlot), idle = Name(static c => !c.HasSlot);
            return idle == "" ? fighters : fighters == "" ? Localization.Get("Upgrade.OnlyIdle", idle) : Localization.Get("Upgrade.AllIdle", fighters, idle);
        }
    }

    /// <summary>How many weapons and armour rise that are worn in lanes, and how many that aren't: those make no party stronger now.</summary>
    public string Items
    {
        get
        {
            int all = plan.Bill.Risen.OfType<Item>().Count(), worn = plan.Bill.Risen.OfType<Item>().Count(ProjectManager.ItemModule.IsWornInLane);
            return Localization.Get(all > worn ? "Workshop.AllItems" : "Workshop.AllWorn", worn, all - worn);
        }
    }

    private static IEnumerable<GameSlotContext> Lanes => GameSlotFactory.Instance.Tours.Where(static l => l is { IsUnlocked: true, HasCharacters: true }).Select(static l => DataHub.GameSlotContexts[l.Id]!);

    /// <summary>What others would lack afterwards, the worst first: what a lane is advised to buy, somebody's next limit in a lane, heroes' own grades. "" for nothing.</summary>
    public string FindLack()
    {
        foreach (string lack in (IEnumerable<string>)[FindAdvice(), FindLimit(), FindGrades()])
            if (lack != "") return lack;
        return "";
    }

    private static string? Tell(GameSlotContext lane, RisePlan plan)
    {
        var party = PartyOf(lane);
        string name = NameOf(lane);
        if (plan.ScoreOf is not { } scoreOf) return Array.Exists(party, plan.Bill.HasRisen) ? Join(name) : null;
        var worth = PartyWorth.At(lane.Ahead);
        int gain = worth.ScoreOf(party, scoreOf) - worth.ScoreOf(party);
        return gain > 0 ? Join(Localization.Get("Upgrade.LaneGain", name, $"{gain:N0}")) : null;

        // No line breaks inside.
        static string Join(string words) => words.Replace(' ', '\u00A0');
    }

    private static Character[] PartyOf(GameSlotContext lane) => [.. lane.Instance!.GetCharacters().OfType<Character>()];

    private static string NameOf(GameSlotContext lane) => Localization.Get(lane.Instance!.Definition.NameKey);

    private string FindAdvice()
    {
        var (worst, text) = (0, "");
        foreach (var lane in Lanes)
        {
            if (lane is not { Hurdle: not null, Ahead: { } level }) continue;
            var outlook = new PartyOutlook(level, PartyOf(lane));
            if ((outlook.Best ?? outlook.Later ?? outlook.Spare) is not { } step || step.Gain <= worst) continue;
            var (currency, lack) = step.Bill.Currencies.Select(c => (Currency: c, Lack: plan.CountLack(step, c))).MaxBy(static l => l.Lack);
            if (lack > 0) (worst, text) = (step.Gain, Localization.Get("Upgrade.AllAdvice", NameOf(lane), CurrencyWords.Write(currency.Definition, lack), step.Name, $"{step.Gain:N0}"));
        }
        return text;
    }

    /// <summary>Somebody in a lane who has reached his limit and whose next one would lack the sigils that this takes.</summary>
    private string FindLimit()
    {
        foreach (var fighter in CharacterFactory.Instance.Instances.Values)
        {
            if (!fighter.HasSlot || plan.Bill.HasRisen(fighter) || !CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(fighter, out var sigils) || plan.Bill.CountOf(sigils) == 0) continue;
            int cost = CharacterLimitLevelUpTools.GetLimitLevelUpCost(fighter), left = sigils.Amount - plan.Bill.CountOf(sigils);
            if (left < cost && CharacterLevelUpTools.IsLevelMost(fighter) && !CharacterLimitLevelUpTools.IsLimitLevelMost(fighter))
                return Localization.Get("Upgrade.AllSaver", Localization.Get(fighter.Definition.NameKey), cost, Localization.Get(sigils.Definition.NameKey), left);
        }
        return "";
    }

    /// <summary>Heroes whose own next grade would lack the echoes that this takes.</summary>
    private string FindGrades()
    {
        var heroes = CharacterFactory.Instance.Instances.Values.Where(NeedsEchoes).OrderByDescending(static c => c.BattleScore).Select(static c => c.Id).ToArray();
        return heroes.Length == 0 ? "" : Localization.Get("Upgrade.AllEchoes", HeroNames.Join(heroes));
    }

    private bool NeedsEchoes(Character hero) =>
        !plan.Bill.HasRisen(hero) && !CharacterGradeUpTools.IsRaisedByStory(hero) && !CharacterGradeUpTools.IsGradeMax(hero)
        && CharacterGradeUpTools.GetContextualUpgradeCurrency(hero, out var echoes) && plan.Bill.CountOf(echoes) is > 0 and var sum
        && echoes.Amount - sum < CharacterGradeUpTools.GetContextualUpgradeCost(hero);

    private string Name(Func<Character, bool> belongs) => HeroNames.Join([.. plan.Bill.Risen.OfType<Character>().Where(belongs).Select(static c => c.Id)]);
}
