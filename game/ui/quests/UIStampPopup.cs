namespace Stellan.Beta;

public readonly record struct UIStampRegistry(SceneObject Prefab, StampAsset asset) : IUICanvasRegistry;

/// <summary>Shows a card that is stamped once a day.</summary>
public sealed class UIStampPopup : AbstractUIPopupCanvas<UIStampPopup, UIStampRegistry>
{
    /// <summary>Time in seconds that the player has to see the new stamp and its reward before the card closes.</summary>
    private const float SecondsToLook = 1.6f;

    /// <summary>Provides the card and its boxes to everything below it.</summary>
    [Authored(Required = true)] public StampContextHolder contextHolder;

    /// <summary>
    /// The card's description, and the text that replaces it if the event ends before the last box: it says how far the player can get.
    /// </summary>
    [Authored(Required = true)] public Label description, reach;

    /// <summary>Shown if there is another stamp tomorrow, and on the last day of an event, when there isn't.</summary>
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
        // A day may begin while the card is open.
        Listen<TimerRefreshEvent>(_ => IsActive && ShowEnd(Registry.asset));
    }

    private bool ShowEnd(StampAsset card)
    {
        int boxes = card.Rewards.Length, days = ProjectManager.I.Dimension.CountDaysLeft(card.version) ?? boxes;
        int most = card.ProgressLevel + 1 + days;
        (last.ActiveSelf, next.ActiveSelf) = (days == 0, days > 0);
        (reach.Owner.ActiveSelf, description.Owner.ActiveSelf) = (most < boxes && most > 0, most >= boxes || most <= 0);
        reach.SetKey("Stamps.Reach", days + 1, most);
        return true;
    }

    private bool OnConsumed(StampConsumeEvent e)
    {
        if (e.StampId != Registry.asset.ID) return false;
        StartRoutine(CloseSoon());
        return true;
    }

    /// <summary>Closes the card after a moment, because there is nothing left to do until the next stamp tomorrow.</summary>
    private IEnumerator<Wait?> CloseSoon()
    {
        yield return Wait.RealSeconds(SecondsToLook);
        CloseByItself();
    }
}
