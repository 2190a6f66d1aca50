using Services;

namespace Stellan.Beta;

/// <summary>A message of the chat, in one of four looks.</summary>
public sealed class UIChatDisplayMessage : Component
{
    private const string WhisperStart = ChatSettings.message_tag_whisper + "\t";

    /// <summary>Looks of messages to everybody, and of whispers to one player.</summary>
    [Authored(Required = true)] public UIChatDisplayMessagePlayer playerMessage, whisperMessage;

    /// <summary>Looks of messages from the chat itself, and of announcements.</summary>
    [Authored(Required = true)] public UIChatDisplayMessageNormal systemMessage, announceMessage;

    private UIChatDisplayMessageNormal? _look;
    private ChatMessage _message = null!;

    /// <summary>Whether the view is in use, so that the next message needs another one.</summary>
    public bool IsActive { get; private set; }

    public void SetMessage(ChatMessage message)
    {
        _message = message;
        _look = message.MessageType == ChatMessageType.System
            ? message.GamerName == ChatSettings.gamer_name_announce ? announceMessage : systemMessage
            : message.Message.StartsWith(WhisperStart, StringComparison.Ordinal) ? whisperMessage : playerMessage;
        foreach (var other in new[] { playerMessage, whisperMessage, systemMessage, announceMessage }) other.Owner.ActiveSelf = other == _look;
        _look.Refresh(message);
        Owner.SiblingIndex = int.MaxValue;
        IsActive = true;
    }

    /// <summary>Names the writer, because the earlier message that did so is gone.</summary>
    public void NameWriter()
    {
        if (_look == null || _message.Metadata.GetValueOrDefault(ChatSettings.metadata_key_is_consecutive) != bool.TrueString) return;
        _message.Metadata[ChatSettings.metadata_key_is_consecutive] = bool.FalseString;
        _look.Refresh(_message);
    }

    protected override void OnDisable() => IsActive = false;
}

/// <summary>Shows a message as a single text on a line of its own.</summary>
public class UIChatDisplayMessageNormal : Component
{
    /// <summary>Shows the message's text.</summary>
    [Authored(Required = true)] public Label messageText;

    protected ChatPlayer playerInfo { get; } = new();

    protected ChatMessage messageInfo { get; private set; } = new();

    public void Refresh(ChatMessage message)
    {
        messageInfo = message;
        (playerInfo.GamerName, playerInfo.Avatar, playerInfo.Language, playerInfo.Metadata) = (message.GamerName, message.Avatar, message.Language, message.Metadata);
        OnRefresh();
    }

    protected virtual void OnRefresh() => messageText.Text = messageInfo.Message;
}

/// <summary>An announcement about a hero or a place.</summary>
public sealed class UIChatDisplayMessageAnnouncement : UIChatDisplayMessageNormal
{
    /// <summary>Shows the hero. Empty if the announcement is about a place.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Shows the icon of the place. None when left out.</summary>
    [Authored] public Image? placeIcon;

    protected override void OnRefresh()
    {
        base.OnRefresh();
        string subject = messageInfo.Metadata.GetValueOrDefault(ChatSettings.metadata_key_subject, "");
        if (CharacterFactory.Instance.Definitions.TryGetValue(subject, out var hero)) contextHolder.SetContext(hero, 0, 0);
        else contextHolder.RemoveContext();
        if (placeIcon != null) placeIcon.Sprite = GameStageFactory.Instance.Definitions.GetValueOrDefault(subject)?.icon;
    }
}
