namespace Stellan.Beta;

/// <summary>What the run had found before, and what this room has added.</summary>
public sealed class UIRoguelikeBattlePopupResult : Component
{
    /// <summary>The former finds.</summary>
    [Authored(Required = true)] public RoguelikeRewardList list;

    /// <summary>Holds them; hidden while there are none, and in a wide window, which shows them all the time.</summary>
    [Authored(Required = true)] public RectShape former;

    /// <summary>What this room has added.</summary>
    [Authored] public UIRoguelikeBattlePopupResultReward[] newRewards = [];

    private bool hasFormer;

    /// <summary>Before the new finds have joined the others.</summary>
    public void Refresh()
    {
        var found = ProjectManager.I.Roguelike.Rewards ?? [];
        hasFormer = found.Count > 0;
        list.Refresh(found);
        var added = Owner.GetAbove<UIRoguelikeBattlePopup>()!.Data.rw;
        for (int i = 0; i < newRewards.Length; i++)
        {
            if (i < added.Count) newRewards[i].SetReward(added[i].id, added[i].amount, !found.Any(r => r.id == added[i].id));
            else newRewards[i].RemoveReward();
        }
    }

    protected override void OnFrame() => former.Owner.ActiveSelf = hasFormer && !Owner.GetAbove<Canvas>()!.Top.IsWide;
}

/// <summary>A find, marked when it is the first of its kind.</summary>
public sealed class UIRoguelikeBattlePopupResultReward : Component
{
    /// <summary>Shows what and how much.</summary>
    [Authored(Required = true)] public CurrencyContextHolder contextHolder;

    /// <summary>Marks the first of its kind.</summary>
    [Authored(Required = true)] public RectShape newRect;

    public void SetReward(string id, int amount, bool isNew)
    {
        contextHolder.SetContext(id, amount);
        newRect.Owner.ActiveSelf = isNew;
        Owner.ActiveSelf = true;
    }

    public void RemoveReward()
    {
        contextHolder.RemoveContext();
        Owner.ActiveSelf = false;
    }
}
