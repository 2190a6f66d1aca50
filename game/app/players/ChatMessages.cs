using Services;

// Messages that pass the chat's callbacks on to the rest of the game.
public readonly record struct ChatChannelJoinedEvent(ChatChannel channelInfo);
public readonly record struct ChatChannelLeftEvent(ChatChannel channelInfo);
public readonly record struct ChatChannelPlayerJoinedEvent(ChatChannel channelInfo, ChatPlayer playerInfo);
public readonly record struct ChatChannelPlayerLeftEvent(ChatChannel channelInfo, ChatPlayer playerInfo);
public readonly record struct ChatChannelPlayerInfoUpdatedEvent(ChatChannel channelInfo, ChatPlayer playerInfo);
public readonly record struct ChatChannelMessageReceivedEvent(ChatChannel channelInfo, ChatMessage messageInfo);
public readonly record struct ChatChannelMessageHiddenEvent(ChatChannel channelInfo, ChatMessage messageInfo);
public readonly record struct ChatChannelMessageDeletedEvent(ChatChannel channelInfo, ChatMessage messageInfo);

/// <summary>Sent when another channel is selected; null if there is none.</summary>
public readonly record struct ChatChannelSelectedEvent(ChatChannel? channelInfo);

public readonly record struct ChatMessagesTranslatedEvent(List<ChatMessage> messages);
public readonly record struct ChatPlayerNicknameChangedEvent(ChatPlayer playerInfo, string oldNickname, string newNickname);

/// <summary>Sent when the chat has rejected the player's message.</summary>
public readonly record struct ChatMessageRefusedEvent(string message);

// Also sent after a failure, so that lists of blocked players are updated.
public readonly record struct ChatPlayerBlockAddedEvent;
public readonly record struct ChatPlayerBlockRemovedEvent;
