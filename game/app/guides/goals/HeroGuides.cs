namespace Stellan.Beta;

/// <summary>Calls so many heroes.</summary>
public sealed class SummonGuideData : AbstractGuideData
{
    /// <summary>How many heroes have to be called.</summary>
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

/// <summary>Raises heroes in one way. Panels show 0 of 1, whatever the number.</summary>
public abstract class AbstractHeroUpgradeGuide(GuideAssetInstance owner, int count, CharacterUpgradeType way) : AbstractCountingGuide(owner, count)
{
    public override int Max => 1;

    public override int Value => 0;

    public override void OnNavigate()
    {
        Screens.OpenManagerWindow();
        GuideUsher.OpenUpgrade(way, FindHero());
    }

    /// <summary>Who is chosen there already; null leaves it to the player.</summary>
    protected virtual Character? FindHero() => null;
}

/// <summary>Raises skills so many times.</summary>
public sealed class SkillLevelUpGuideData : AbstractGuideData
{
    /// <summary>How many levels of skills have to be raised.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SkillLevelUpGuide(this, instance);
}

public sealed class SkillLevelUpGuide(SkillLevelUpGuideData data, GuideAssetInstance owner) : AbstractHeroUpgradeGuide(owner, data.count, CharacterUpgradeType.SkillLevel)
{
    protected override void Watch() => Count<CharacterSkillLevelUpEvent>(static _ => 1);
}

/// <summary>Raises elements so many times.</summary>
public sealed class ElementLevelUpGuideData : AbstractGuideData
{
    /// <summary>How often an element has to rise.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ElementLevelUpGuide(this, instance);
}

public sealed class ElementLevelUpGuide(ElementLevelUpGuideData data, GuideAssetInstance owner) : AbstractHeroUpgradeGuide(owner, data.count, CharacterUpgradeType.ElementLevel)
{
    protected override void Watch() => Count<CharacterElementLevelUpEvent>(static _ => 1);

    /// <summary>Of those in lanes the one who lacks least: his page also leads to where the shards are.</summary>
    protected override Character? FindHero() => GameSlotFactory.Instance.Tours.SelectMany(static lane => lane.GetParty())
        .Where(static hero => !CharacterElementLevelUpTools.IsElementLevelMost(hero) && !CharacterElementLevelUpTools.IsElementLevelUpTryCountMax(hero)).MinBy(CountLack);

    private static int CountLack(Character hero) =>
        CharacterElementLevelUpTools.GetElementLevelUpCurrency(hero, out var shards) ? Math.Max(0, CharacterElementLevelUpTools.GetElementLevelUpCost(hero) - shards.Amount) : int.MaxValue;
}

/// <summary>Raises grades so many times.</summary>
public sealed class UpgradeGuideData : AbstractGuideData
{
    /// <summary>How often a hero's grade has to rise.</summary>
    [Authored(Min = 1)] public int count;

    public override bool IsSpent => !CharacterFactory.Instance.Instances.Values.Any(static hero => !CharacterGradeUpTools.IsRaisedByStory(hero) && CharacterGradeUpTools.CanUpgrade(hero));

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new UpgradeGuide(this, instance);
}

public sealed class UpgradeGuide(UpgradeGuideData data, GuideAssetInstance owner) : AbstractHeroUpgradeGuide(owner, data.count, CharacterUpgradeType.GradeLevel)
{
    protected override void Watch() => Count<CharacterUpgradeEvent>(static _ => 1);
}

/// <summary>Raises limits so many times.</summary>
public sealed class LimitLevelUpGuideData : AbstractGuideData
{
    /// <summary>How many limits have to be broken.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new LimitLevelUpGuide(this, instance);
}

public sealed class LimitLevelUpGuide(LimitLevelUpGuideData data, GuideAssetInstance owner) : AbstractHeroUpgradeGuide(owner, data.count, CharacterUpgradeType.LimitLevel)
{
    protected override void Watch() => Count<CharacterLimitLevelUpEvent>(static _ => 1);
}
