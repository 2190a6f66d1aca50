namespace Stellan.Beta;

// The shrine. In the first two lessons the touch summons what the lesson wants, and the shrine's own button rests.

/// <summary>Summons a hero who is known beforehand.</summary>
public sealed class SummonTutorialGuideData : AbstractClosedTutorialGuideData
{
    /// <summary>The player sees the first lane for so many seconds before anybody speaks.</summary>
    [Authored(Min = 0)] public float waitTime;

    /// <summary>Pays for the call: one of it is taken.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>Comes with the call: one of it is given.</summary>
    [Authored(Required = true)] public CurrencyDefinition mileage;

    /// <summary>The hero who comes, whatever chance says.</summary>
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

/// <summary>Summons ten heroes at once, and fills the first lane with them.</summary>
public sealed class ManySummonsTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>Pays for the calls: one of it for each hero.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>Comes with the calls: one of it for each hero.</summary>
    [Authored(Required = true)] public CurrencyDefinition mileage;

    /// <summary>The last of the ten: somebody to be proud of.</summary>
    [Authored(Required = true)] public CharacterDefinition star;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ManySummonsTutorialGuide(this, instance);
}

public sealed class ManySummonsTutorialGuide(ManySummonsTutorialGuideData data, GuideAssetInstance owner) : AbstractKeptTutorialGuide(data, owner)
{
    /// <summary>So many before the last are new to the player, as long as there are; the others leave echoes for the first raise.</summary>
    private const int NewHeroes = 5;

    private const int HeroesBefore = 9, FirstHighTier = 2;

    /// <summary>A restart begins with the words; whoever asks again has heard them.</summary>
    protected override void Begin()
    {
        if (IsResumed) FirstStep();
        else StartText();
    }

    protected override void ShowAchieved() => GuideComplete();

    protected override void OnOpeningRead() => FirstStep();

    /// <summary>They are paid once.</summary>
    protected override void FirstStep()
    {
        if (Progress == 0) Point(TrackerType.MenuShrine, ShrineSummon);
        else FirstSlot();
    }

    private void ShrineSummon() => Point(TrackerType.NormalSummon_10, passesTap: false, seek: TurnToCalls, next: () =>
    {
        var candidates = CharacterFactory.Instance.Definitions.Values.Where(static c => c.isPlayer && c.tier!.level < FirstHighTier).ToLookup(static c => CharacterFactory.Instance.Instances.ContainsKey(c.Id));
        CharacterDefinition[] strangers = [.. CollectionExtensions.Shuffle(candidates[false].ToArray()).Take(NewHeroes)], fighters = [.. candidates[true].Where(IsFighting)];
        // Whoever fights already gains by the first raise.
        var friends = fighters.Length > 0 ? fighters : [.. candidates[true], .. strangers];
        var echoes = Enumerable.Range(0, HeroesBefore - strangers.Length).Select(_ => SimpleCollectionTools.Pick(friends)!);
        LessonSummon.Grant(data.currency, data.mileage, [.. CollectionExtensions.Shuffle(strangers.Concat(echoes).ToArray()), data.star], () => Progress = OpeningRead, MenuTours);
    });

    /// <summary>Only the shrine's first page counts.</summary>
    private static void TurnToCalls()
    {
        if (IsOpen<UIShrineWindow>() && !UIGuideOverlayTracker.HasActiveTracker(TrackerType.NormalSummon_10)) Screens.OpenShrineWindow(0);
    }

    /// <summary>The first hero's grades come with the story: echoes are no use to him.</summary>
    private static bool IsFighting(CharacterDefinition hero) => CharacterFactory.Instance.Instances[hero.Id] is { HasSlot: true } fighter && !CharacterGradeUpTools.IsRaisedByStory(fighter);

    private void MenuTours() => Point(TrackerType.MenuTours, FirstSlot);

    private void FirstSlot()
    {
        if (CanFill(Lane(SettingHub.I.GameSlot.tours[0]))) PointAtLane(0, AutoFill);
        else OnFilled();
    }
}

/// <summary>Wishes for a hero of a people.</summary>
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

/// <summary>Summons by a lesson's own hand.</summary>
internal static class LessonSummon
{
    /// <summary>The first raise counts on heroes who come a grade higher than from the shrine.</summary>
    private const int Grade = 1;

    /// <summary>Takes what the player has, up to one for each; a lesson never fails for want of a ticket.</summary>
    /// <param name="currency">The tickets.</param>
    /// <param name="mileage">The tokens that every call at the shrine brings.</param>
    /// <param name="heroes">Who comes.</param>
    /// <param name="onGranted">Notes it, to be saved together with the heroes.</param>
    /// <param name="next">The step behind the last reveal.</param>
    public static void Grant(CurrencyDefinition currency, CurrencyDefinition mileage, CharacterDefinition[] heroes, Action onGranted, Action next)
    {
        CurrencyTools.AddAmount(currency, -Math.Min(heroes.Length, CurrencyTools.GetAmount(currency)));
        CurrencyTools.AddAmount(mileage, heroes.Length);
        WrapperExtensions.Grant([.. heroes.Select(static h => new CharacterSummonWrapper(h, Grade))], onGranted, next);
    }
}
