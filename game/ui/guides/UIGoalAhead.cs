namespace Stellan.Beta;

/// <summary>
/// Names the goal that opens a place, once this goal is near. Before that, the lock is enough and a click on it explains the rest, because
/// a dozen distant goals at once would hide which one comes next.
/// </summary>
public sealed class UIGoalAhead : Component
{
    /// <summary>Largest distance, in goals, from the player's current goal to the one that is named.</summary>
    private const int Near = 4;

    /// <summary>The feature that the goal opens. If no goal does, the words are always shown.</summary>
    [Authored] public UILockType feature;

    /// <summary>Contains the words that name the goal.</summary>
    [Authored(Required = true)] public SceneObject words;

    protected override void OnEnable()
    {
        var goal = SettingHub.I.Guide.SortedValues.Find(g => g.spec is { isUIUnlock: true, isUIUnlockValue: true } && g.spec.uiUnlockType == feature);
        words.ActiveSelf = goal == null || ProjectManager.I.Guide.Current is not { } current || goal.index - current.assetIndex <= Near;
    }
}
