/*
 * Look searches the labels at most once every two seconds and reports a visible one whose
 * condition IsFulfilled finds already met. Conditions are recognised by comparing the label with
 * the game's own localized texts: first goals, by title, then lands, by the level to be won.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Corvane.EngineTools.LocalizationSystem;

namespace Autoplay;

/// <summary>Checks that the reason that the game gives for a locked feature isn't fulfilled yet.</summary>
public sealed partial class ClosedRule(Witness witness) : Rule(witness)
{
    private const double SecondsBetweenReadings = 2;

    /// <summary>Texts that name a goal by its title.</summary>
    private static readonly string[] GoalAhead = ["System.Locked.Ahead", "System.Locked.Goal"];

    private double _readAt;

    /// <summary>
    /// Without a current goal this is 0, so no goal with an index of 0 or more counts as done.
    /// </summary>
    private static int GoalsBehind => ProjectManager.I.Guide.Current?.Asset.index ?? 0;

    public override void Begin() => _readAt = 0;

    public override void Look()
    {
        if (Clock.RealSeconds < _readAt + SecondsBetweenReadings) return;
        _readAt = Clock.RealSeconds;
        foreach (var label in World.FindAll<Label>())
            if (label.Text.Length > 0 && IsFulfilled(label.Text) && Sight.IsSeen(label.Owner)) Tell($"{label.Owner.Path} says \"{label.Text.ReplaceLineEndings(" ")}\", which is done");
    }

    private static bool IsFulfilled(string text)
    {
        foreach (string key in GoalAhead)
        {
            string words = Localization.Get(key, "");
            // What follows this beginning must be the goal's title. Once it matches, the lands
            // below aren't tried.
            if (!text.StartsWith(words, StringComparison.Ordinal)) continue;
            string goal = text[words.Length..].ReplaceLineEndings(" ");
            return SettingHub.I.Guide.Values.Any(g => goal == Localization.Get(g.decoration.titleKey) && g.index < GoalsBehind);
        }
        // The reason may also be a level that has to be won in a land.
        foreach (var land in News.Lands)
            if (text == Localization.Get($"GameStage.{land.Id}.UnlockCondition")
                && News.Lands.FirstOrDefault(l => text.Contains(Localization.Get($"GameStage.{l.Id}.Name"), StringComparison.Ordinal)) is { } where)
            {
                // LevelCleared counts from 0, the text from 1: if it asks for level 5, a
                // LevelCleared of 4 is enough.
                return where.LevelCleared + 1 >= int.Parse(Number().Match(text).Value, CultureInfo.InvariantCulture);
            }
        return false;
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
