using Services;

namespace Stellan.Beta;

/// <summary>A line of the chat, in one of four looks.</summary>
public sealed class UIChatDisplayMessage : Component
{
    private const string WhisperStart = ChatSettings.message_tag_whisper + "\t";

    /// <summary>The look of what a player says to all, and to one.</summary>
    [Authored(Required = true)] public UIChatDisplayMessagePlayer playerMessage, whisperMessage;

    /// <summary>The look of what the chat itself says, and of announcements.</summary>
    [Authored(Required = true)] public UIChatDisplayMessageNormal systemMessage, announceMessage;

    /// <summary>It shows a line; another one needs another view.</summary>
    public bool IsActive { get; private set; }

    public void SetMessage(ChatMessage message)
    {
        var look = message.MessageType == ChatMessageType.System
            ? message.GamerName == ChatSettings.gamer_name_announce ? announceMessage : systemMessage
            : message.Message.StartsWith(WhisperStart, StringComparison.Ordinal) ? whisperMessage : playerMessage;
        foreach (var other in new[] { playerMessage, whisperMessage, systemMessage, announceMessage }) other.Owner.ActiveSelf = other == look;
        look.Refresh(message);
        Owner.SiblingIndex = int.MaxValue;
        IsActive = true;
    }

    protected override void OnDisable() => IsActive = false;
}

/// <summary>One text on a line of its own.</summary>
public class UIChatDisplayMessageNormal : Component
{
    /// <summary>Gets what was written.</summary>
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

/// <summary>An announcement, with the hero that it is about.</summary>
public sealed class UIChatDisplayMessageAnnouncement : UIChatDisplayMessageNormal
{
    /// <summary>Shows the hero; empty when it is about a place.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Gets the sign of where it happened; none when left out.</summary>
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
