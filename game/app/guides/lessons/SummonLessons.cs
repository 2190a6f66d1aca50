namespace Stellan.Beta;

// Lessons at the shrine. In the first two, pressing the button summons the heroes that the lesson wants, and the button's own effect is
// suppressed.

/// <summary>Lesson: summon a hero who is determined in advance.</summary>
public sealed class SummonTutorialGuideData : AbstractClosedTutorialGuideData
{
    /// <summary>Time in seconds for which the first lane is shown before the first line.</summary>
    [Authored(Min = 0)] public float waitTime;

    /// <summary>The currency that pays for the summon. One unit is taken.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>The token that comes with each summon. One unit is given.</summary>
    [Authored(Required = true)] public CurrencyDefinition mileage;

    /// <summary>The hero who is summoned.</summary>
    [Authored(Required = true)] public CharacterDefinition character;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SummonTutorialGuide(this, instance);
}

public sealed class SummonTutorialGuide(SummonTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    protected override bool IsMet() => CharacterFactory.Instance.Instances.ContainsKey(data.character.Id);

    protected override void Begin()
    {
        if (IsResumed) StartText();
        else Show(TrackerType.ToursFirstSlotConquering, data.waitTime, StartText);
    }

    protected override void ShowAchieved() => GuideComplete();

    protected override void FirstStep() => Point(TrackerType.MenuShrine, ShrineSummon);

    private void ShrineSummon() => Point(TrackerType.NormalSummon_1, passesTap: false, next: () =>
        LessonSummon.Grant(data.currency, data.mileage, [data.character], Owner.Achieve, EndText));

    private void EndText() => Say(data.closing, MenuTours);

    private void MenuTours() => Point(TrackerType.MenuTours, GuideComplete);
}

/// <summary>Lesson: summon ten heroes at once and fill the first lane with them.</summary>
public sealed class ManySummonsTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The currency that pays for the summons. One unit is taken for each hero.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>The token that comes with each summon. One unit is given for each hero.</summary>
    [Authored(Required = true)] public CurrencyDefinition mileage;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ManySummonsTutorialGuide(this, instance);
}

public sealed class ManySummonsTutorialGuide(ManySummonsTutorialGuideData data, GuideAssetInstance owner) : AbstractKeptTutorialGuide(data, owner)
{
    private const int Heroes = 10;

    /// <summary>Tier level from which heroes are too rare for this lesson.</summary>
    private const int FirstHighTier = 2;

    /// <summary>Begins with the opening after a restart. A player who has asked for the lesson has already read it.</summary>
    protected override void Begin()
    {
        if (IsResumed) FirstStep();
        else StartText();
    }

    protected override void ShowAchieved() => GuideComplete();

    protected override void OnOpeningRead() => FirstStep();

    /// <summary>Leads to the shrine, or straight to the lane if the heroes have already been given.</summary>
    protected override void FirstStep()
    {
        if (Progress == 0) Point(TrackerType.MenuShrine, ShrineSummon);
        else FirstSlot();
    }

    private void ShrineSummon() => Point(TrackerType.NormalSummon_10, passesTap: false, seek: TurnToCalls, next: () =>
    {
        CharacterDefinition[] candidates = [.. CharacterFactory.Instance.Definitions.Values.Where(static c => c.isPlayer && c.tier!.level < FirstHighTier)];
        CharacterDefinition[] heroes = [.. Enumerable.Range(0, Heroes).Select(_ => SimpleCollectionTools.Pick(candidates)!)];
        LessonSummon.Grant(data.currency, data.mileage, heroes, () => Progress = OpeningRead, MenuTours);
    });

    /// <summary>Opens the first page of the shrine if the button isn't there, because only that page has it.</summary>
    private static void TurnToCalls()
    {
        if (IsOpen<UIShrineWindow>() && !UIGuideOverlayTracker.HasActiveTracker(TrackerType.NormalSummon_10)) Screens.OpenShrineWindow(0);
    }

    private void MenuTours() => Point(TrackerType.MenuTours, FirstSlot);

    private void FirstSlot()
    {
        if (CanFill(Lane(SettingHub.I.GameSlot.tours[0]))) PointAtLane(0, AutoFill);
        else OnFilled();
    }
}

/// <summary>Lesson: summon a hero of a chosen race.</summary>
public sealed class SummonFixedTutorialGuideData : AbstractTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new SummonFixedTutorialGuide(this, instance);
}

public sealed class SummonFixedTutorialGuide(SummonFixedTutorialGuideData data, GuideAssetInstance owner) : AbstractKeptTutorialGuide(data, owner)
{
    protected override void FirstStep() => Point(TrackerType.MenuShrine, ShrineFixedTab);

    private void ShrineFixedTab() => Point(TrackerType.ShrineFixedTab, ShrineFixedDesignatedTab, isBehind: static () => UIGuideOverlayTracker.HasActiveTracker(TrackerType.ShrineFixedDesignatedTab));

    private void ShrineFixedDesignatedTab() => Point(TrackerType.ShrineFixedDesignatedTab, ShrineFixedHuman);

    private void ShrineFixedHuman() => Point(TrackerType.ShrineFixedHuman, ShrineFixedInvoke);

    private void ShrineFixedInvoke() => Point(TrackerType.ShrineFixedInvoke, Owner.Achieve);
}

/// <summary>Summons heroes in a lesson.</summary>
internal static class LessonSummon
{
    /// <summary>Grade of the heroes, which is one higher than at the shrine. The first grade upgrade depends on it.</summary>
    private const int Grade = 1;

    /// <summary>
    /// Summons the heroes. Takes one ticket for each, or as many as the player has, so that a lesson never fails because of missing
    /// tickets.
    /// </summary>
    /// <param name="currency">The tickets.</param>
    /// <param name="mileage">The tokens that come with each summon at the shrine.</param>
    /// <param name="heroes">The heroes.</param>
    /// <param name="onGranted">Called to save the progress together with the heroes.</param>
    /// <param name="next">The next step after the last hero has been shown.</param>
    public static void Grant(CurrencyDefinition currency, CurrencyDefinition mileage, CharacterDefinition[] heroes, Action onGranted, Action next)
    {
        CurrencyTools.AddAmount(currency, -Math.Min(heroes.Length, CurrencyTools.GetAmount(currency)));
        CurrencyTools.AddAmount(mileage, heroes.Length);
        WrapperExtensions.Grant([.. heroes.Select(static h => new CharacterSummonWrapper(h, Grade))], onGranted, next);
    }
}
