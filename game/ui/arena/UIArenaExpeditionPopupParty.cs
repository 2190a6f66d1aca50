using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>The card of a party in the line-up.</summary>
public sealed class UIArenaExpeditionPopupParty : Component
{
    public enum PartyType
    {
        Player = 0,
        Rival = 1,
    }

    /// <summary>Whether it is the player's own party or the rival's.</summary>
    [Authored] public PartyType partyType;

    /// <summary>Index of the party on its side, from 0.</summary>
    [Authored] public int index;

    /// <summary>Shows the party's heroes and its score.</summary>
    [Authored(Required = true)] public UIPartyDetail detail;

    public ArenaSlotData? SlotData => (partyType == PartyType.Player ? Duel.PlayerData : Duel.RivalData).Roster[index];

    public int BattleLevel => detail.BattleLevel;

    public int BattleScore => detail.BattleScore;

    private UIArenaExpeditionPopup Duel => Owner.GetAbove<UIArenaExpeditionPopup>()!;

    public void Refresh() => detail.Refresh(SlotData);

    public void OnPartyClick() => Duel.OpenDetail(this);
}

/// <summary>
/// Lets a card of the player swap places with another one. The card glides to its pivot, whose index is the duel in which the party fights.
/// </summary>
public sealed class UIArenaExpeditionPopupPartySwap : Component
{
    public enum SwapState
    {
        Unselected = 0,
        Selected = 1,
        Waiting = 2,
    }

    /// <summary>Moves the card when it is swapped. Started by "Provoke Trigger".</summary>
    [Authored] public Animator? animator;

    /// <summary>Shown while no swap has begun, while this card is chosen, and while another one is chosen.</summary>
    [Authored(Required = true)] public SceneObject swapUnselected, swapSelected, swapWaiting;

    /// <summary>Marks the card's place among the player's cards.</summary>
    [Authored(Required = true)] public RectShape pivot;

    private UIArenaExpeditionPopup parent = null!;

    private RectShape rectTransform => (RectShape)Transform;

    public void SetSwapState(SwapState state)
    {
        swapUnselected.ActiveSelf = state == SwapState.Unselected;
        swapSelected.ActiveSelf = state == SwapState.Selected;
        swapWaiting.ActiveSelf = state == SwapState.Waiting;
    }

    public void Provoke() => animator?.SetTrigger("Provoke Trigger");

    public void OnSwapClick() => parent.OnSwapClick(this);

    protected override void OnCreate()
    {
        parent = Owner.GetAbove<UIArenaExpeditionPopup>()!;
        SetSwapState(SwapState.Unselected);
    }

    protected override void OnFrame()
    {
        // Before the first layout, the pivots have no positions yet.
        if (pivot.Offset.Y == 0) return;
        Vector3 place = rectTransform.WorldPosition, goal = pivot.WorldPosition;
        if (Vector3.DistanceSquared(place, goal) < 1e-10f) return;
        rectTransform.WorldPosition = MathF.Abs(place.Y - goal.Y) < 0.1f ? goal : Vector3.Lerp(place, goal, Math.Clamp(parent.swapSpeed * Clock.Delta, 0, 1));
    }
}
