namespace Stellan.Beta;

/// <summary>Task: summon heroes.</summary>
public sealed class SummonGuideData : AbstractGuideData
{
    /// <summary>Number of heroes.</summary>
    [Authored(Min = 1)] public int count;

    public override bool IsSpent => SettingHub.I.Currency.normalScrollCurrency is { } ticket && !CurrencyTools.IsConsumable(ticket, 1);

    public override bool IsOutOfKeys => IsSpent && Callings.AreOver;

    public override string TomorrowKey => "Guide.TicketsTomorrow";

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SummonGuide(this, instance);
}

public sealed class SummonGuide(SummonGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    public override void OnNavigate() => Screens.OpenShrineWindow(0);

    protected override void Watch() => Count<CharacterSummonedEvent>(static _ => 1);
}

/// <summary>Base class for tasks that upgrade heroes in one way. The panel always shows 0 of 1.</summary>
public abstract class AbstractHeroUpgradeGuide(GuideAssetInstance owner, int count, CharacterUpgradeType way) : AbstractCountingGuide(owner, count)
{
    public override int Max => 1;

    public override int Value => 0;

    public override void OnNavigate()
    {
        Screens.OpenManagerWindow();
        GuideUsher.OpenUpgrade(way, FindHero());
    }

    /// <summary>Returns the hero who is selected on the opened page; null to leave the choice to the player.</summary>
    protected virtual Character? FindHero() => null;
}

/// <summary>Task: raise skills.</summary>
public sealed class SkillLevelUpGuideData : AbstractGuideData
{
    /// <summary>Number of skill levels.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SkillLevelUpGuide(this, instance);
}

public sealed class SkillLevelUpGuide(SkillLevelUpGuideData data, GuideAssetInstance owner) : AbstractHeroUpgradeGuide(owner, data.count, CharacterUpgradeType.SkillLevel)
{
    protected override void Watch() => Count<CharacterSkillLevelUpEvent>(static _ => 1);
}

/// <summary>Task: raise elements.</summary>
public sealed class ElementLevelUpGuideData : AbstractGuideData
{
    /// <summary>Number of element levels.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ElementLevelUpGuide(this, instance);
}

public sealed class ElementLevelUpGuide(ElementLevelUpGuideData data, GuideAssetInstance owner) : AbstractHeroUpgradeGuide(owner, data.count, CharacterUpgradeType.ElementLevel)
{
    protected override void Watch() => Count<CharacterElementLevelUpEvent>(static _ => 1);

    /// <summary>Returns the hero in a lane who lacks the fewest shards. The page also shows where to get them.</summary>
    protected override Character? FindHero() => GameSlotFactory.Instance.Tours.SelectMany(static lane => lane.GetParty())
        .Where(static hero => !CharacterElementLevelUpTools.IsElementLevelMost(hero) && !CharacterElementLevelUpTools.IsElementLevelUpTryCountMax(hero)).MinBy(CountLack);

    private static int CountLack(Character hero) =>
        CharacterElementLevelUpTools.GetElementLevelUpCurrency(hero, out var shards) ? Math.Max(0, CharacterElementLevelUpTools.GetElementLevelUpCost(hero) - shards.Amount) : int.MaxValue;
}

/// <summary>Task: raise grades.</summary>
public sealed class UpgradeGuideData : AbstractGuideData
{
    /// <summary>Number of grades.</summary>
    [Authored(Min = 1)] public int count;

    public override bool IsSpent => !CharacterFactory.Instance.Instances.Values.Any(static hero => !CharacterGradeUpTools.IsRaisedByStory(hero) && CharacterGradeUpTools.CanUpgrade(hero));

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new UpgradeGuide(this, instance);
}

public sealed class UpgradeGuide(UpgradeGuideData data, GuideAssetInstance owner) : AbstractHeroUpgradeGuide(owner, data.count, CharacterUpgradeType.GradeLevel)
{
    protected override void Watch() => Count<CharacterUpgradeEvent>(static _ => 1);
}

/// <summary>Task: raise limits.</summary>
public sealed class LimitLevelUpGuideData : AbstractGuideData
{
    /// <summary>Number of limits.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new LimitLevelUpGuide(this, instance);
}

public sealed class LimitLevelUpGuide(LimitLevelUpGuideData data, GuideAssetInstance owner) : AbstractHeroUpgradeGuide(owner, data.count, CharacterUpgradeType.LimitLevel)
{
    /// <summary>Whether the player's goal asks for a higher level limit of any hero.</summary>
    public static bool IsCurrent => ProjectManager.I.Guide.Current is { IsAchieved: false, Core: LimitLevelUpGuide };

    protected override void Watch() => Count<CharacterLimitLevelUpEvent>(static _ => 1);
}
