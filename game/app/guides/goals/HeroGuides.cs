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
        GuideUsher.OpenUpgrade(way, CheapestRise.Find(CharacterFactory.Instance.Instances.Values.OrderByDescending(LaneProgress.GetNeed), GetPrice, IsUseful));
    }

    /// <summary>Returns the price of the hero's next upgrade of this kind; null if there is none.</summary>
    protected abstract (Currency? Currency, int Cost)[]? GetPrice(Character hero);

    /// <summary>Returns whether the upgrade helps the hero at once.</summary>
    protected virtual bool IsUseful(Character hero) => true;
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

    protected override (Currency? Currency, int Cost)[]? GetPrice(Character hero)
    {
        CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(hero, out var books);
        int[] costs = [.. Enumerable.Range(0, hero.SkillLevels.Count)
            .Where(i => !CharacterSkillLevelUpTools.IsSkillLevelMost(hero, i)).Select(i => CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillIndex(hero, i))];
        return costs.Length > 0 ? [(books, costs.Min())] : null;
    }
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
    // The same message is sent when levels are taken back.
    protected override void Watch() => Count<CharacterElementLevelUpEvent>(static e => e.ElementalLevelUpAmount > 0 ? 1 : null);

    protected override (Currency? Currency, int Cost)[]? GetPrice(Character hero)
    {
        CharacterElementLevelUpTools.GetElementLevelUpCurrency(hero, out var shards);
        return CharacterElementLevelUpTools.IsElementLevelMost(hero) || CharacterElementLevelUpTools.IsElementLevelUpTryCountMax(hero) ? null
            : [(shards, CharacterElementLevelUpTools.GetElementLevelUpCost(hero))];
    }

    /// <summary>Elements only help in lanes.</summary>
    protected override bool IsUseful(Character hero) => hero.Slot is { } lane && GameSlotExtensions.IsTourSlot(lane);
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

    protected override (Currency? Currency, int Cost)[]? GetPrice(Character hero) =>
        CharacterGradeUpTools.IsRaisedByStory(hero) ? null : CharacterGradeUpTools.GetSteps(hero).FirstOrDefault();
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

    protected override (Currency? Currency, int Cost)[]? GetPrice(Character hero)
    {
        CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils);
        return CharacterLimitLevelUpTools.IsLimitLevelMost(hero) ? null : [(sigils, CharacterLimitLevelUpTools.GetLimitLevelUpCost(hero))];
    }

    protected override bool IsUseful(Character hero) => CharacterLevelUpTools.IsLevelMost(hero);
}
