/*
 * Carries chat data from the client to the game's listener. A ChatChannel arrives on joining, with
 * the players and the earlier messages. Later messages and whispers arrive one by one, each with
 * its own copy of the sender's data, so a new avatar or rank doesn't alter what was already said.
 */
namespace Services;

public enum ChatMessageType { Normal, System }

/// <summary>A channel as the chat describes it. The game has its own copy, which it can change.</summary>
public sealed class ChatChannel
{
    public string ChannelGroup { get; set; } = "";
    public string ChannelName { get; set; } = "";
    public ulong ChannelNumber { get; set; }
    /// <summary>
    /// Keyed by GamerName. The client copies the dictionary, but not the ChatPlayer objects in it.
    /// </summary>
    public Dictionary<string, ChatPlayer> Players { get; set; } = [];
    public List<ChatMessage> Messages { get; set; } = [];
}

public sealed class ChatPlayer
{
    public string GamerName { get; set; } = "";

    /// <summary>Name of the portrait's icon.</summary>
    public string Avatar { get; set; } = "";

    public string Language { get; set; } = "";
    public Dictionary<string, string> Metadata { get; set; } = [];
}

public sealed class ChatMessage
{
    public string ChannelGroup { get; set; } = "";
    public string ChannelName { get; set; } = "";
    public ulong ChannelNumber { get; set; }
    /// <summary>
    /// Counts up from 1 for each client. Report compares it with the indexes of the player's own
    /// messages.
    /// </summary>
    public ulong Index { get; set; }
    public string Tag { get; set; } = "";
    public string GamerName { get; set; } = "";
    public string Avatar { get; set; } = "";
    public string Language { get; set; } = "";
    public Dictionary<string, string> Metadata { get; set; } = [];
    public ChatMessageType MessageType { get; set; }
    public string Message { get; set; } = "";

    /// <summary>UTC time in the format "yyyy-MM-dd HH:mm:ss".</summary>
    public string Time { get; set; } = "";
}

public sealed class ChatWhisper
{
    /// <summary>
    /// Comes from the same counter as the index of a ChatMessage, so a whisper leaves a gap between
    /// messages.
    /// </summary>
    public ulong Index { get; set; }
    public string Tag { get; set; } = "";
    public string SenderGamerName { get; set; } = "";
    public string SenderAvatar { get; set; } = "";
    public string SenderLanguage { get; set; } = "";
    public Dictionary<string, string> SenderMetadata { get; set; } = [];
    public string ReceiverGamerName { get; set; } = "";
    public string Message { get; set; } = "";
    public string Time { get; set; } = "";
}

/// <summary>
/// BlockTime has the same format as the time of a ChatMessage.
/// </summary>
public sealed record ChatBlockedPlayer(string GamerName, string BlockTime);
