using System.Numerics;
using Corvane.EngineTools.SimpleAudioSystem;
namespace Stellan.Beta;

/// <summary>The two kinds of toasts: the game's answers to the player, and notes about events that happen by themselves.</summary>
public enum MessageType
{
    System = 0,
    Guide = 1,
}

public readonly record struct UIMessageRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows toasts above every screen. The overlay is in the scene from start-up on.</summary>
public sealed class UIMessageOverlay : AbstractUIDisplayCanvas<UIMessageOverlay, UIMessageRegistry>
{
    /// <summary>Distance, in design units, between the positions that are tried for an answer.</summary>
    private const float Step = 15;

    /// <summary>Distance, in design units, that an answer moves rather than cover a picture.</summary>
    private const float AwayFromPicture = 300;

    private const float LeastAlpha = 0.1f;

    /// <summary>Time, in real seconds, in which a page that opens grows to its full size.</summary>
    private const double SecondsToGrow = 0.25;

    /// <summary>Parent of the game's answers.</summary>
    [Authored]
    public SceneObject? container;

    /// <summary>Parent of the notes, which are shown one at a time: over the player's name, or beside it in wide windows.</summary>
    [Authored]
    public SceneObject? guideContainer;

    /// <summary>Template of the game's answers.</summary>
    [Authored(Required = true)]
    public UIMessageOverlayItem systemMessagePrefab;

    /// <summary>Template of the notes.</summary>
    [Authored(Required = true)]
    public UIMessageOverlayItem guideMessagePrefab;

    /// <summary>Sound for something that can't be done. None when left out.</summary>
    [Authored]
    public AudioData? refusalSound;

    private UIMessageOverlayItem? _answer, _note;
    private Vector2? _usualPlace;
    private bool _isUnsettled;
    private double _standsAt;
    private Canvas? _page;
    private AnswerPlace? _seat;

    public override bool IsEventDisposable => false;

    public override bool IsEscapeable => false;

    /// <summary>Whether a page has something to read or to press where notes are shown.</summary>
    private bool IsNotePlaceTaken => PageCover.IsTaken(Sight.PixelsOf(guideContainer!), UIStatusOverlay.I?.Get<Canvas>());

    /// <summary>
    /// Shows a text that is already localised. It replaces the last one of its kind. Does nothing if there is no overlay.
    /// </summary>
    public static void ShowMessage(MessageType type, string title, string message)
    {
        if (HasInstance) I!.Show(type, title, message);
    }

    /// <summary>Returns whether an answer is shown at this place.</summary>
    internal static bool IsAnswering(AnswerPlace place) => HasInstance && I!._seat == place && I._answer is { IsActive: true };

    /// <summary>Shows a note that the player hasn't asked for. It waits until the previous note has ended and its place is free.</summary>
    /// <param name="words">Returns title and text at that moment, or null if the note is outdated by then.</param>
    public static void Tell(Func<(string Title, string Text)?> words) => Floor.Ask(Turn.Note, () =>
    {
        if (words() is var (title, text)) ShowMessage(MessageType.Guide, title, text);
        return null;
    }, isReady: static () => !HasInstance || (I!._note is not { IsActive: true } && !I.IsNotePlaceTaken));

    /// <summary>Tells the player that something can't be done.</summary>
    public static void ShowRefusal(string textKey) => Refuse(Localization.Get(textKey));

    /// <summary>Tells the player that something can't be done, with a text that is already localised.</summary>
    public static void Refuse(string text)
    {
        ShowMessage(MessageType.System, text, "");
        if (HasInstance && I!.refusalSound is { } sound) UISoundManager.Instance?.Play(sound);
    }

    /// <summary>The overlay is always there and can't be closed like other screens.</summary>
    protected override bool IsActiveOnLaunch => false;

    protected override void ConstructDisplay() => RegisterAsOnly();

    /// <summary>
    /// Places the answer at the end of the frame, because the code that has shown it may close its page, or change its numbers, right
    /// afterwards. If another page opens or closes, the answer is placed again until that page has its full size.
    /// </summary>
    protected override void OnLateFrame()
    {
        if (_answer is not { IsActive: true } && _note is not { IsActive: true }) return;
        if (PageCover.FindPage(canvas!) is var page && page != _page) (_page, _isUnsettled, _standsAt) = (page, true, Clock.RealSeconds + SecondsToGrow);
        if (!_isUnsettled || World.FindAll<AbstractUICanvas>().Exists(IsComing)) return;
        _isUnsettled = Clock.RealSeconds < _standsAt;
        if (_answer is { IsActive: true }) StepAside(_answer);
        if (_note is { IsActive: true } && IsNotePlaceTaken) _note.Exit();
    }

    /// <summary>Returns whether the page is opening but can't be seen yet.</summary>
    private static bool IsComing(AbstractUICanvas page) => page is { IsActivated: true, IsLaunched: false } || (page.IsActive && page.Get<CanvasGroup>() is { Alpha: < LeastAlpha });

    private void Show(MessageType type, string title, string message)
    {
        if (type == MessageType.Guide)
        {
            (_note ??= guideMessagePrefab.Copy(guideContainer)).Activate(title, message);
            return;
        }
        _answer ??= systemMessagePrefab.Copy(container);
        if (!_answer.IsActive && _usualPlace is { } usual) PlaceOf(_answer).Offset = usual;
        _isUnsettled = true;
        _answer.Activate(title, message);
    }

    /// <summary>Returns the shape to move: the answer's parent, with everything that surrounds the answer.</summary>
    private static RectShape PlaceOf(UIMessageOverlayItem answer) => (RectShape)answer.Owner.Parent!.Transform;

    /// <summary>
    /// Moves the answer to where it hides least, as near to its usual place as possible. If it hides nothing where it is, it stays there.
    /// </summary>
    private void StepAside(UIMessageOverlayItem item)
    {
        var (place, answer) = (PlaceOf(item), (RectShape)item.Transform);
        var cover = new PageCover(canvas!, item.Owner);
        _usualPlace ??= place.Offset;
        float zoom = place.WorldRect.Width / place.Width;
        var (now, area) = (place.Offset, Rect.Around(answer.WorldRect.Centre, answer.Width * zoom, answer.Height * zoom));
        if (PageCover.FindPage(canvas!) is { Top.IsWide: true } page && page.Owner.GetBelow<AnswerPlace>(false) is { } seat)
        {
            var pixels = Sight.PixelsOf(seat.Owner);
            var there = Rect.Between(canvas!.ToWorld(pixels.Position), canvas.ToWorld(new Vector2(pixels.Right, pixels.Bottom)));
            if (there.Width >= area.Width)
            {
                _seat = seat;
                place.Offset = now + (there.Centre - area.Centre) / zoom;
                return;
            }
        }
        _seat = null;
        float least = cover.Cost(area) * AwayFromPicture;
        if (least == 0) return;
        var room = canvas!.Size / zoom;
        for (float up = 0; up < Math.Min(room.Y, least); up += Step)
        {
            for (float aside = 0; aside < room.X / 2; aside += 2 * Step)
            {
                float away = new Vector2(aside, up).Length();
                if (away >= least) break;
                foreach (var way in (ReadOnlySpan<Vector2>)[new(aside, up), new(aside, -up), new(-aside, up), new(-aside, -up)])
                {
                    float cost = cover.Cost(area.Move(way * zoom), (least - away) / AwayFromPicture) * AwayFromPicture + away;
                    if (cost < least) (least, place.Offset) = (cost, now + way);
                }
            }
        }
    }
}

/// <summary>
/// Marks where answers are shown in wide windows while this page is the topmost one. The texts that usually stand here, in the object's
/// group, are hidden meanwhile.
/// </summary>
public sealed class AnswerPlace : Component
{
    protected override void OnLateFrame() => Get<CanvasGroup>()!.Alpha = UIMessageOverlay.IsAnswering(this) ? 0 : 1;
}

/// <summary>One toast. Its animation determines how long it stays; long texts stay longer.</summary>
public sealed class UIMessageOverlayItem : Component
{
    /// <summary>Number of letters that can be read in the animation's normal time.</summary>
    private const float UsualLetters = 50;

    private const float LeastSpeed = 0.5f;

    /// <summary>Plays the toast. Its event "Exit" ends it. When left out, the one on the same object.</summary>
    [Authored]
    public Animator? animator;

    /// <summary>Shows the toast's title. May be left out.</summary>
    [Authored]
    public Label? title;

    /// <summary>Shows the toast's text. May be left out.</summary>
    [Authored]
    public Label? message;

    public bool IsActive { get; private set; }

    protected override void OnReset() => animator ??= Get<Animator>();

    public void Activate(string titleText, string messageText)
    {
        if (title != null)
        {
            title.Text = titleText;
            title.Owner.ActiveSelf = titleText.Length > 0;
        }
        if (message != null) message.Text = messageText;
        Owner.SiblingIndex = int.MaxValue;
        Owner.ActiveSelf = true;
        if (animator != null)
        {
            animator.Speed = Math.Clamp(UsualLetters / (titleText.Length + messageText.Length), LeastSpeed, 1);
            animator.SetTrigger("Activate");
        }
        IsActive = true;
    }

    public void AnimationEvent(string eventName)
    {
        if (eventName == "Exit") Exit();
    }

    public void Exit()
    {
        IsActive = false;
        Owner.ActiveSelf = false;
    }
}
