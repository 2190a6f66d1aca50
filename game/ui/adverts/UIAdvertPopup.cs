using Corvane.EngineTools.SimpleAudioSystem;
using Services;

namespace Stellan.Beta;

public readonly record struct UIAdvertRegistry(SceneObject Prefab, IAdvertScreen Screen) : IUICanvasRegistry;

/// <summary>
/// Covers the game while an advert is running, and closes with it. A player who wants to leave earlier is asked first, and gets no reward.
/// </summary>
public sealed class UIAdvertPopup : AbstractUIPopupCanvas<UIAdvertPopup, UIAdvertRegistry>
{
    /// <summary>A hero of the valley, and what they have to say.</summary>
    public sealed class Note
    {
        /// <summary>The hero beside the note.</summary>
        [Authored(Required = true)] public CharacterDefinition hero;

        /// <summary>Text keys of the note's heading and of its text.</summary>
        [Authored(Required = true), TextKey] public string nameKey = "", textKey = "";
    }

    /// <summary>The notes, of which one is shown.</summary>
    [Authored(Required = true)] public Note[] notes = [];

    /// <summary>Shows the hero beside the note.</summary>
    [Authored(Required = true)] public CharacterContextHolder hero;

    /// <summary>Shows the note's heading.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Shows the note's text.</summary>
    [Authored(Required = true)] public Label message;

    /// <summary>Shows the seconds that are left.</summary>
    [Authored(Required = true)] public Label countdown;

    /// <summary>Sound when the advert has run to its end. None when left out.</summary>
    [Authored] public AudioData? endSound;

    private static Note? _last;

    private UIConfirmPopup? _question;

    static UIAdvertPopup() => World.Resetting += static () => _last = null;

    public override bool IsEventDisposable => false;

    private bool IsShown => GameServices.Current.Adverts.Screen == Registry.Screen;

    public override void OnExitClick()
    {
        if (!IsActive || _question is { Exists: true }) return;
        _question = UIConfirmPopup.Open(new UIConfirmPopupRegistry(
            SettingHub.I.UI.confirmPopup.Owner, Localization.Get("Advert.Leave.Title"), Localization.Get("Advert.Leave.Body"), Registry.Screen.Close, null, false)
        {
            ConfirmKey = "Answer.Leave", CancelKey = "Answer.Stay", IsCancelMain = true,
        });
    }

    protected override void ConstructPopup()
    {
        launchAction += Launch;
        ejectAction += DropQuestion;
    }

    protected override void OnFrame()
    {
        if (!IsActive) return;
        if (IsShown)
        {
            countdown.Text = Localization.Get("Advert.Wait", (int)Math.Ceiling(Registry.Screen.SecondsLeft));
            return;
        }
        if (endSound != null && Registry.Screen.SecondsLeft <= 0) UISoundManager.Instance?.Play(endSound);
        DropQuestion();
        IsActive = false;
    }

    private void Launch()
    {
        // The same note isn't shown twice in a row.
        var note = _last = CollectionExtensions.GetRandomItem(notes.Length > 1 ? Array.FindAll(notes, static n => n != _last) : notes);
        hero.SetContext(note.hero, 0, 0);
        (title.Text, message.Text) = (Localization.Get(note.nameKey), Localization.Get(note.textKey));
    }

    private void DropQuestion()
    {
        if (_question is { Exists: true }) _question.Dispose();
        _question = null;
    }
}
