namespace Stellan.Beta;

/// <summary>A goal that begins with a dialogue, which is read once.</summary>
public abstract class AbstractStoryGuide(GuideAssetInstance owner, UIShowType button, List<Dialogue> opening) : AbstractObjectiveGuide(owner), IPingSender
{
    protected abstract bool IsMet();

    protected virtual void OnBegin() { }

    /// <summary>Hides the goal's button.</summary>
    public override void OnAchieve() => PingSystem.Ping(this, new UIShowRequest(button, false));

    protected void Check()
    {
        if (IsMet()) Owner.Achieve();
        if (Owner.IsAchieved) return;
        OnBegin();
        PingSystem.Ping(this, new UIShowRequest(button, true));
        if (Saved == 0 && opening.Count > 0) Screens.OpenDialogueOverlay(opening, Remember, null, () => Owner is { IsActive: true, IsAchieved: false }, isOpening: true);
    }

    private void Remember()
    {
        if (!Owner.IsActive) return;
        Save(1);
        Owner.SaveNow();
    }
}

/// <summary>Task: repel an invasion on the map.</summary>
public sealed class InvasionClearGuideData : AbstractGuideData
{
    /// <summary>The stage of the invasions.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStage;

    /// <summary>Index of the invasion.</summary>
    [Authored(Min = 0)] public int level;

    /// <summary>The lines at the beginning and after the victory.</summary>
    [Authored] public List<Dialogue> opening = [], closing = [];

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new InvasionClearGuide(this, instance);
}

public sealed class InvasionClearGuide(InvasionClearGuideData data, GuideAssetInstance owner) : AbstractStoryGuide(owner, UIShowType.Invasion, data.opening)
{
    private Sprite? _icon;

    public override Sprite? Icon => _icon;

    public override void Activate()
    {
        _icon = data.gameStage.GetLevel(data.level).Icon;
        Check();
        Listen<GameStageLevelClearedChangedEvent>(e =>
        {
            if (e.GameStageId != data.gameStage.Id) return false;
            if (IsMet()) Owner.Achieve();
            return true;
        });
        Listen<UITrialResultPopupRequested>(e =>
        {
            if (!Owner.IsAchieved || !e.isVictory || e.stageId != data.gameStage.Id || e.level != data.level) return false;
            if (data.closing.Count > 0) Screens.OpenDialogueOverlay(data.closing, null, null);
            return true;
        });
        Listen<UICanvasLaunchFinish>(e => See(e, data.gameStage));
    }

    public override void OnNavigate()
    {
        OpenWorld()?.MoveToInvasion();
        Owner.Invoke();
    }

    public override void OnInvoke()
    {
        ProjectManager.I.GameStage.ToggleInvasionAlert(false);
        Screens.OpenTrialDetailDisplay(data.gameStage.Id, data.level);
    }

    /// <summary>Removes the mark of a new invasion when the player has opened its page, which is also possible from its place on the map.</summary>
    internal static bool See(UICanvasLaunchFinish message, GameStageDefinition invasions)
    {
        if (message.canvas is not UITrialDetailDisplay page || page.StageLevel.StageId != invasions.Id) return false;
        ProjectManager.I.GameStage.ToggleInvasionAlert(false);
        return true;
    }

    protected override void OnBegin() => ProjectManager.I.GameStage.ToggleInvasionAlert(true);

    protected override bool IsMet() => data.gameStage.GetLevel(data.level).IsLevelCleared();
}

/// <summary>A goal that raises a hero's grade.</summary>
public interface IVillageReward
{
    /// <summary>The new grade; 0 if the reward is something else.</summary>
    int HeroGrade { get; }

    /// <summary>Whether the hero waits at Bram's forge instead of at the lamp.</summary>
    bool IsAtForge { get; }
}

/// <summary>Task: talk to a hero in the village, who has something for the player.</summary>
public sealed class VillageGuideData : AbstractGuideData, IVillageReward
{
    public enum RewardType
    {
        Character = 0,
        Currency = 1,
    }

    /// <summary>Whether a hero's grade rises or a currency is given.</summary>
    [Authored] public RewardType rewardType;

    /// <summary>The hero whose grade rises.</summary>
    [Authored] public CharacterDefinition? characterDefinition;

    /// <summary>The hero's new grade.</summary>
    [Authored] public int grade;

    /// <summary>The currency that is given.</summary>
    [Authored] public CurrencyDefinition? currencyDefinition;

    /// <summary>Amount of the currency.</summary>
    [Authored] public int amount;

    /// <summary>Whether the hero waits at Bram's forge instead of at the lamp.</summary>
    [Authored] public bool atForge;

    /// <summary>The lines at the beginning and in the village.</summary>
    [Authored] public List<Dialogue> opening = [], closing = [];

    public bool IsAtForge => atForge;

    public int HeroGrade => rewardType == RewardType.Character ? grade : 0;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new VillageGuide(this, instance);
}

public sealed class VillageGuide(VillageGuideData data, GuideAssetInstance owner) : AbstractStoryGuide(owner, UIShowType.Village, data.opening)
{
    private bool _isSpeaking;

    public override void Activate() => Check();

    public override void OnNavigate() => Screens.OpenKingdomWindow();

    /// <summary>Starts the dialogue, unless it is open or the goal has been met, so that the reward isn't given twice.</summary>
    public override void OnInvoke()
    {
        if (_isSpeaking || Owner.IsAchieved) return;
        _isSpeaking = true;
        Floor.LeaveFights();
        Screens.OpenDialogueOverlay(data.closing, Finish, null);
    }

    protected override bool IsMet() => false;

    private void Finish()
    {
        _isSpeaking = false;
        if (Owner is not { IsActive: true, IsAchieved: false }) return;
        // The goal is marked as met before the reward is saved, so that both are saved together.
        Owner.Unlock(GuideAssetInstance.UnlockType.Dialogue);
        if (FindReward() is { } reward) WrapperExtensions.Grant([reward], Owner.Achieve, null, alwaysSaves: true);
        // Without a reward, the goal is simply met.
        Owner.Achieve();
    }

    private AbstractWrapper? FindReward()
    {
        if (data.rewardType == VillageGuideData.RewardType.Currency) return new CurrencyWrapper(data.currencyDefinition!, data.amount);
        var hero = CharacterFactory.Instance.Instances.GetValueOrDefault(data.characterDefinition!.Id);
        if (hero == null || hero.Grade >= data.grade) return null;
        hero.SetGrade(data.grade);
        return WrapperExtensions.ToUpgradeWrapper(hero);
    }
}
