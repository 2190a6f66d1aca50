using Corvane.EngineTools.SceneObjectBankSystem;

namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>The balloon bank was cleared: balloons that someone still holds are gone.</summary>
public readonly record struct ChatBalloonBankClearEvent;

/// <summary>A short line that someone says. It goes by itself when its time is over and its exit has played.</summary>
public sealed class ChatBalloon : AbstractGameObjectController<ChatBalloon>, IParticleListener
{
    /// <summary>From the paper's ends: where the head stands, and how far out the tail may be.</summary>
    private const float HeadInset = 8, TailInset = 70;

    /// <summary>The head reaches as far beyond the paper as the tail.</summary>
    private const float HeadRadius = 43;

    public static readonly int EnterHash = Animator.HashOf("Enter");
    public static readonly int ExitHash = Animator.HashOf("Exit");

    /// <summary>The paper behind the text; it grows with it.</summary>
    [Authored] public WorldPanel? root;

    /// <summary>Shows the line; the paper grows with it.</summary>
    [Authored(Required = true)] public WorldText label;

    /// <summary>Plays "Enter" and "Exit".</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Stands at the paper's left end.</summary>
    [Authored(Required = true)] public SceneObject head;

    /// <summary>What the line is about; the head is hidden without one.</summary>
    [Authored(Required = true)] public SpriteView picture;

    /// <summary>Points at the speaker.</summary>
    [Authored(Required = true)] public SceneObject tail;

    private float _duration;
    private float _lifetime;
    private Action? _onRelease;

    /// <summary>A new text is shown.</summary>
    [Authored] public BindableEvent<string> onLabelUpdateEvent { get; } = new();

    public bool IsLive { get; private set; }

    /// <summary>Counts up with every new speaker, so that whoever remembers one can tell.</summary>
    public int Uses { get; private set; }

    /// <summary>What it covers in the world, with head and tail.</summary>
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

    /// <summary>Shows another text for the rest of the time.</summary>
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

    /// <summary>Stands over the speaker, as far as it finds room between two edges.</summary>
    public void PlaceOver(Vector3 speaker, float left, float right, float height)
    {
        float half = root!.Size.X / 2;
        // A single short word's paper is narrower than both insets.
        float reach = Math.Max(half - TailInset, 0);
        float x = Math.Clamp(speaker.X + half - TailInset, left + half, Math.Max(left + half, right - half));
        Pivot.WorldPosition = new Vector3(x, height, speaker.Z);
        tail.Transform.Position = new Vector3(Math.Clamp(speaker.X - x, -reach, reach), 0, 0);
    }

    public void ExitChatBalloon() => animator.Play(ExitHash);

    /// <summary>The speaker is cut short. Who has only taken a breath says nothing at all.</summary>
    public void Hush()
    {
        if (root is { Owner.IsActive: false }) OnExited();
        else ExitChatBalloon();
    }

    public void OnParticlesStopped(ParticleSystem system) => OnExited();

    /// <summary>The exit has played.</summary>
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
        // The breath before it takes none of its time.
        if (!IsLive || root is { Owner.IsActive: false }) return;
        if (_lifetime < _duration) _lifetime += Clock.Delta;
        else ExitChatBalloon();
    }
}

public sealed class ChatBalloonBank : AbstractSceneObjectBank<ChatBalloonBank, ChatBalloon>, IPingSender
{
    /// <summary>What callers take balloons of.</summary>
    [Authored(Required = true)] public ChatBalloon defaultTemplate;

    public override void Clear()
    {
        base.Clear();
        PingSystem.Ping(this, new ChatBalloonBankClearEvent());
    }
}
