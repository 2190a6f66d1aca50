namespace Stellan.Beta;

/// <summary>After a lost trial: how much life its last foes have left, and whether that is close to a victory.</summary>
public sealed class TrialRemains : Component
{
    /// <summary>A victory was near with no more than this part of their life left.</summary>
    private const float Near = 0.2f;

    /// <summary>Gets a word about the defeat.</summary>
    [Authored(Required = true)] public Label? title;

    /// <summary>Gets what is left; empty when none of them can be seen.</summary>
    [Authored(Required = true)] public Label? text;

    /// <summary>Text keys of the word: after a near defeat, and after any other.</summary>
    [Authored, TextKey] public string nearKey = "", farKey = "";

    /// <summary>Text key of what is left, with the life as {0} and the full life as {1}.</summary>
    [Authored, TextKey] public string leftKey = "";

    protected override void OnStart()
    {
        long left = 0, full = 0;
        foreach (var foe in World.Find<UITrialPopup>()?.GameSlot?.Manager?.Waves.LastOrDefault() ?? [])
        {
            left += foe.Health;
            full += foe.HealthMax;
        }
        title!.Text = Localization.Get(full > 0 && left <= full * Near ? nearKey : farKey);
        text!.Text = full == 0 ? "" : string.Format(CultureInfo.InvariantCulture, Localization.Get(leftKey), left.ToString("N0", CultureInfo.InvariantCulture), full.ToString("N0", CultureInfo.InvariantCulture));
    }
}
