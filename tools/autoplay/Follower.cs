namespace Autoplay;

/// <summary>
/// Does what the game asks for: reads dialogues, taps where the lesson's hand points, closes pages that show rewards, and claims the reward
/// of a goal.
/// </summary>
public sealed class Follower(Script script)
{
    private const double SecondsToRead = 1.2, SecondsToSee = 0.5, SecondsToExpect = 1.5;
    private const string Name = "Ember";
    private const int MostSteps = 400;

    /// <summary>Order of the canvases that show what the player has received.</summary>
    public const int RevealOrder = 700;

    private static bool IsAboutToLead =>
        Floor.IsWantedBy(Turn.Talk, Turn.Hand) && !Floor.IsTakenBy(Turn.Reveal) && Wendmoor.Fablewick.ProjectManager.I.UI is { HasBufferedCanvas: false, IsAttended: true };

    /// <summary>Follows the game's requests until there are none.</summary>
    public void Follow()
    {
        for (int i = 0; FollowOnce(); i++)
            if (i == MostSteps) throw new ScriptException($"the game never stops asking; goal {Wendmoor.Fablewick.ProjectManager.I.Guide.Current?.AssetID}");
    }

    /// <summary>Reads the dialogue and follows the hand until both are gone. Returns whether there was a hand.</summary>
    public bool Listen()
    {
        bool wasLed = false;
        while (true)
        {
            script.NoteAsked();
            if (World.Find<UIDialogueOverlay>() is { IsActive: true }) Press("Escape", SecondsToRead);
            else if (FollowHand()) wasLed = true;
            else return wasLed;
        }
    }

    /// <summary>Follows the game's next request. Returns false if there is none.</summary>
    public bool FollowOnce()
    {
        script.NoteAsked();
        if (World.FindAll<AbstractUICanvas>().Exists(static c => c is { IsActive: true, Order: RevealOrder })) return Press("Escape", SecondsToSee);
        if (World.Find<UIDialogueOverlay>() is { IsActive: true }) return Press("Escape", SecondsToRead);
        if (World.Find<UINicknamePopup>() is { IsActive: true, isForced: true } form) return ChooseName(form.Owner);
        if (FollowHand()) return true;
        if (!Script.Sees("Goal/Take") || Script.FindPages().Count > 0) return false;
        script.Tap("Goal/Take");
        // After a player has claimed a reward, he waits to see what comes next.
        script.Wait(SecondsToExpect);
        return true;
    }

    /// <summary>Enters a name for the player, because the game doesn't continue without one.</summary>
    private bool ChooseName(SceneObject form)
    {
        script.Tap("Name", form);
        script.Play(new StringReader($"type {Name}"));
        return Tap("Save", form);
    }

    private bool FollowHand()
    {
        // The hand appears only when the screen that the last tap opened is ready.
        while (IsAboutToLead && FindHand() == null && World.Find<UIDialogueOverlay>() == null) script.Step();
        return FindHand() is { } hand && Tap("Touch", hand);
    }

    public static SceneObject? FindHand() => World.Find<UIGuideOverlay>() is { IsClosing: false, canvasGroup.BlocksInput: true } hand && Script.Sees("Touch", hand.Owner) ? hand.Owner : null;

    private bool Press(string key, double seconds)
    {
        script.Press(key);
        script.Wait(seconds);
        return true;
    }

    private bool Tap(string name, SceneObject? within)
    {
        script.Tap(name, within);
        script.Wait(SecondsToSee);
        return true;
    }
}
