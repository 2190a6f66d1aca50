using Corvane.EngineTools.SimpleAudioSystem;

namespace Stellan.Beta;

/// <summary>
/// Shows the story's conversations above every other screen: letter by letter, with the speaker's picture, and with rewards in between.
/// </summary>
public sealed class UIDialogueOverlay : AbstractUIDisplayCanvas<UIDialogueOverlay, UIDialogueRegistry>
{
    private const float SecondsPerStep = 0.05f, LeastSpeed = 0.1f;
    private const int LettersPerSound = 3;

    /// <summary>Contains the text.</summary>
    [Authored(Required = true)] public SceneObject textBalloon;

    /// <summary>Shows the text, letter by letter.</summary>
    [Authored(Required = true)] public Label textbox;

    /// <summary>Shows that a click goes on to the next line.</summary>
    [Authored(Required = true)] public SceneObject arrowRect;

    /// <summary>Ends the conversation at once. Hidden if there is only one line, which a click ends just as fast.</summary>
    [Authored(Required = true)] public SceneObject skipRect;

    /// <summary>Contains the speaker's name.</summary>
    [Authored(Required = true)] public SceneObject nameRect;

    /// <summary>Shows the speaker's name.</summary>
    [Authored(Required = true)] public Label nameText;

    /// <summary>Contains the speakers' pictures.</summary>
    [Authored(Required = true)] public SceneObject actorContainer;

    /// <summary>Contains the pictures of moments.</summary>
    [Authored(Required = true)] public SceneObject eventContainer;

    /// <summary>Speed of the text. 1 is twenty letters per second.</summary>
    [Authored(Min = 0)] public float textSpeed = 1;

    /// <summary>Sound of each new line.</summary>
    [Authored] public AudioData? pageSound;

    /// <summary>Sounds of which one is played now and then while letters appear.</summary>
    [Authored] public AudioData[] letterSounds = [];

    private List<UIDialogueOverlayActor> actors = [];
    private List<UIDialogueOverlayEvent> events = [];
    private string text = "";
    private int dialogueIndex, textIndex, _shown;
    private float time, timer;
    private bool _isGranting;

    /// <summary>Dispose requests don't end a conversation.</summary>
    public override bool IsEventDisposable => false;

    /// <summary>Number of lines after the current one.</summary>
    public int LinesLeft => Lines.Length - dialogueIndex - 1;

    /// <summary>Whether no further reward will follow.</summary>
    public bool HasGivenAll => !Lines.Skip(dialogueIndex + 1).Any(static line => line.FindReward() != null);

    private Dialogue[] Lines => Registry.Dialogues;

    /// <summary>Shows the whole line or, if it is already complete, goes on to the next one.</summary>
    public void OnClick()
    {
        Floor.Answer();
        if (!IsActive || _isGranting) return;
        if (textIndex < text.Length) ShowAll();
        else GoOn();
    }

    /// <summary>Gives all remaining rewards at once and closes the overlay.</summary>
    public void OnSkip()
    {
        Floor.Answer();
        if (!IsActive || _isGranting) return;
        var rewards = new List<AbstractWrapper?>();
        foreach (var line in Lines.Skip(dialogueIndex)) rewards.Merge(line.FindReward());
        dialogueIndex = Lines.Length - 1;
        if (rewards.Count > 0)
        {
            Grant(rewards, Close);
            return;
        }
        Registry.OnGrant?.Invoke();
        Close();
    }

    public override void OnExitClick() => OnClick();

    public void Exit() => Dispose();

    protected override void ConstructDisplay()
    {
        initializeAction += () =>
        {
            time = SecondsPerStep / Math.Max(textSpeed, LeastSpeed);
            actors = actorContainer.AllBelow<UIDialogueOverlayActor>();
            events = eventContainer.AllBelow<UIDialogueOverlayEvent>();
        };
        activateAction += () =>
        {
            (dialogueIndex, text, textIndex, _isGranting) = (-1, "", 0, false);
            textBalloon.ActiveSelf = nameRect.ActiveSelf = actorContainer.ActiveSelf = eventContainer.ActiveSelf = false;
            skipRect.ActiveSelf = Lines.Length > 1;
            GuideShade.Add(Get<CanvasGroup>()!);
            // A click that was meant for something else doesn't skip a line.
            Pointer.Ignore();
        };
        deactivateAction += () => GuideShade.Remove(Get<CanvasGroup>()!);
    }

    protected override void OnFrame()
    {
        if (!IsActive) return;
        // The first line starts only when the overlay is open, because a line without a text or a reward may close it at once.
        if (dialogueIndex < 0) GoOn();
        if (textIndex >= text.Length) return;
        timer += Clock.RealDelta;
        if (timer < time) return;
        timer -= time;
        if (text[textIndex] == '<')
        {
            int end = text.IndexOf('>', textIndex);
            textIndex = end < 0 ? text.Length - 1 : end;
        }
        else
        {
            _shown++;
            if (letterSounds.Length > 0 && _shown % LettersPerSound == 1) Play(letterSounds[Chance.Int(0, letterSounds.Length)]);
        }
        textIndex++;
        textbox.VisibleCount = _shown;
        if (textIndex >= text.Length) ShowAll();
    }

    private static void Play(AudioData? sound)
    {
        if (sound != null) UISoundManager.Instance?.Play(sound);
    }

    private void Start(int index)
    {
        dialogueIndex = index;
        var line = Lines[index];
        bool isText = line.dialogueType == Dialogue.DialogueType.Text;
        string actor = isText ? line.textData.GetActor() : "", moment = isText ? line.textData.GetEvent() : "";
        text = isText ? line.textData.GetText() : "";
        (textIndex, _shown, timer) = (0, 0, 0);
        ShowSpeaker(actor, moment);
        textBalloon.ActiveSelf = text.Length > 0;
        (textbox.VisibleCount, textbox.Text) = (0, text);
        arrowRect.ActiveSelf = false;
        if (isText) Play(pageSound);
        else if (line.FindReward() is { } reward) Grant([reward], GoOn);
        // A reward that the player already has is skipped.
        else GoOn();
    }

    private void ShowSpeaker(string actor, string moment)
    {
        bool isMoment = actor.Length == 0 && moment.Length > 0;
        foreach (var picture in actors) picture.Owner.ActiveSelf = picture.Name == actor;
        if (isMoment)
            foreach (var picture in events) picture.Owner.ActiveSelf = picture.Name == moment;
        (actorContainer.ActiveSelf, eventContainer.ActiveSelf, nameRect.ActiveSelf) = (actor.Length > 0, isMoment, actor.Length > 0);
        if (actor.Length > 0) nameText.Text = Localization.Get($"Actor.{actor.Split('.')[0]}.Name");
    }

    private void ShowAll()
    {
        textIndex = text.Length;
        textbox.VisibleCount = int.MaxValue;
        arrowRect.ActiveSelf = true;
    }

    private void GoOn()
    {
        if (dialogueIndex + 1 < Lines.Length) Start(dialogueIndex + 1);
        else Close();
    }

    /// <summary>Gives rewards. Clicks do nothing until the player has seen the last one.</summary>
    private void Grant(List<AbstractWrapper?> rewards, Action next)
    {
        bool isGiven = false;
        _isGranting = true;
        WrapperExtensions.Grant(rewards, () =>
        {
            isGiven = true;
            Registry.OnGrant?.Invoke();
        }, Next);
        if (!isGiven) Next();

        void Next()
        {
            if (!_isGranting) return;
            _isGranting = false;
            // A player who has looked at the reward expects the conversation to go on.
            Floor.Answer();
            next();
        }
    }

    private void Close() => IsActive = false;
}

public readonly record struct UIDialogueRegistry(SceneObject Prefab, Dialogue[] Dialogues, Action? OnGrant) : IUICanvasRegistry;

/// <summary>A speaker's picture. Its object is named after the speaker, followed by a dot and the mood.</summary>
public sealed class UIDialogueOverlayActor : Component;

/// <summary>The picture of a moment, which is found by its object's name.</summary>
public sealed class UIDialogueOverlayEvent : Component;
