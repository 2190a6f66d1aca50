using System.Globalization;

namespace Services;

/// <summary>One channel, in which the authored players say their lines from time to time.</summary>
internal sealed class EmbeddedChatClient : IChatClient
{
    private const string Group = "global";
    private const string Name = "lobby";
    private const ulong Number = 1;
    private const string WhisperCommand = "/w ";
    private const int LongestMessage = 1000;
    private const int LinesAtStart = 8;
    private const double SecondsBetweenLines = 40;

    private readonly EmbeddedBackend _backend;
    private readonly IChatListener _listener;
    private readonly ChatPlayer _me;
    private readonly ChatBlocks _blocks;
    private readonly Dictionary<string, ChatPlayer> _players;
    private readonly HashSet<ulong> _myMessages = [];
    private readonly Queue<Action> _callbacks = new();
    private double _secondsToLine = SecondsBetweenLines;
    private int _nextLine;
    private ulong _lastIndex;

    public EmbeddedChatClient(EmbeddedBackend backend, IChatListener listener, ChatPlayer me)
    {
        (_backend, _listener, _me) = (backend, listener, me);
        _blocks = new ChatBlocks(backend);
        _players = ChatSpeakers.Of(backend.Content);
        _players[me.GamerName] = me;

        var channel = new ChatChannel { ChannelGroup = Group, ChannelName = Name, ChannelNumber = Number, Players = new(_players) };
        for (int i = 0; i < LinesAtStart && NextLine() is { } line; i++)
            channel.Messages.Add(line);
        _callbacks.Enqueue(() => _listener.OnJoinChannel(channel));
    }

    public IReadOnlyList<ChatBlockedPlayer> BlockedPlayers => _blocks.Players;
    public IReadOnlyDictionary<string, string> ReportReasons => _backend.Content.ReportReasons;

    public void Update(double realSeconds)
    {
        _secondsToLine -= realSeconds;
        if (_secondsToLine <= 0)
        {
            _secondsToLine = SecondsBetweenLines;
            if (NextLine() is { } line)
                _callbacks.Enqueue(() => _listener.OnChatMessage(line));
        }
        // What a callback asks is answered in the next update.
        for (int left = _callbacks.Count; left > 0; left--)
            _callbacks.Dequeue()();
    }

    public void SendMessage(string channelGroup, string channelName, ulong channelNumber, string text)
    {
        if (Fails(nameof(SendMessage)))
            return;
        if (text.Length > LongestMessage)
            Answer(ChatError.MessageTooLong);
        else if (text.StartsWith(WhisperCommand, StringComparison.Ordinal))
            SendWhisper(text[WhisperCommand.Length..]);
        else
        {
            var message = MessageOf(_me, text);
            _myMessages.Add(message.Index);
            _callbacks.Enqueue(() => _listener.OnChatMessage(message));
        }
    }

    public void Report(ulong index, string tag, string keyword, string reason)
    {
        if (Fails(nameof(Report)))
            return;
        if (_myMessages.Contains(index))
            Answer(ChatError.NotMyReport);
        else
            Answer(ChatSuccess.Report);
    }

    public void AddBlock(string gamerName)
    {
        if (Fails(nameof(AddBlock)))
            return;
        if (_blocks.Add(gamerName))
            Answer(ChatSuccess.AddBlock);
        else
            Answer(ChatError.AlreadyBlocked);
    }

    public void RemoveBlock(string gamerName)
    {
        if (Fails(nameof(RemoveBlock)))
            return;
        if (_blocks.Remove(gamerName))
            Answer(ChatSuccess.RemoveBlock);
        else
            Answer(ChatError.RemoveBlockFailed);
    }

    public void UpdateNickname(string gamerName)
    {
        string oldName = _me.GamerName;
        _players.Remove(oldName);
        _me.GamerName = gamerName;
        _players[gamerName] = _me;
        _callbacks.Enqueue(() => _listener.OnChangeGamerName(oldName, gamerName));
    }

    public void UpdateAvatar(string avatar)
    {
        _me.Avatar = avatar;
        AnnounceMe();
    }

    public void UpdateMetadata(IReadOnlyDictionary<string, string> metadata)
    {
        _me.Metadata = new(metadata);
        AnnounceMe();
    }

    public void Dispose() => _callbacks.Clear();

    private void SendWhisper(string command)
    {
        string[] parts = command.Split(' ', 2);
        if (parts.Length < 2 || !_players.ContainsKey(parts[0]))
        {
            Answer(ChatError.WhisperOffline);
            return;
        }
        var message = MessageOf(_me, parts[1]);
        // The sender sees the whisper too.
        _callbacks.Enqueue(() => _listener.OnWhisperMessage(new ChatWhisper
        {
            Index = message.Index, SenderGamerName = _me.GamerName, SenderAvatar = _me.Avatar, SenderLanguage = _me.Language,
            SenderMetadata = new(_me.Metadata), Message = message.Message, Time = message.Time,
        }));
    }

    private ChatMessage? NextLine()
    {
        var lines = _backend.Content.ChatLines.FindAll(line => !_blocks.Contains(line.Player.Nickname));
        if (lines.Count == 0)
            return null;
        var line = lines[_nextLine++ % lines.Count];
        return MessageOf(_players[line.Player.Nickname], line.Text);
    }

    private ChatMessage MessageOf(ChatPlayer player, string text) => new()
    {
        ChannelGroup = Group, ChannelName = Name, ChannelNumber = Number, Index = ++_lastIndex,
        GamerName = player.GamerName, Avatar = player.Avatar, Language = player.Language, Metadata = new(player.Metadata),
        Message = text, Time = _backend.Clock.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
    };

    private void AnnounceMe()
    {
        var me = new ChatPlayer { GamerName = _me.GamerName, Avatar = _me.Avatar, Language = _me.Language, Metadata = new(_me.Metadata) };
        _callbacks.Enqueue(() => _listener.OnUpdatePlayerInfo(Group, Name, Number, me));
    }

    /// <summary>Answers with the fault set for the operation, whose error code names a <see cref="ChatError"/>.</summary>
    private bool Fails(string operation)
    {
        if (_backend.Faults.TakeAnswer(operation) is not { } failure)
            return false;
        Answer(Enum.Parse<ChatError>(failure.ErrorCode));
        return true;
    }

    private void Answer(ChatSuccess success) => _callbacks.Enqueue(() => _listener.OnSuccess(success, null));
    private void Answer(ChatError error) => _callbacks.Enqueue(() => _listener.OnError(error, null));
}
