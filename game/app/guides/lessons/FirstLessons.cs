namespace Stellan.Beta;

// Bram and his lane: he goes out, grows, and gets company.

/// <summary>Sends the first lane out.</summary>
public sealed class FirstDispatchTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The lane that has to be sent out.</summary>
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

/// <summary>Raises a hero who leads the first lane.</summary>
public sealed class LevelUpTutorialGuideData : AbstractClosedTutorialGuideData
{
    /// <summary>The player sees the lane for so many seconds before anybody speaks.</summary>
    [Authored(Min = 0)] public float waitTime;

    /// <summary>The hero who has to be raised.</summary>
    [Authored(Required = true)] public CharacterDefinition character;

    /// <summary>The level, one less than players see.</summary>
    [Authored(Min = 1)] public int targetLevel;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new LevelUpTutorialGuide(this, instance);
}

public sealed class LevelUpTutorialGuide(LevelUpTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    /// <summary>Only where no finger can lead to him.</summary>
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
            // Who can't pay any more isn't held. He goes on by himself.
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

/// <summary>Puts a second hero into the first lane.</summary>
public sealed class FirstAssignTutorialGuideData : AbstractClosedTutorialGuideData
{
    /// <summary>The lane that gets a second hero.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new FirstAssignTutorialGuide(this, instance);
}

public sealed class FirstAssignTutorialGuide(FirstAssignTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    /// <summary>The second place is filled, or the company stands in another one.</summary>
    protected override bool IsMet() => Lane(data.gameSlot).CharacterIds is var places && (places is [_, { Length: > 0 }, ..] || places.Count(static id => id is { Length: > 0 }) > 1);

    /// <summary>Who comes with the last words comes in any case.</summary>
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

    /// <summary>Of those whom "Best party" would bring the one who adds most, as the page says: he won't have to leave when the lane is filled.</summary>
    private Character? FindFriend()
    {
        var lane = Lane(data.gameSlot);
        var gain = new PartyGain(FreeLands.FindGoal(lane), lane.GetCharacters(), null);
        return new LaneFill(lane).FindChange().After.FindCharacters().Where(static c => c.IsFree).MaxBy(gain.Of);
    }

    private void EndText() => Say(data.closing, CloseTourDetail);
}

/// <summary>Fills the first lane with one touch.</summary>
public sealed class FirstAutoFillTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The lane, the first of the home screen.</summary>
    [Authored(Required = true)] public GameSlotDefinition gameSlot;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new FirstAutoFillTutorialGuide(this, instance);
}

public sealed class FirstAutoFillTutorialGuide(FirstAutoFillTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    protected override bool IsMet() => !Lane(data.gameSlot).HasEmptySlot;

    protected override void ShowAchieved() => GuideComplete();

    protected override void FirstStep() => PointAtLane(0, AutoFill);
}
