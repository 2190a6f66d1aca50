namespace Stellan.Beta;

/// <summary>
/// The parameters of the list: the lane or the stage that is to be placed, a filter for the listed lanes, and what happens when the player
/// chooses one. The callback returns whether the list closes.
/// </summary>
public readonly record struct UIGameSlotSelectRegistry(SceneObject Prefab, GameSlot? GameSlot, GameStage? GameStage, Predicate<GameSlot> Filter, Func<GameSlot, bool> Callback)
    : IUICanvasRegistry
{
    /// <summary>Creates a list in which the player chooses a lane with which the given lane exchanges its stage.</summary>
    public UIGameSlotSelectRegistry(SceneObject prefab, GameSlot slot) : this(prefab, slot, null, GameSlotExtensions.IsTourSlot, target => Choose(slot, target)) { }

    /// <summary>Creates a list in which the player chooses the lane that goes to the stage.</summary>
    public UIGameSlotSelectRegistry(SceneObject prefab, GameStage stage) : this(prefab, null, stage, GameSlotExtensions.IsTourSlot, target => Choose(stage, target)) { }

    private static bool Choose(GameSlot slot, GameSlot target)
    {
        if (!slot.IsUnlocked) return Refuse(slot.Definition.NotUnlockedKey);
        if (!target.IsUnlocked) return Refuse(target.Definition.NotUnlockedKey);
        if (slot.Id == target.Id) return Refuse(target.Definition.AlreadySelectedKey);
        StageMoves.AskSwap("SwapSlots", slot, target, Swap);
        return false;

        void Swap()
        {
            Close(UIGameSlotSelectDisplay.I);
            Close(UITourDetailDisplay.I);
            StageMoves.Swap(slot, target);
            SettingHub.I.UI.OpenTourDetailPopup(target, UITourDetailDisplay.Layout.HidePartySelectButton);
        }
    }

    private static bool Choose(GameStage stage, GameSlot target)
    {
        if (!stage.IsUnlocked || !stage.Definition.GetLevel(stage.LevelIndex).IsLevelUnlocked()) return Refuse(stage.Definition.NotUnlockedKey);
        if (!target.IsUnlocked) return Refuse(target.Definition.NotUnlockedKey);
        StageMoves.Ask(target, stage, Place);
        return false;

        void Place()
        {
            Close(UIGameSlotSelectDisplay.I);
            Close(UIDungeonDetailPopup.I);
            StageMoves.Take(target, stage);
            SettingHub.I.UI.OpenTourDetailPopup(target, UITourDetailDisplay.Layout.HideAllButtons);
        }
    }

    private static bool Refuse(string textKey)
    {
        UIMessageOverlay.ShowRefusal(textKey);
        return false;
    }

    /// <summary>Closes the screen at once, before the lanes change.</summary>
    private static void Close(AbstractUICanvas? screen) => screen?.Dispose();
}

/// <summary>Lists the lanes, so that the player can choose one.</summary>
public sealed class UIGameSlotSelectDisplay : AbstractUIDisplayCanvas<UIGameSlotSelectDisplay, UIGameSlotSelectRegistry>
{
    /// <summary>Provides the lane that is to exchange its stage.</summary>
    [Authored(Required = true)] public GameSlotContextHolder gameSlotContextHolder;

    /// <summary>Provides the stage to which a lane is to be sent.</summary>
    [Authored(Required = true)] public GameStageContextHolder gameStageContextHolder;

    /// <summary>Asks which lane goes to the stage, and says so if the current goal needs a party there.</summary>
    [Authored(Required = true)] public Label question;

    /// <summary>Shows the recommended score for the stage.</summary>
    [Authored(Required = true)] public Label advised;

    /// <summary>Whether the lanes are listed.</summary>
    [Authored] public bool hasScroll = true;

    /// <summary>Holds a row for each lane.</summary>
    [Authored(Required = true)] public InfiniteScrollView scroll;

    private GameSlot[] _slots = [];

    public IReadOnlyList<GameSlot> Slots => _slots;

    /// <summary>The level that the chosen lane has to win first in the stage. Null if lanes exchange their stages.</summary>
    public GameStageLevel? Goal { get; private set; }

    /// <summary>The land to which the chosen lane goes. Null if lanes exchange their stages.</summary>
    public GameStage? Land => Registry.GameStage;

    /// <summary>
    /// The lane that should go to the land. Determined once, when the list opens, because the lanes go on fighting while the player reads.
    /// </summary>
    public GameSlot? Best { get; private set; }

    /// <summary>Returns whether the lane is the one that is to exchange its stage, and therefore can't be chosen.</summary>
    public bool IsMoving(GameSlot slot) => slot == Registry.GameSlot;

    public void OnCandidateClick(GameSlotContextHolder holder)
    {
        if (IsActive && holder.GameSlot is { } slot && Registry.Callback(slot)) IsActive = false;
    }

    protected override void ConstructDisplay() => launchAction += Launch;

    private void Launch()
    {
        Goal = Registry.GameStage is { } stage ? StagePosition.FindGoal(stage) : null;
        Best = Land == null ? null : LaneDestination.FindGainer(Land);
        question.SetKey(LandGoals.IsRunningIn(Land) ? "Travel.SendToGoal" : "Travel.SendTo");
        advised.SetKey(Goal is { BossVariantCount: > 0 } ? "Travel.AsksBoss" : "Travel.Asks", $"{Goal?.RecommendedBattleScore:N0}");
        if (hasScroll)
        {
            _slots = [.. GameSlotFactory.Instance.Instances.Values.Where(s => Registry.Filter(s)).OrderBy(static s => s.Id, StringComparer.Ordinal)];
            scroll.Length = _slots.Length;
        }
        gameSlotContextHolder.Owner.ActiveSelf = Registry.GameSlot != null;
        gameSlotContextHolder.RemoveContext();
        gameSlotContextHolder.SetContext(Registry.GameSlot);
        gameStageContextHolder.Owner.ActiveSelf = Registry.GameStage != null;
        gameStageContextHolder.RemoveContext();
        gameStageContextHolder.SetContext(Registry.GameStage);
    }
}
