namespace Stellan.Beta;

/// <summary>A trial that is being fought.</summary>
public class UITrialPopup : Component
{
    /// <summary>A developer's switch: the battle is analysed.</summary>
    public static bool useAnalytics => false;

    public GameSlot? GameSlot => null;
}
