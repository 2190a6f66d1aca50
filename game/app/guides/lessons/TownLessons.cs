namespace Stellan.Beta;

// The houses of the kingdom.

/// <summary>Lesson: visit a house of the kingdom.</summary>
/// <param name="data">The details of the lesson.</param>
/// <param name="owner">The goal.</param>
/// <param name="house">The house's button.</param>
public abstract class AbstractHouseTutorialGuide<TPlace>(AbstractClosedTutorialGuideData data, GuideAssetInstance owner, TrackerType house) : AbstractTutorialGuide(data, owner)
    where TPlace : AbstractUICanvas
{
    public override void OnAchieve() => SayOnArrival(data.closing);

    /// <summary>The goal is also met if the player finds the way without the lesson.</summary>
    protected override bool IsMet() => IsOpen<TPlace>();

    protected override void FirstStep() => Enter<TPlace>(TrackerType.MenuKingdom, house, Owner.Achieve);
}

/// <summary>Lesson: visit the loot box.</summary>
public sealed class LootTutorialGuideData : AbstractClosedTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new LootTutorialGuide(this, instance);
}

public sealed class LootTutorialGuide(LootTutorialGuideData data, GuideAssetInstance owner) : AbstractHouseTutorialGuide<UILootDisplay>(data, owner, TrackerType.KingdomLoot);

/// <summary>Lesson: visit the loft.</summary>
public sealed class LoftTutorialGuideData : AbstractClosedTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new LoftTutorialGuide(this, instance);
}

public sealed class LoftTutorialGuide(LoftTutorialGuideData data, GuideAssetInstance owner) : AbstractHouseTutorialGuide<UILoftPopup>(data, owner, TrackerType.KingdomLoft);

/// <summary>Lesson: visit the ore trader.</summary>
public sealed class OreTutorialGuideData : AbstractClosedTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new OreTutorialGuide(this, instance);
}

public sealed class OreTutorialGuide(OreTutorialGuideData data, GuideAssetInstance owner) : AbstractHouseTutorialGuide<UIOrePopup>(data, owner, TrackerType.KingdomOre);

/// <summary>Lesson: visit the pub.</summary>
public sealed class PubTutorialGuideData : AbstractClosedTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new PubTutorialGuide(this, instance);
}

public sealed class PubTutorialGuide(PubTutorialGuideData data, GuideAssetInstance owner) : AbstractHouseTutorialGuide<UIPubPopup>(data, owner, TrackerType.KingdomPub);

/// <summary>Lesson: visit a hero in the village, whose grade then rises.</summary>
public sealed class VillageTutorialGuideData : AbstractTutorialGuideData, IVillageReward
{
    /// <summary>The hero.</summary>
    [Authored(Required = true)] public CharacterDefinition characterDefinition;

    /// <summary>The hero's new grade.</summary>
    [Authored(Min = 1)] public int grade;

    /// <summary>Whether the hero waits at Bram's forge instead of at the lamp.</summary>
    [Authored] public bool atForge;

    public int HeroGrade => grade;

    public bool IsAtForge => atForge;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new VillageTutorialGuide(this, instance);
}

public sealed class VillageTutorialGuide(VillageTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    private bool _isSpeaking;

    /// <summary>Starts the dialogue in the village, regardless of how the player got there, and only once.</summary>
    public override void OnInvoke()
    {
        if (_isSpeaking || Owner.IsAchieved) return;
        _isSpeaking = true;
        Floor.LeaveFights();
        Say(data.opening, Finish);
    }

    public override void OnAchieve() => PingSystem.Ping(this, new UIShowRequest(UIShowType.Village, false));

    protected override void Begin()
    {
        _isSpeaking = false;
        PingSystem.Ping(this, new UIShowRequest(UIShowType.Village, true));
        FirstStep();
    }

    protected override void FirstStep() => Point(TrackerType.MenuKingdom, KingdomVillage);

    private void KingdomVillage() => Point(TrackerType.KingdomVillage);

    /// <summary>Raises the grade, which is saved together with the goal.</summary>
    private void Finish()
    {
        Owner.Unlock(GuideAssetInstance.UnlockType.Dialogue);
        if (CharacterFactory.Instance.Instances.GetValueOrDefault(data.characterDefinition.Id) is { } hero && hero.Grade < data.grade)
        {
            hero.SetGrade(data.grade);
            WrapperExtensions.Grant([WrapperExtensions.ToUpgradeWrapper(hero)], Owner.Achieve, null, alwaysSaves: true);
        }
        Owner.Achieve();
    }
}

/// <summary>Lesson: raise an entry of the codex.</summary>
public sealed class CollectibleTutorialGuideData : AbstractClosedTutorialGuideData
{
    public override AbstractGuide GetScript(GuideAssetInstance instance) => new CollectibleTutorialGuide(this, instance);
}

public sealed class CollectibleTutorialGuide(CollectibleTutorialGuideData data, GuideAssetInstance owner) : AbstractKeptTutorialGuide(data, owner)
{
    public override bool HasNavigation => true;

    public override void OnNavigate()
    {
        Screens.OpenKingdomWindow();
        Screens.OpenCollectiblesDisplay();
    }

    protected override void Watch() => Listen<CollectibleLevelUpEvent>(_ =>
    {
        Owner.Achieve();
        return true;
    });

    protected override void FirstStep() => Enter<UICollectiblesDisplay>(TrackerType.MenuKingdom, TrackerType.KingdomCollectibles, () =>
    {
        Progress = IsThere;
        SayOnArrival(data.closing);
    });
}
