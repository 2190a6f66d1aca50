namespace Stellan.Beta;

/// <summary>What is to be placed, the lanes to choose from, and what a choice does; it answers whether the list closes.</summary>
public readonly record struct UIGameSlotSelectRegistry(SceneObject Prefab, GameSlot? GameSlot, GameStage? GameStage, Predicate<GameSlot> Filter, Func<GameSlot, bool> Callback)
    : IUICanvasRegistry
{
    /// <summary>The chosen lane and this one change places.</summary>
    public UIGameSlotSelectRegistry(SceneObject prefab, GameSlot slot) : this(prefab, slot, null, GameSlotExtensions.IsTourSlot, target => Choose(slot, target)) { }

    /// <summary>The chosen lane goes to the stage.</summary>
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

    /// <summary>At once, before the lanes change.</summary>
    private static void Close(AbstractUICanvas? screen) => screen?.Dispose();
}

/// <summary>Lists the lanes, so that the player can point at one.</summary>
public sealed class UIGameSlotSelectDisplay : AbstractUIDisplayCanvas<UIGameSlotSelectDisplay, UIGameSlotSelectRegistry>
{
    /// <summary>Shows the lane that is to change places.</summary>
    [Authored(Required = true)] public GameSlotContextHolder gameSlotContextHolder;

    /// <summary>Shows the stage that is to be given away.</summary>
    [Authored(Required = true)] public GameStageContextHolder gameStageContextHolder;

    /// <summary>Asks who goes to the stage, and says where a goal needs somebody there.</summary>
    [Authored(Required = true)] public Label question;

    /// <summary>Says which score the stage asks for.</summary>
    [Authored(Required = true)] public Label advised;

    /// <summary>Lanes are listed.</summary>
    [Authored] public bool hasScroll = true;

    /// <summary>Holds a row for each lane.</summary>
    [Authored(Required = true)] public InfiniteScrollView scroll;

    private GameSlot[] _slots = [];

    public IReadOnlyList<GameSlot> Slots => _slots;

    /// <summary>What the chosen lane has to win where it goes; null when lanes change places.</summary>
    public GameStageLevel? Goal { get; private set; }

    /// <summary>Where the chosen lane goes; null when lanes change places.</summary>
    public GameStage? Land => Registry.GameStage;

    /// <summary>Who should go there, by what the lanes were when the player was asked: he reads, and they fight on.</summary>
    public GameSlot? Best { get; private set; }

    /// <summary>It is the one that is to change places, and can't do so with itself.</summary>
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
