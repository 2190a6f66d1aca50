using Services;

// What the chat's callbacks become on the bus.
public readonly record struct ChatChannelJoinedEvent(ChatChannel channelInfo);
public readonly record struct ChatChannelLeftEvent(ChatChannel channelInfo);
public readonly record struct ChatChannelPlayerJoinedEvent(ChatChannel channelInfo, ChatPlayer playerInfo);
public readonly record struct ChatChannelPlayerLeftEvent(ChatChannel channelInfo, ChatPlayer playerInfo);
public readonly record struct ChatChannelPlayerInfoUpdatedEvent(ChatChannel channelInfo, ChatPlayer playerInfo);
public readonly record struct ChatChannelMessageReceivedEvent(ChatChannel channelInfo, ChatMessage messageInfo);
public readonly record struct ChatChannelMessageHiddenEvent(ChatChannel channelInfo, ChatMessage messageInfo);
public readonly record struct ChatChannelMessageDeletedEvent(ChatChannel channelInfo, ChatMessage messageInfo);

/// <summary>Null when no channel is chosen any more.</summary>
public readonly record struct ChatChannelSelectedEvent(ChatChannel? channelInfo);

public readonly record struct ChatMessagesTranslatedEvent(List<ChatMessage> messages);
public readonly record struct ChatPlayerNicknameChangedEvent(ChatPlayer playerInfo, string oldNickname, string newNickname);

/// <summary>The chat didn't take what the player wrote.</summary>
public readonly record struct ChatMessageRefusedEvent(string message);

// Also after a failure: whoever shows the list reads it again.
public readonly record struct ChatPlayerBlockAddedEvent;
public readonly record struct ChatPlayerBlockRemovedEvent;
