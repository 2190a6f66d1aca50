namespace Stellan.Beta;

/// <summary>Shows what the run had found before, and what this room has added.</summary>
public sealed class UIRoguelikeBattlePopupResult : Component
{
    /// <summary>Shows the former finds.</summary>
    [Authored(Required = true)] public RoguelikeRewardList list;

    /// <summary>Contains the former finds. Hidden if there are none, and in wide windows, which show them all the time.</summary>
    [Authored(Required = true)] public RectShape former;

    /// <summary>Show what this room has added.</summary>
    [Authored] public UIRoguelikeBattlePopupResultReward[] newRewards = [];

    private bool hasFormer;

    /// <summary>Fills both lists. Must be called before the new finds have been added to the former ones.</summary>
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

/// <summary>A find, which is marked if it is the first of its kind.</summary>
public sealed class UIRoguelikeBattlePopupResultReward : Component
{
    /// <summary>Shows the find and its amount.</summary>
    [Authored(Required = true)] public CurrencyContextHolder contextHolder;

    /// <summary>Shown if the find is the first of its kind.</summary>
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
