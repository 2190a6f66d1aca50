namespace Stellan.Beta;

/// <summary>Names the goal that opens a place once it is near. Before, the lock says enough, and a tap says the rest: a dozen far goals at once tell nobody what is next.</summary>
public sealed class UIGoalAhead : Component
{
    /// <summary>Goals from the player's to the one that is named.</summary>
    private const int Near = 4;

    /// <summary>What the goal opens. Where none does, the words always stand there.</summary>
    [Authored] public UILockType feature;

    /// <summary>Says it.</summary>
    [Authored(Required = true)] public SceneObject words;

    protected override void OnEnable()
    {
        var goal = SettingHub.I.Guide.SortedValues.Find(g => g.spec is { isUIUnlock: true, isUIUnlockValue: true } && g.spec.uiUnlockType == feature);
        words.ActiveSelf = goal == null || ProjectManager.I.Guide.Current is not { } current || goal.index - current.assetIndex <= Near;
    }
}
