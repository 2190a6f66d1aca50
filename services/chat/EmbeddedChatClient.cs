using System.Globalization;

namespace Services;

/// <summary>A chat with one channel, in which the authored players write from time to time.</summary>
internal sealed class EmbeddedChatClient : IChatClient
{
    private const string Group = "global";
    private const string Name = "lobby";
    private const ulong Number = 1;
    private const string WhisperCommand = "/w ";
    private const int LongestMessage = 1000;
    private const int LinesAtStart = 8;
    private const double SecondsBetweenLines = 40;
    private const double SecondsToAnswer = 5;
    private const double SecondsBetweenTries = 10;

    private readonly EmbeddedBackend _backend;
    private readonly IChatListener _listener;
    private readonly ChatPlayer _me;
    private readonly ChatBlocks _blocks;
    private readonly ChatTopics _topics;
    private readonly Dictionary<string, ChatPlayer> _players;
    private readonly HashSet<ulong> _myMessages = [];
    private readonly Queue<Action> _callbacks = new();

    /// <summary>Remaining lines of the current topic.</summary>
    private readonly List<ChatLine> _lines = [];

    private double _secondsToLine = SecondsBetweenLines;
    private double _secondsToConnect;
    private bool _isConnected;
    private ulong _lastIndex;

    public EmbeddedChatClient(EmbeddedBackend backend, IChatListener listener, ChatPlayer me)
    {
        (_backend, _listener, _me) = (backend, listener, me);
        _blocks = new ChatBlocks(backend);
        _players = ChatSpeakers.Of(backend.Content, me.Language);
        _players[me.GamerName] = me;
        _topics = new ChatTopics(backend, talk => !talk.Lines.Exists(line => _blocks.Contains(line.Player.Nickname)));
    }

    public IReadOnlyList<ChatBlockedPlayer> BlockedPlayers => _blocks.Players;
    public IReadOnlyDictionary<string, string> ReportReasons => _backend.Content.ReportReasons;

    public void Update(double realSeconds)
    {
        if (_isConnected)
            Talk(realSeconds);
        else if ((_secondsToConnect -= realSeconds) <= 0)
            Connect();
        // Requests that a callback makes are answered in the next update. A callback may also dispose the client.
        for (int left = _callbacks.Count; left > 0 && _callbacks.TryDequeue(out var callback); left--)
            callback();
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
            var message = MessageOf(_me, text, _backend.Clock.Now);
            _myMessages.Add(message.Index);
            Deliver(message);
            TakeUp(text);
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

    /// <summary>Joins the channel. A failure is reported, and the client tries again after some seconds.</summary>
    private void Connect()
    {
        _secondsToConnect = SecondsBetweenTries;
        if (Fails(nameof(IChat.Connect)))
            return;
        _isConnected = true;
        var channel = new ChatChannel { ChannelGroup = Group, ChannelName = Name, ChannelNumber = Number, Players = new(_players) };
        channel.Messages.AddRange(Before(_backend.Clock.Now));
        _callbacks.Enqueue(() => _listener.OnJoinChannel(channel));
    }

    private void Talk(double realSeconds)
    {
        _secondsToLine -= realSeconds;
        if (_secondsToLine > 0)
            return;
        _secondsToLine = SecondsBetweenLines;
        if (NextLine(_backend.Clock.Now) is { } line)
            Deliver(line);
    }

    private void Deliver(ChatMessage message) => _callbacks.Enqueue(() => _listener.OnChatMessage(message));

    /// <summary>
    /// Ends the current topic, because its next line would look like an answer to the player. Continues with a topic that does answer, if
    /// there is one.
    /// </summary>
    private void TakeUp(string text)
    {
        var answer = _topics.AnswerTo(text);
        _lines.Clear();
        _lines.AddRange(answer?.Lines ?? []);
        _secondsToLine = answer == null ? SecondsBetweenLines : SecondsToAnswer;
    }

    private void SendWhisper(string command)
    {
        // Names can contain spaces, and one name can be the beginning of another.
        string? name = _players.Keys.Where(player => command.StartsWith(player + " ", StringComparison.Ordinal)).MaxBy(player => player.Length);
        if (name == null)
        {
            Answer(ChatError.WhisperOffline);
            return;
        }
        var message = MessageOf(_me, command[(name.Length + 1)..], _backend.Clock.Now);
        // The sender sees the whisper, too.
        _callbacks.Enqueue(() => _listener.OnWhisperMessage(new ChatWhisper
        {
            Index = message.Index, SenderGamerName = _me.GamerName, SenderAvatar = _me.Avatar, SenderLanguage = _me.Language,
            SenderMetadata = new(_me.Metadata), ReceiverGamerName = name, Message = message.Message, Time = message.Time,
        }));
    }

    /// <summary>
    /// Returns the messages from before the player joined: the ones that the player has already seen if the last visit was a moment ago,
    /// otherwise new ones.
    /// </summary>
    private IEnumerable<ChatMessage> Before(DateTimeOffset now)
    {
        var start = now.AddSeconds(-LinesAtStart * SecondsBetweenLines);
        var heard = _topics.HeardSince(start).ToList();
        for (int i = 0; i < heard.Count; i++)
        {
            var (talk, began) = heard[i];
            // The player ends a topic by writing, so the next one may have begun before all lines were said.
            bool isLast = i == heard.Count - 1;
            double lines = ((isLast ? now : heard[i + 1].Began) - began).TotalSeconds / SecondsBetweenLines;
            int said = Math.Min(talk.Lines.Count, isLast ? 1 + (int)lines : (int)Math.Ceiling(lines));
            for (int line = 0; line < said; line++)
                yield return MessageOf(talk.Lines[line], began.AddSeconds(line * SecondsBetweenLines));
            if (isLast)
                _lines.AddRange(talk.Lines[said..]);
        }
        for (var time = start; heard.Count == 0 && time < now && NextLine(time) is { } line; time = time.AddSeconds(SecondsBetweenLines))
            yield return line;
    }

    private ChatMessage? NextLine(DateTimeOffset date)
    {
        _lines.RemoveAll(line => _blocks.Contains(line.Player.Nickname));
        if (_lines.Count == 0 && _topics.Next(date) is { } talk)
            _lines.AddRange(talk.Lines);
        if (_lines.Count == 0)
            return null;
        var line = _lines[0];
        _lines.RemoveAt(0);
        return MessageOf(line, date);
    }

    private ChatMessage MessageOf(ChatLine line, DateTimeOffset date)
    {
        var speaker = _players[line.Player.Nickname];
        ChatSpeakers.Rank(speaker, _me, _backend.Content);
        string text = new SeasonCalendar(date).Fill(line.In(_backend.Account.Language));
        return MessageOf(speaker, text, date);
    }

    private ChatMessage MessageOf(ChatPlayer player, string text, DateTimeOffset date) => new()
    {
        ChannelGroup = Group, ChannelName = Name, ChannelNumber = Number, Index = ++_lastIndex,
        GamerName = player.GamerName, Avatar = player.Avatar, Language = player.Language, Metadata = new(player.Metadata),
        Message = text, Time = date.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
    };

    private void AnnounceMe()
    {
        var me = new ChatPlayer { GamerName = _me.GamerName, Avatar = _me.Avatar, Language = _me.Language, Metadata = new(_me.Metadata) };
        _callbacks.Enqueue(() => _listener.OnUpdatePlayerInfo(Group, Name, Number, me));
    }

    /// <summary>
    /// Answers with the fault that was set for the operation and returns whether there was one. The fault's error code must be the name of
    /// a <see cref="ChatError"/>.
    /// </summary>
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
