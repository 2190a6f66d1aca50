namespace Stellan.Beta;

/// <summary>Names the goal that opens a place once it is near. Before, the lock says enough, and a tap says the rest: a dozen far goals at once tell nobody what is next.</summary>
public sealed class UIGoalAhead : Component
{
    /// <summary>Goals from the player's to the one that is named.</summary>
    private const int Near = 4;

    /// <summary>The goal's title; the words always stand there where it is none.</summary>
    [Authored, TextKey] public string goalKey = "";

    /// <summary>Says it.</summary>
    [Authored(Required = true)] public SceneObject words;

    protected override void OnEnable()
    {
        string title = Localization.Get(goalKey);
        words.ActiveSelf = ProjectManager.I.Guide.Current is not { } current
            || SettingHub.I.Guide.Values.FirstOrDefault(g => Localization.Get(g.decoration.titleKey) == title) is not { } goal || goal.index - current.assetIndex <= Near;
    }
}
