using Services;

namespace Stellan.Beta;

public readonly record struct UIChatRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows the latest messages of the current channel, and a field to write a new one.</summary>
public sealed class UIChatDisplay : AbstractUIDisplayCanvas<UIChatDisplay, UIChatRegistry>
{
    /// <summary>
    /// Distance from the end of the list, in design units, within which the player counts as reading the latest messages.
    /// </summary>
    private const float EndTolerance = 40;

    /// <summary>Contains the messages.</summary>
    [Authored(Required = true)] public ScrollView scrollRect;

    /// <summary>Hidden once the list is full.</summary>
    [Authored] public SceneObject? warning;

    /// <summary>Leads to messages that have arrived while the player was reading older ones.</summary>
    [Authored] public SceneObject? newMessages;

    /// <summary>The field in which the player writes.</summary>
    [Authored(Required = true)] public TextField inputField;

    /// <summary>Covers the send button until the player may write again.</summary>
    [Authored] public Image? sendOverlay;

    /// <summary>Largest number of messages. The next one replaces the oldest.</summary>
    [Authored] public int maxMessages = 20;

    /// <summary>Template of a message.</summary>
    [Authored(Required = true)] public UIChatDisplayMessage messageTemplate;

    private readonly List<UIChatDisplayMessage> _messages = [];
    private float _viewportHeight;
    private bool _wasAtEnd;
    private string _messageBuffer = "";
    private bool _isButtonDirty;

    private static ProjectManager.ChatModule Chat => ProjectManager.I.Chat;

    private RectShape Content => scrollRect.Content!;

    private float Overhang => Content.Rect.Height - scrollRect.Viewport.Rect.Height;

    private bool IsAtEnd => Overhang <= 0 || Overhang * scrollRect.NormalisedPosition.Y < EndTolerance;

    public void OnSendClick()
    {
        if (!IsActive) return;
        if (Chat.SendChatMessage(_messageBuffer, out string errorKey))
        {
            ResetInput();
            _isButtonDirty = true;
        }
        else UIMessageOverlay.ShowRefusal(errorKey);
    }

    /// <summary>Sends the message and keeps the focus in the field, so that the player can go on writing.</summary>
    public void OnInputEnter()
    {
        OnSendClick();
        inputField.Submit();
    }

    public void OnInputEndEdit(string text) => _messageBuffer = text;

    public void OnBlockListClick() => SettingHub.I.UI.OpenChatBlocksPopup();

    /// <summary>Puts a text into the field for the player to complete.</summary>
    public void BuildMessage(string text)
    {
        inputField.Text = text;
        inputField.Submit();
    }

    public void ScrollToEnd()
    {
        scrollRect.NormalisedPosition = default;
        ShowNewMessages(false);
    }

    protected override void ConstructDisplay()
    {
        Listen<ChatChannelMessageReceivedEvent>(OnMessageReceived);
        Listen<ChatMessageRefusedEvent>(OnMessageRefused);
        Listen<ChatPlayerBlockAddedEvent>(_ => ResetMessages());
        Listen<ChatPlayerBlockRemovedEvent>(_ => ResetMessages());
        launchAction += () =>
        {
            ResetMessages();
            ResetInput();
            _isButtonDirty = true;
            RefreshButton();
            // The player's own rank is shown beside their name.
            SettingHub.I.Leaderboard.progressBasedLeaderboard?.DownloadMyRecords(null, null, false);
        };
        deactivateAction += HideMessages;
    }

    protected override void OnFrame()
    {
        RefreshButton();
        // The latest messages stay visible when the window changes its size.
        if (_wasAtEnd && scrollRect.Viewport.Rect.Height != _viewportHeight) ScrollToEnd();
        (_viewportHeight, _wasAtEnd) = (scrollRect.Viewport.Rect.Height, IsAtEnd);
        if (newMessages is { ActiveSelf: true } && IsAtEnd) ShowNewMessages(false);
    }

    /// <summary>Shows the messages again, without those of blocked players.</summary>
    private bool ResetMessages()
    {
        HideMessages();
        if (Chat.CurrentChannel is not { } channel) return false;
        foreach (var message in channel.Messages.Where(static m => !Chat.IsBlocked(m.GamerName)).TakeLast(maxMessages)) CreateMessage(message);
        _messages.Find(static m => m.IsActive)?.NameWriter();
        ScrollToEnd();
        return true;
    }

    private void HideMessages()
    {
        foreach (var message in _messages) message.Owner.ActiveSelf = false;
    }

    private void ResetInput()
    {
        _messageBuffer = "";
        inputField.Text = "";
    }

    private void RefreshButton()
    {
        if (!_isButtonDirty) return;
        _isButtonDirty = Chat.IsMessageCooldown;
        if (sendOverlay != null) sendOverlay.FillAmount = _isButtonDirty ? 1 - Chat.MessageCooldownNormalized : 0;
    }

    private bool OnMessageReceived(ChatChannelMessageReceivedEvent e)
    {
        if (!Chat.IsCurrentChannel(e.channelInfo)) return false;
        bool isAtEnd = IsAtEnd;
        CreateMessage(e.messageInfo);
        if (isAtEnd) ScrollToEnd();
        else ShowNewMessages(true);
        return true;
    }

    /// <summary>
    /// Puts a refused message back into the field, so that the player can correct it, unless they are already writing another one.
    /// </summary>
    private bool OnMessageRefused(ChatMessageRefusedEvent e)
    {
        if (inputField.Text.Length == 0) BuildMessage(e.message);
        return true;
    }

    private void CreateMessage(ChatMessage message)
    {
        try
        {
            var view = _messages.Find(static m => !m.IsActive);
            if (view == null && _messages.Count < maxMessages) _messages.Add(view = messageTemplate.Copy(Content.Owner));
            else if (view == null)
            {
                view = _messages[0];
                _messages.RemoveAt(0);
                _messages.Add(view);
                Remove(view);
            }
            view.Owner.ActiveSelf = true;
            view.SetMessage(message);
            if (warning != null && _messages.Count >= maxMessages) warning.ActiveSelf = false;
        }
        catch (Exception e)
        {
            Log.Exception(e, $"[{nameof(UIChatDisplay)}.{nameof(CreateMessage)}]");
        }
    }

    /// <summary>Removes the oldest message. Those that the player is reading keep their place.</summary>
    private void Remove(UIChatDisplayMessage oldest)
    {
        bool isAtEnd = IsAtEnd;
        float height = Content.Rect.Height;
        oldest.Owner.ActiveSelf = false;
        _messages[0].NameWriter();
        if (!isAtEnd) Content.Offset -= new Vector2(0, height - Content.Rect.Height);
    }

    private void ShowNewMessages(bool isShown)
    {
        if (newMessages != null) newMessages.ActiveSelf = isShown;
    }
}
