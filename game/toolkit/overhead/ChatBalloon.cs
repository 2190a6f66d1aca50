using Corvane.EngineTools.SceneObjectBankSystem;

namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>Sent when the bank of speech balloons has been cleared. Balloons that are still referenced don't exist any more.</summary>
public readonly record struct ChatBalloonBankClearEvent;

/// <summary>
/// A speech balloon with a short line. It disappears by itself when its time is over and its exit animation has finished.
/// </summary>
public sealed class ChatBalloon : AbstractGameObjectController<ChatBalloon>, IParticleListener
{
    /// <summary>Distances from the ends of the paper, in world units: that of the head, and the smallest one of the tail.</summary>
    private const float HeadInset = 8, TailInset = 70;

    /// <summary>Radius of the head in world units. The head extends beyond the paper as far as the tail.</summary>
    private const float HeadRadius = 43;

    public static readonly int EnterHash = Animator.HashOf("Enter");
    public static readonly int ExitHash = Animator.HashOf("Exit");

    /// <summary>Paper behind the text. Its size follows the text.</summary>
    [Authored] public WorldPanel? root;

    /// <summary>Text of the line.</summary>
    [Authored(Required = true)] public WorldText label;

    /// <summary>Animator with the states "Enter" and "Exit".</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Object with the picture, at the left end of the paper.</summary>
    [Authored(Required = true)] public SceneObject head;

    /// <summary>Picture of what the line is about. Without one, the head is hidden.</summary>
    [Authored(Required = true)] public SpriteView picture;

    /// <summary>Tail that points at the speaker.</summary>
    [Authored(Required = true)] public SceneObject tail;

    private float _duration;
    private float _lifetime;
    private Action? _onRelease;

    /// <summary>Raised when a new text is shown.</summary>
    [Authored] public BindableEvent<string> onLabelUpdateEvent { get; } = new();

    public bool IsLive { get; private set; }

    /// <summary>
    /// Number of lines that this object has shown. By it, the owner of an earlier line can tell that the object has been reused.
    /// </summary>
    public int Uses { get; private set; }

    /// <summary>Area that the balloon covers in the world, including its head and tail.</summary>
    public Rect Area
    {
        get
        {
            var (middle, width) = (Pivot.WorldPosition, root!.Size.X);
            float beside = head.ActiveSelf ? HeadRadius - HeadInset : 0;
            return new Rect(middle.X - width / 2 - beside, middle.Y - HeadRadius, width + beside, 2 * HeadRadius);
        }
    }

    public void InitializeChatBalloon(string localizedText, float duration, Action? onReleaseCallback)
    {
        (IsLive, _duration, _lifetime) = (true, duration, 0);
        Uses++;
        animator.Rebind();
        animator.Play(EnterHash);
        UpdateChatBalloon(localizedText, onReleaseCallback);
    }

    /// <summary>Shows another text for the remaining time.</summary>
    public void UpdateChatBalloon(string localizedText, Action? onReleaseCallback)
    {
        label.Text.Text = localizedText;
        root?.Fit(label.Text);
        onLabelUpdateEvent.Invoke(localizedText);
        _onRelease = onReleaseCallback;
    }

    public void SetPicture(Sprite? sprite)
    {
        picture.Sprite = sprite;
        head.ActiveSelf = sprite != null;
        head.Transform.Position = new Vector3(HeadInset - root!.Size.X / 2, 0, 0);
    }

    /// <summary>Places the balloon above the speaker, as far as the left and the right limit allow.</summary>
    public void PlaceOver(Vector3 speaker, float left, float right, float height)
    {
        float half = root!.Size.X / 2;
        // The paper of a single short word is narrower than both insets.
        float reach = Math.Max(half - TailInset, 0);
        float x = Math.Clamp(speaker.X + half - TailInset, left + half, Math.Max(left + half, right - half));
        Pivot.WorldPosition = new Vector3(x, height, speaker.Z);
        tail.Transform.Position = new Vector3(Math.Clamp(speaker.X - x, -reach, reach), 0, 0);
    }

    public void ExitChatBalloon() => animator.Play(ExitHash);

    /// <summary>Ends the line early. A balloon that hasn't appeared yet is removed at once.</summary>
    public void Hush()
    {
        if (root is { Owner.IsActive: false }) OnExited();
        else ExitChatBalloon();
    }

    public void OnParticlesStopped(ParticleSystem system) => OnExited();

    /// <summary>Called when the exit animation has finished.</summary>
    public void OnExited()
    {
        if (!IsLive) return;
        Release();
        IsLive = false;
        var callback = _onRelease;
        _onRelease = null;
        callback?.Invoke();
    }

    protected override ISceneObjectPool<ChatBalloon> GetSceneObjectPool() => ChatBalloonBank.Instance;

    protected override void OnFrame()
    {
        // The delay before the balloon appears doesn't count as its time.
        if (!IsLive || root is { Owner.IsActive: false }) return;
        if (_lifetime < _duration) _lifetime += Clock.Delta;
        else ExitChatBalloon();
    }
}

public sealed class ChatBalloonBank : AbstractSceneObjectBank<ChatBalloonBank, ChatBalloon>, IPingSender
{
    /// <summary>Template of the balloons that callers get.</summary>
    [Authored(Required = true)] public ChatBalloon defaultTemplate;

    public override void Clear()
    {
        base.Clear();
        PingSystem.Ping(this, new ChatBalloonBankClearEvent());
    }
}
