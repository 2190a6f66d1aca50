namespace Stellan.Beta;

public readonly record struct UIStampRegistry(SceneObject Prefab, StampAsset asset) : IUICanvasRegistry;

/// <summary>One card that is stamped once a day.</summary>
public sealed class UIStampPopup : AbstractUIPopupCanvas<UIStampPopup, UIStampRegistry>
{
    /// <summary>Time to see the stamp and what it brought.</summary>
    private const float SecondsToLook = 1.6f;

    /// <summary>Shows the card and its boxes to everything below it.</summary>
    [Authored(Required = true)] public StampContextHolder contextHolder;

    /// <summary>What the card says of itself; and instead of it how far it gets, when its event ends before its last box.</summary>
    [Authored(Required = true)] public Label description, reach;

    /// <summary>When the next stamp comes, and on an event's last day that none does.</summary>
    [Authored(Required = true)] public SceneObject next, last;

    protected override void ConstructPopup()
    {
        activateAction += () =>
        {
            contextHolder.stamp = Registry.asset;
            contextHolder.SetContext();
            ShowEnd(Registry.asset);
        };
        Listen<StampConsumeEvent>(OnConsumed);
    }

    private void ShowEnd(StampAsset card)
    {
        int boxes = card.Rewards.Length, days = ProjectManager.I.Dimension.CountDaysLeft(card.version) ?? boxes;
        int most = card.ProgressLevel + 1 + days;
        (last.ActiveSelf, next.ActiveSelf) = (days == 0, days > 0);
        (reach.Owner.ActiveSelf, description.Owner.ActiveSelf) = (most < boxes && most > 0, most >= boxes || most <= 0);
        reach.SetKey("Stamps.Reach", days + 1, most);
    }

    private bool OnConsumed(StampConsumeEvent e)
    {
        if (e.StampId != Registry.asset.ID) return false;
        StartRoutine(CloseSoon());
        return true;
    }

    /// <summary>The next stamp comes tomorrow: there is nothing left to do here.</summary>
    private IEnumerator<Wait?> CloseSoon()
    {
        yield return Wait.RealSeconds(SecondsToLook);
        CloseByItself();
    }
}
