namespace Stellan.Beta;

// Bram and his lane: he is sent out, grows stronger and gets companions.

/// <summary>Lesson: send out the first lane.</summary>
public sealed class FirstDispatchTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new FirstDispatchTutorialGuide(this, instance);
}

public sealed class FirstDispatchTutorialGuide(FirstDispatchTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    protected override bool IsMet() => Lane(data.gameSlot).HasStage;

    protected override void ShowAchieved()
    {
        if (!IsMet()) GuideComplete();
    }

    protected override void FirstStep() => PointAtLane(0, TourDispatch);

    private void TourDispatch() => Point(TrackerType.TourDetailDispatch, WorldFirstStage, isBehind: IsOpen<UIGameStageSelectDisplay>);

    private void WorldFirstStage() => PointAtLand(TrackerType.GameStageSelectFirstDungeon, 0, () =>
    {
        Owner.Achieve();
        CloseTourDetail();
    });
}

/// <summary>Lesson: raise the level of the hero who leads the first lane.</summary>
public sealed class LevelUpTutorialGuideData : AbstractClosedTutorialGuideData
{
    /// <summary>Time in seconds for which the lane is shown before the first line.</summary>
    [Authored(Min = 0)] public float waitTime;

    /// <summary>The hero.</summary>
    [Authored(Required = true)] public CharacterDefinition character;

    /// <summary>The level, counted from 0.</summary>
    [Authored(Min = 1)] public int targetLevel;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new LevelUpTutorialGuide(this, instance);
}

public sealed class LevelUpTutorialGuide(LevelUpTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    /// <summary>True if the hand can't lead to the hero, because the hero doesn't lead the first lane.</summary>
    public override bool HasNavigation => !IsLeading;

    private Character Hero => CharacterFactory.Instance.Instances[data.character.Id];

    private bool IsLeading => Lane(SettingHub.I.GameSlot.tours[0]).CharacterIds[0] == data.character.Id;

    public override void OnNavigate()
    {
        if (IsMet()) Owner.Achieve();
        else Screens.OpenCharacterDetailPopup(Hero, null);
    }

    protected override bool IsMet() => Hero.Level >= data.targetLevel;

    protected override void Begin()
    {
        if (!IsLeading) When(IsMet, Finish);
        else if (IsResumed) StartText();
        else Show(TrackerType.ToursFirstSlotConquering, data.waitTime, StartText);
    }

    protected override void ShowAchieved() => GuideComplete();

    protected override void FirstStep() => PointAtLane(0, FirstLevelUp);

    private void FirstLevelUp()
    {
        int level = Hero.Level;
        Point(TrackerType.TourDetailFirstLevelUp, () => When(IsMet, Finish), isDone: () =>
        {
            // If the player can't pay for another level, the hand goes away, and the player continues alone.
            bool isStuck = Hero.Level == level;
            level = Hero.Level;
            return isStuck || IsMet();
        });
    }

    private void Finish()
    {
        Owner.Achieve();
        Say(data.closing, CloseTourDetail);
    }
}

/// <summary>Lesson: put a second hero into the first lane.</summary>
public sealed class FirstAssignTutorialGuideData : AbstractClosedTutorialGuideData
{
    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new FirstAssignTutorialGuide(this, instance);
}

public sealed class FirstAssignTutorialGuide(FirstAssignTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    /// <summary>Returns who joins with the closing lines, if the player takes the reward before these are said.</summary>
    public override IEnumerable<AbstractWrapper> FindGifts() => data.closing.Select(static line => line.FindReward()).OfType<AbstractWrapper>();

    /// <summary>Returns whether the second place is filled or the lane has at least two heroes.</summary>
    protected override bool IsMet() => Lane(data.gameSlot).CharacterIds is var places && (places is [_, { Length: > 0 }, ..] || places.Count(static id => id is { Length: > 0 }) > 1);

    /// <summary>Says the closing lines again if they still give something, so that the hero who joins with them isn't lost.</summary>
    protected override void ShowAchieved()
    {
        if (data.closing.Exists(static line => line.FindReward() != null)) EndText();
        else GuideComplete();
    }

    protected override void FirstStep() => PointAtLane(0, SecondPosition);

    private void SecondPosition() => Point(TrackerType.TourDetailSecondPosition, CharacterSelectCandidate, isBehind: IsOpen<UICharacterSelectDisplay>);

    private void CharacterSelectCandidate() => Point(TrackerType.CharacterSelectCandidate, seek: () => FindOpen<UICharacterSelectDisplay>()?.Advise(FindFriend()), next: () =>
    {
        Owner.Achieve();
        EndText();
    });

    /// <summary>
    /// Returns the hero who adds most to the lane, among those whom "Best party" would add. Such a hero doesn't have to leave when the lane
    /// is filled later.
    /// </summary>
    private Character? FindFriend()
    {
        var lane = Lane(data.gameSlot);
        var gain = new PartyGain(FreeLands.FindGoal(lane), lane.GetCharacters(), null);
        return new LaneFill(lane).FindChange().After.FindCharacters().Where(static c => c.IsFree).MaxBy(gain.Of);
    }

    private void EndText() => Say(data.closing, CloseTourDetail);
}

/// <summary>Lesson: fill the first lane with one press.</summary>
public sealed class FirstAutoFillTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The lane, which has to be the first one on the home screen.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new FirstAutoFillTutorialGuide(this, instance);
}

public sealed class FirstAutoFillTutorialGuide(FirstAutoFillTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    protected override bool IsMet() => !Lane(data.gameSlot).HasEmptySlot;

    protected override void ShowAchieved() => GuideComplete();

    protected override void FirstStep() => PointAtLane(0, AutoFill);
}
