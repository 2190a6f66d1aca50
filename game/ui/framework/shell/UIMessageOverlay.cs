using System.Numerics;
using Corvane.EngineTools.SimpleAudioSystem;
namespace Stellan.Beta;

/// <summary>Two kinds of toasts: the game's answers replace each other, a guide's stack.</summary>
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

    /// <summary>Parent of the game's own toast.</summary>
    [Authored]
    public SceneObject? container;

    /// <summary>Parent of a guide's toasts: they come in the middle of things, and cover no button.</summary>
    [Authored]
    public SceneObject? guideContainer;

    /// <summary>The game's own toast.</summary>
    [Authored(Required = true)]
    public UIMessageOverlayItem systemMessagePrefab;

    /// <summary>A guide's toast.</summary>
    [Authored(Required = true)]
    public UIMessageOverlayItem guideMessagePrefab;

    /// <summary>Heard when something can't be done; nothing when left out.</summary>
    [Authored]
    public AudioData? refusalSound;

    private readonly List<UIMessageOverlayItem> _guideMessages = [];
    private UIMessageOverlayItem? _systemMessage;
    private Vector2? _usualPlace;
    private bool _isUnplaced, _isFollowing;

    public override bool IsEventDisposable => false;

    public override bool IsEscapeable => false;

    /// <summary>Shows a text that is localised already. Without an overlay nothing happens.</summary>
    public static void ShowMessage(MessageType type, string title, string message)
    {
        if (!HasInstance) return;
        var item = I!.ItemFor(type);
        if (type == MessageType.System) (I._isUnplaced, I._isFollowing) = (true, item!.IsActive);
        item?.Activate(title, message);
    }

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

    /// <summary>Whoever answers may close his page, or change its numbers, right afterwards.</summary>
    protected override void OnLateFrame()
    {
        if (_isUnplaced) StepAside(_systemMessage!);
        _isUnplaced = false;
    }

    /// <summary>An answer stands where it hides least, as near to its usual place as that can be. One that follows another stays there if it hides nothing.</summary>
    private void StepAside(UIMessageOverlayItem item)
    {
        var (place, answer, cover) = ((RectShape)container!.Transform, (RectShape)item.Transform, new PageCover(canvas!, item.Owner));
        var usual = _usualPlace ??= place.Offset;
        if (!_isFollowing) place.Offset = usual;
        float zoom = place.WorldRect.Width / place.Width;
        var (now, area) = (place.Offset, Rect.Around(answer.WorldRect.Centre, answer.Width * zoom, answer.Height * zoom));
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

    private UIMessageOverlayItem? ItemFor(MessageType type)
    {
        switch (type)
        {
            case MessageType.System:
                return _systemMessage ??= systemMessagePrefab.Copy(container);
            case MessageType.Guide:
                var idle = _guideMessages.Find(static i => !i.IsActive);
                if (idle == null) _guideMessages.Add(idle = guideMessagePrefab.Copy(guideContainer));
                return idle;
            default:
                return null;
        }
    }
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
