namespace Autoplay;

/// <summary>Does what the game itself asks for: reads what is said, touches what the hand points at, looks at what came in, and takes the reward of a goal.</summary>
public sealed class Follower(Script script)
{
    private const double SecondsToRead = 1.2, SecondsToSee = 0.5, SecondsToExpect = 1.5;
    private const string Name = "Ember";
    private const int MostSteps = 400;

    /// <summary>Of pages that show what has come in.</summary>
    public const int RevealOrder = 700;

    private static bool IsAboutToLead =>
        Floor.IsWantedBy(Turn.Talk, Turn.Hand) && !Floor.IsTakenBy(Turn.Reveal) && Wendmoor.Fablewick.ProjectManager.I.UI is { HasBufferedCanvas: false, IsAttended: true };

    /// <summary>Until nothing is asked.</summary>
    public void Follow()
    {
        for (int i = 0; FollowOnce(); i++)
            if (i == MostSteps) throw new ScriptException($"the game never stops asking; goal {Wendmoor.Fablewick.ProjectManager.I.Guide.Current?.AssetID}");
    }

    /// <summary>Hears somebody out and follows the hand; true when there was one.</summary>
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

    /// <summary>False when nothing is asked.</summary>
    public bool FollowOnce()
    {
        script.NoteAsked();
        if (World.FindAll<AbstractUICanvas>().Exists(static c => c is { IsActive: true, Order: RevealOrder })) return Press("Escape", SecondsToSee);
        if (World.Find<UIDialogueOverlay>() is { IsActive: true }) return Press("Escape", SecondsToRead);
        if (World.Find<UINicknamePopup>() is { IsActive: true, isForced: true } form) return ChooseName(form.Owner);
        if (FollowHand()) return true;
        if (!Script.Sees("Goal/Take") || Script.FindPages().Count > 0) return false;
        script.Tap("Goal/Take");
        // Whoever has taken a reward looks at what comes next.
        script.Wait(SecondsToExpect);
        return true;
    }

    /// <summary>There is no other way on.</summary>
    private bool ChooseName(SceneObject form)
    {
        script.Tap("Name", form);
        script.Play(new StringReader($"type {Name}"));
        return Tap("Save", form);
    }

    private bool FollowHand()
    {
        // It comes when the screen behind the last touch stands there.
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
