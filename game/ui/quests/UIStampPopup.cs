namespace Stellan.Beta;

public readonly record struct UIStampRegistry(SceneObject Prefab, StampAsset asset) : IUICanvasRegistry;

/// <summary>One card that is stamped once a day.</summary>
public sealed class UIStampPopup : AbstractUIPopupCanvas<UIStampPopup, UIStampRegistry>
{
    /// <summary>Time to see the stamp and what it brought.</summary>
    private const float SecondsToLook = 1.6f;

    /// <summary>Shows the card and its boxes to everything below it.</summary>
    [Authored(Required = true)] public StampContextHolder contextHolder;

    protected override void ConstructPopup()
    {
        activateAction += () =>
        {
            contextHolder.stamp = Registry.asset;
            contextHolder.SetContext();
        };
        Listen<StampConsumeEvent>(OnConsumed);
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
