using Services;

namespace Stellan.Beta;

/// <summary>Shows the latest messages of the chat at home, for a moment.</summary>
public sealed class UIToursWindowChat : Component, IPingReceiver
{
    private const int RowCount = 3;
    private const float LeastSeconds = 0.5f;

    /// <summary>Contains the messages.</summary>
    [Authored(Required = true)] public SceneObject messageContainer;

    /// <summary>Template of a message.</summary>
    [Authored(Required = true)] public UIToursWindowChatMessage message;

    /// <summary>Shown while there is no message.</summary>
    [Authored] public SceneObject? silence;

    private readonly UIToursWindowChatMessage?[] _messages = new UIToursWindowChatMessage?[RowCount];
    private int _messageIndex;
    private bool _isDirty;

    protected override void OnEnable()
    {
        _isDirty = true;
        Refresh();
        this.Listen<ChatChannelMessageReceivedEvent>(OnReceived);
        this.Listen<ChatPlayerBlockAddedEvent>(OnBlockAdded);
    }

    protected override void OnFrame()
    {
        Refresh();
        if (silence != null) silence.ActiveSelf = !Array.Exists(_messages, static m => m is { IsSeen: true });
    }

    private void Refresh()
    {
        if (!_isDirty) return;
        _isDirty = false;
        if (ProjectManager.I.Chat.CurrentChannel is not { Messages: [.., var latest] } || ProjectManager.I.Chat.IsBlocked(latest.GamerName)) return;
        if (!float.TryParse(latest.Metadata.GetValueOrDefault(ChatSettings.metadata_key_time), CultureInfo.InvariantCulture, out float receivedAt)) return;
        float remaining = receivedAt + SettingHub.I.Chat.simpleMessageDuration - (float)Clock.RealSeconds;
        if (remaining >= LeastSeconds) Show(latest, remaining);
    }

    private void Show(ChatMessage latest, float remaining)
    {
        var row = _messages[_messageIndex] ??= message.Copy(messageContainer);
        _messageIndex = (_messageIndex + 1) % RowCount;
        row.Owner.SiblingIndex = int.MaxValue;
        row.Refresh(latest, remaining);
    }

    private bool OnReceived(ChatChannelMessageReceivedEvent received) => _isDirty |= ProjectManager.I.Chat.IsCurrentChannel(received.channelInfo);

    private bool OnBlockAdded(ChatPlayerBlockAddedEvent _)
    {
        foreach (var row in _messages) row?.EndIfBlocked();
        return true;
    }
}

/// <summary>A message of the chat. If it is longer than its room, it scrolls through it once.</summary>
public sealed class UIToursWindowChatMessage : Component
{
    private const float SecondsToBegin = 2, SecondsAtEnd = 2.5f, UnitsASecond = 64;

    /// <summary>Shows and hides the message, controlled by "Invoke Trigger" and, when its time is over, "Normal Trigger".</summary>
    [Authored] public Animator? animator;

    /// <summary>Shows rank, name and text.</summary>
    [Authored(Required = true)] public Label messageText;

    private ChatMessage? _message;
    private float _timer, _readFor;

    public bool IsActive { get; private set; }

    /// <summary>Whether the message can be seen, which includes the time in which it fades away.</summary>
    public bool IsSeen => IsActive || Get<CanvasGroup>() is { Alpha: > 0 };

    private static ChatSettings Settings => SettingHub.I.Chat;

    public void Refresh(ChatMessage message, float remaining)
    {
        (_message, IsActive, _timer, _readFor) = (message, true, remaining, 0);
        ShowWords();
        animator?.SetTrigger("Invoke Trigger");
    }

    /// <summary>Ends the message if the player has blocked its writer.</summary>
    public void EndIfBlocked()
    {
        if (_message != null && ProjectManager.I.Chat.IsBlocked(_message.GamerName)) _timer = 0;
    }

    protected override void OnEnable() => Localization.OnLanguageChanged += ShowWords;

    /// <summary>Ends the message, because its animator also starts again when the object is next enabled.</summary>
    protected override void OnDisable()
    {
        Localization.OnLanguageChanged -= ShowWords;
        IsActive = false;
    }

    protected override void OnFrame()
    {
        if (!IsActive) return;
        _timer -= Clock.Delta;
        Move();
        if (_timer > 0) return;
        IsActive = false;
        animator?.SetTrigger("Normal Trigger");
    }

    private void ShowWords()
    {
        if (_message != null) messageText.Text = _message.MessageType == ChatMessageType.System ? _message.Message : Line(_message);
    }

    private void Move()
    {
        _readFor += Clock.Delta;
        var shape = messageText.Shape;
        float hidden = messageText.PreferredSize.X - ((RectShape)Owner.Transform).Width, way = Math.Min((_readFor - SecondsToBegin) * UnitsASecond, hidden);
        bool isOnWay = way > 0 && _readFor < SecondsToBegin + hidden / UnitsASecond + SecondsAtEnd;
        // The message's beginning is shown again, so that it can still be read.
        if (!isOnWay && shape.LowerLeftOffset.X < 0) animator?.SetTrigger("Invoke Trigger");
        (shape.LowerLeftOffset, shape.UpperRightOffset) = isOnWay ? (new Vector2(-way, 0), new Vector2(hidden - way, 0)) : default;
    }

    /// <summary>Returns the message with rank and name. Text that players have written never counts as markup.</summary>
    private static string Line(ChatMessage message)
    {
        var (rank, colour) = ChatRank.Of(message.Metadata);
        string text = message.Message[(message.Message.IndexOf('\t') + 1)..];
        string name = ForeignText.CleanInside(Nicknames.Show(message.GamerName), ChatSettings.longest_name);
        return $"<color={colour with { A = 1 }}>{rank}</color> {name}: {ForeignText.CleanInside(text, Settings.maxMessageLength)}";
    }
}
