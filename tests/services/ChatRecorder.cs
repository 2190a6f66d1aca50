/*
 * Records what a chat tells its listener, as lines of text in the order of their arrival, so that
 * tests can compare whole conversations. Events without a line here are ignored.
 */
namespace Services.Tests;

internal sealed class ChatRecorder : IChatListener
{
    public ChatChannel? Channel { get; private set; }
    public List<string> Heard { get; } = [];
    /// <summary>
    /// Runs inside OnError after the error was added to Heard, so a test can call the chat again
    /// from within its own callback and already finds the error recorded.
    /// </summary>
    public Action? AfterError { get; init; }

    public void OnJoinChannel(ChatChannel channelInfo) => Channel = channelInfo;
    public void OnChatMessage(ChatMessage messageInfo) => Heard.Add($"{messageInfo.Metadata["UUID"]}: {messageInfo.Message}");
    public void OnWhisperMessage(ChatWhisper whisperInfo) => Heard.Add($"whisper: {whisperInfo.Message}");
    public void OnSuccess(ChatSuccess success, object? param) => Heard.Add(success.ToString());

    public void OnError(ChatError error, object? param)
    {
        Heard.Add(error.ToString());
        AfterError?.Invoke();
    }

    /// <summary>
    /// Leaving doesn't clear Channel: it stays the channel that was joined last.
    /// </summary>
    public void OnLeaveChannel(ChatChannel channelInfo) { }
    public void OnJoinChannelPlayer(string channelGroup, string channelName, ulong channelNumber, ChatPlayer player) { }
    public void OnLeaveChannelPlayer(string channelGroup, string channelName, ulong channelNumber, ChatPlayer player) { }
    public void OnUpdatePlayerInfo(string channelGroup, string channelName, ulong channelNumber, ChatPlayer player) { }
    public void OnChangeGamerName(string oldGamerName, string newGamerName) { }
    public void OnTranslateMessage(List<ChatMessage> messages) { }
    public void OnHideMessage(ChatMessage messageInfo) { }
    public void OnDeleteMessage(ChatMessage messageInfo) { }
}
