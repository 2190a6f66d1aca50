using Corvane.EngineTools.SceneObjectBankSystem;

namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>The balloon bank was cleared: balloons that someone still holds are gone.</summary>
public readonly record struct ChatBalloonBankClearEvent;

/// <summary>A short line that someone says. It goes by itself when its time is over and its exit has played.</summary>
public sealed class ChatBalloon : AbstractGameObjectController<ChatBalloon>, IParticleListener
{
    public static readonly int EnterHash = Animator.HashOf("Enter");
    public static readonly int ExitHash = Animator.HashOf("Exit");

    /// <summary>The paper behind the text; it grows with it.</summary>
    [Authored] public WorldPanel? root;

    /// <summary>The text.</summary>
    [Authored(Required = true)] public WorldText? label;

    /// <summary>Plays "Enter" and "Exit".</summary>
    [Authored(Required = true)] public Animator? animator;

    private float _duration;
    private float _lifetime;
    private Action? _onRelease;

    /// <summary>A new text is shown.</summary>
    [Authored] public BindableEvent<string> onLabelUpdateEvent { get; } = new();

    public bool IsLive { get; private set; }

    public void InitializeChatBalloon(string localizedText, float duration, Action? onReleaseCallback)
    {
        (IsLive, _duration, _lifetime) = (true, duration, 0);
        animator!.Rebind();
        animator.Play(EnterHash);
        UpdateChatBalloon(localizedText, onReleaseCallback);
    }

    /// <summary>Shows another text for the rest of the time.</summary>
    public void UpdateChatBalloon(string localizedText, Action? onReleaseCallback)
    {
        label!.Text.Text = localizedText;
        root?.Fit(label.Text);
        onLabelUpdateEvent.Invoke(localizedText);
        _onRelease = onReleaseCallback;
    }

    public void ExitChatBalloon() => animator!.Play(ExitHash);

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
        if (!IsLive) return;
        if (_lifetime < _duration) _lifetime += Clock.Delta;
        else ExitChatBalloon();
    }
}

public sealed class ChatBalloonBank : AbstractSceneObjectBank<ChatBalloonBank, ChatBalloon>, IPingSender
{
    /// <summary>What callers take balloons of.</summary>
    [Authored(Required = true)] public ChatBalloon? defaultTemplate;

    public override void Clear()
    {
        base.Clear();
        PingSystem.Ping(this, new ChatBalloonBankClearEvent());
    }
}
