namespace Stellan.Beta;

/// <summary>A lane to choose.</summary>
public sealed class UIGameSlotSelectDisplayItem : InfiniteScrollViewItem
{
    /// <summary>Shows the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>Fades the lane that is to move.</summary>
    [Authored(Required = true)] public CanvasGroup card;

    public GameSlot? GameSlot { get; private set; }

    public void SelectSlot() => UIGameSlotSelectDisplay.I?.OnCandidateClick(contextHolder);

    protected override void OnSetItem()
    {
        GameSlot = UIGameSlotSelectDisplay.I!.Slots[contentIndex];
        contextHolder.SetContext(GameSlot.Definition);
        card.Alpha = UIGameSlotSelectDisplay.I.IsMoving(GameSlot) ? 0.45f : 1;
        Owner.GetBelow<UIGameSlotSelectDisplayItemFormation>()?.Refresh(GameSlot);
    }
}

/// <summary>Names the formation that the lane's party makes, if any.</summary>
public sealed class UIGameSlotSelectDisplayItemFormation : Component
{
    /// <summary>The formation's name.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>The formations that are looked for.</summary>
    [Authored(Required = true)] public FormationGroup group;

    public void Refresh(GameSlot slot)
    {
        group.TryFindFormation(slot.CharacterIds.Select(FormationViews.Find), out var formation);
        title.Owner.ActiveSelf = formation is { buffs.Length: > 0 };
        title.SetKey(FormationViews.TitleKeyOf(formation));
    }
}
