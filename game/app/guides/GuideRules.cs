/*
 * Registers content rules for goals, their settings and dialogue lines in a static constructor.
 * Each rule gets one piece of content and a callback, which it calls with a message for each
 * problem. Dialogue text goes on to CheckText, which compares its tags with the pictures in the
 * dialogue scene.
 */
using System.Text.RegularExpressions;

[assembly: ContentSetup(typeof(GuideRules))]

namespace Stellan.Beta;

/// <summary>
/// Checks goals and dialogues in the content check: each goal has the details of its type, the chain has no gap, and each speaker has a
/// picture.
/// </summary>
internal static partial class GuideRules
{
    /// <summary>Number of days whose keys have to be enough for a goal, because the rest of the chain waits for it.</summary>
    private const int DaysOfKeys = 2;

    /// <summary>
    /// Lazy, so the scene is searched only when the first tag of that kind is checked.
    /// </summary>
    private static readonly Lazy<HashSet<string>> Actors = new(FindPictures<UIDialogueOverlayActor>), Moments = new(FindPictures<UIDialogueOverlayEvent>);

    static GuideRules()
    {
        ContentRules.Add<GuideSpecData>(static (spec, tell) =>
        {
            if (spec.data.GetType().Name != spec.DataName) tell($"It needs {spec.DataName}");
            if (spec.isUIUnlock && spec.uiUnlockType == UILockType.None) tell("It doesn't say which feature it opens");
            // Each flag is paired with its own reference, since GuideUnlocks uses the reference
            // without a null check when the flag is set.
            if (spec.isGameSlotUnlock && spec.gameSlot == null || spec.isGameStageUnlock && spec.gameStage == null
                || spec.isDialogueUnlock && spec.dialogue == null) tell("It doesn't say what it opens");
        });
        ContentRules.Add<SectorClearGuideData>(static (goal, tell) =>
        {
            var keys = Content.Get<GameStageSettings>(nameof(GameStageSettings));
            // With limits of 2 and 3 keys a day, 2 * (2 + 3) = 10 sectors pass and 11 are
            // reported.
            if (goal.count > DaysOfKeys * (keys.sectorFeeLimit + keys.sectorAdvertisementLimit)) tell("It takes more keys than there are today and tomorrow");
        });
        ContentRules.Add<GuideAsset>(static (goal, tell) =>
        {
            string key = $"System.Locked.{goal.spec.uiUnlockType}";
            // The doubled braces are escapes: for the title key Goal.A, the text has to be exactly
            // {{Goal.A}}.
            if (goal.spec is { isUIUnlock: true, isUIUnlockValue: true } && TextRules.Find(key) != $"{{{{{goal.decoration.titleKey}}}}}")
                tell($"{key} names another goal: {{{{{goal.decoration.titleKey}}}}} opens it");
        });
        ContentRules.Add<GuideSettings>(static (settings, tell) =>
        {
            var chain = settings.SortedValues;
            // Indexes must run from 0 without gaps, because GuideModule also uses them as list
            // positions. Past the end the lookup gives null, so the last goal must have no next
            // one.
            for (int i = 0; i < chain.Count; i++)
                if (chain[i].index != i || chain[i].spec.next != chain.ElementAtOrDefault(i + 1)) tell($"The chain is broken at {chain[i].Id}");
            // FindSaved looks for a goal's own id first, so a former name that still exists would
            // never lead to its replacement.
            foreach (string name in chain.SelectMany(static g => g.formerly).Where(name => chain.Exists(g => g.ID == name))) tell($"{name} is not gone: nobody there needs another goal");
            if (chain.Count > 0 && settings.startingGuide != chain[0]) tell("It doesn't begin with the first goal");
            // Only earlier goals count, as a goal unlocks its stage on completion. An unlock up to
            // level 5 also covers a goal at level 3.
            foreach (var goal in chain)
                if (goal.spec.data is InvasionClearGuideData { gameStage: var stage, level: var level }
                    && !chain.Exists(g => g.index < goal.index && g.spec is { isGameStageUnlock: true } spec && spec.gameStage == stage && spec.gameStageLevel >= level))
                    tell($"No goal before {goal.Id} opens its level");
        });
        ContentRules.Add<Dialogue>(static (line, tell) =>
        {
            if (line.dialogueType == Dialogue.DialogueType.Text) CheckText(line.textData.textKey, tell);
            else if (line is { dialogueType: Dialogue.DialogueType.Grant, grantData: null } or { dialogueType: Dialogue.DialogueType.Summon, summonData: null }
                or { dialogueType: Dialogue.DialogueType.Craft, craftData: null })
                tell("It gives nothing");
        });
    }

    private static void CheckText(string? key, Action<string> tell)
    {
        if (string.IsNullOrEmpty(key)) return;
        TextRules.TellMissing(key, tell);
        string text = TextRules.Find(key);
        foreach (Match tag in Tag().Matches(text))
        {
            string name = tag.Groups["name"].Value;
            bool isActor = tag.Groups["kind"].Value == "actor";
            // In <actor=Mira.Sad>, the full name Mira.Sad needs a picture, and the part before the
            // dot needs the text Actor.Mira.Name.
            if (!tag.Groups["end"].Success) tell($"The tag of {key} is never closed");
            else if (!(isActor ? Actors : Moments).Value.Contains(name)) tell($"{name} has no picture in DialogueOverlay");
            else if (isActor) TextRules.TellMissing($"Actor.{name.Split('.')[0]}.Name", tell);
        }
    }

    private static HashSet<string> FindPictures<T>() where T : Component => [.. Content.Get<SceneObject>("DialogueOverlay").AllBelow<T>().Select(static p => p.Name)];

    /// <summary>
    /// The closing bracket is optional, so that an unclosed tag still matches and can be reported.
    /// Its name then runs to the end of the text.
    /// </summary>
    [GeneratedRegex("<(?<kind>actor|event)=(?<name>[^>]*)(?<end>>)?")]
    private static partial Regex Tag();
}
