using System.Numerics;
using Corvane.EngineTools.SimpleAudioSystem;
namespace Stellan.Beta;

/// <summary>Two kinds of toasts: the game's answers to the player, and notes about what happens by itself.</summary>
public enum MessageType
{
    System = 0,
    Guide = 1,
}

public readonly record struct UIMessageRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The toasts over every screen. One overlay stands in the scene from start-up.</summary>
public sealed class UIMessageOverlay : AbstractUIDisplayCanvas<UIMessageOverlay, UIMessageRegistry>
{
    /// <summary>Design units between the places where an answer may stand.</summary>
    private const float Step = 15;

    /// <summary>How far an answer goes rather than hide a picture.</summary>
    private const float AwayFromPicture = 300;

    private const float LeastAlpha = 0.1f;

    /// <summary>A page that opens grows for a moment.</summary>
    private const double SecondsToGrow = 0.25;

    /// <summary>Parent of the game's own toast.</summary>
    [Authored]
    public SceneObject? container;

    /// <summary>Where notes are read, one at a time: over the player's name, or beside it in wide windows.</summary>
    [Authored]
    public SceneObject? guideContainer;

    /// <summary>The game's own toast.</summary>
    [Authored(Required = true)]
    public UIMessageOverlayItem systemMessagePrefab;

    /// <summary>A note.</summary>
    [Authored(Required = true)]
    public UIMessageOverlayItem guideMessagePrefab;

    /// <summary>Heard when something can't be done; nothing when left out.</summary>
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

    /// <summary>A page has something in the notes' place.</summary>
    private bool IsNotePlaceTaken => PageCover.IsTaken(Sight.PixelsOf(guideContainer!), UIStatusOverlay.I?.Get<Canvas>());

    /// <summary>Shows a text that is localised already, in the place of the last one of its kind. Without an overlay nothing happens.</summary>
    public static void ShowMessage(MessageType type, string title, string message)
    {
        if (HasInstance) I!.Show(type, title, message);
    }

    /// <summary>An answer stands there.</summary>
    internal static bool IsAnswering(AnswerPlace place) => HasInstance && I!._seat == place && I._answer is { IsActive: true };

    /// <summary>Notes that nobody has asked for wait for each other and for their place.</summary>
    /// <param name="words">Title and text as they are by then; null when that is no news any more.</param>
    public static void Tell(Func<(string Title, string Text)?> words) => Floor.Ask(Turn.Note, () =>
    {
        if (words() is var (title, text)) ShowMessage(MessageType.Guide, title, text);
        return null;
    }, isReady: static () => !HasInstance || (I!._note is not { IsActive: true } && !I.IsNotePlaceTaken));

    /// <summary>The game's answer to something that can't be done.</summary>
    public static void ShowRefusal(string textKey) => Refuse(Localization.Get(textKey));

    /// <summary>The same with a text that is localised already.</summary>
    public static void Refuse(string text)
    {
        ShowMessage(MessageType.System, text, "");
        if (HasInstance && I!.refusalSound is { } sound) UISoundManager.Instance?.Play(sound);
    }

    /// <summary>It always stands there, and is no screen that one could close.</summary>
    protected override bool IsActiveOnLaunch => false;

    protected override void ConstructDisplay() => RegisterAsOnly();

    /// <summary>Whoever answers may close his page, or change its numbers, right afterwards. Where another page opens or closes, that one counts, as soon as it stands.</summary>
    protected override void OnLateFrame()
    {
        if (_answer is not { IsActive: true } && _note is not { IsActive: true }) return;
        if (PageCover.FindPage(canvas!) is var page && page != _page) (_page, _isUnsettled, _standsAt) = (page, true, Clock.RealSeconds + SecondsToGrow);
        if (!_isUnsettled || World.FindAll<AbstractUICanvas>().Exists(IsComing)) return;
        _isUnsettled = Clock.RealSeconds < _standsAt;
        if (_answer is { IsActive: true }) StepAside(_answer);
        if (_note is { IsActive: true } && IsNotePlaceTaken) _note.Exit();
    }

    /// <summary>Nothing of it can be seen yet.</summary>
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

    /// <summary>It moves with all that stands around it.</summary>
    private static RectShape PlaceOf(UIMessageOverlayItem answer) => (RectShape)answer.Owner.Parent!.Transform;

    /// <summary>An answer stands where it hides least, as near to its usual place as that can be. One that is there, or follows another, stays if it hides nothing.</summary>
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

/// <summary>In wide windows answers stand here while this page is the topmost one; what is usually read here, in the object's group, gives way.</summary>
public sealed class AnswerPlace : Component
{
    protected override void OnLateFrame() => Get<CanvasGroup>()!.Alpha = UIMessageOverlay.IsAnswering(this) ? 0 : 1;
}

/// <summary>One toast. Its animation says how long it stays, and a long text gives it more time.</summary>
public sealed class UIMessageOverlayItem : Component
{
    /// <summary>Letters that are read in the animation's own time.</summary>
    private const float UsualLetters = 50;

    private const float LeastSpeed = 0.5f;

    /// <summary>Plays the toast; its event "Exit" ends it. The one on the same object when left out.</summary>
    [Authored]
    public Animator? animator;

    /// <summary>May be left out.</summary>
    [Authored]
    public Label? title;

    /// <summary>May be left out.</summary>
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
