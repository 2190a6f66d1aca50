namespace Services;

/// <summary>
/// Chooses what the other players write about: a random topic among those that fit the time and that the player hasn't seen for the longest
/// time. The topics that the player has seen are stored with the account.
/// </summary>
internal sealed class ChatTopics
{
    private const string Claim = "chatTalk";

    /// <summary>Divides the number of topics: one is drawn from the quarter that the player hasn't seen for the longest time.</summary>
    private const int Share = 4;

    /// <summary>Time in which a topic isn't repeated, not even as an answer.</summary>
    private static readonly TimeSpan Fresh = TimeSpan.FromMinutes(10);

    private readonly EmbeddedBackend _backend;
    private readonly Predicate<ChatTalk> _isWanted;
    private readonly Random _chance;
    private readonly Dictionary<string, DateTimeOffset> _heard = [];

    public ChatTopics(EmbeddedBackend backend, Predicate<ChatTalk> isWanted)
    {
        (_backend, _isWanted) = (backend, isWanted);
        // The backend's random numbers determine draws, which must not depend on the chat.
        _chance = new Random(backend.Clock.Now.GetHashCode());
        backend.PlayerCall(me =>
        {
            foreach (var (id, time) in backend.Data.Read("select name, claimedAt from claims where kind = $0 and owner = $1", row => (row.GetString(0), row.GetString(1)), Claim, me))
                _heard[id] = EmbeddedBackend.DateOf(time);
            return Reply.Done;
        }).SendNow();
    }

    private IEnumerable<ChatTalk> Wanted => _backend.Content.ChatTalks.Where(talk => _isWanted(talk));

    /// <summary>Returns the topics that began after the given time, oldest first.</summary>
    public IEnumerable<(ChatTalk Talk, DateTimeOffset Began)> HeardSince(DateTimeOffset date) =>
        from talk in Wanted
        let began = _heard.GetValueOrDefault(talk.Id)
        where began > date && began <= _backend.Clock.Now
        orderby began
        select (talk, began);

    /// <summary>Returns the next topic; null if there is none without blocked players.</summary>
    /// <param name="date">Time at which the topic begins.</param>
    public ChatTalk? Next(DateTimeOffset date) => Pick(Fitting(Wanted, date), date);

    /// <summary>Returns a topic that answers the player; null if there is none or it was used a moment ago.</summary>
    /// <param name="text">What the player has written.</param>
    public ChatTalk? AnswerTo(string text)
    {
        var now = _backend.Clock.Now;
        var fresh = Wanted.Where(talk => _heard.GetValueOrDefault(talk.Id) is var time && (time > now || time < now - Fresh)).ToList();
        // The words are tried from last to first, because a text starts with a greeting and ends with what matters.
        foreach (string word in ChatAnswers.WordsOf(text).AsEnumerable().Reverse())
            if (fresh.FindAll(talk => talk.IsAnswerTo(word)) is { Count: > 0 } answers)
                return Pick(answers, now);
        var others = Fitting(fresh, now);
        return ChatAnswers.Find(text, others.ConvertAll(talk => talk.Lines[0].In(_backend.Account.Language))) is { } found ? Pick([others[found]], now) : null;
    }

    private static List<ChatTalk> Fitting(IEnumerable<ChatTalk> talks, DateTimeOffset date) =>
        [.. talks.Where(talk => !talk.IsAnswer && ChatMoment.Fits(talk.When, date.ToLocalTime()))];

    private ChatTalk? Pick(List<ChatTalk> talks, DateTimeOffset date)
    {
        if (talks.Count == 0)
            return null;
        var longAgo = talks.OrderBy(talk => _heard.GetValueOrDefault(talk.Id)).ThenBy(_ => _chance.Next()).Take((talks.Count + Share - 1) / Share).ToList();
        var picked = longAgo[_chance.Next(longAgo.Count)];
        _heard[picked.Id] = date;
        _backend.PlayerCall(me =>
        {
            _backend.Data.Execute("insert or replace into claims values ($0, $1, $2, $3)", Claim, picked.Id, me, EmbeddedBackend.TextOf(date));
            return Reply.Done;
        }).Send();
        return picked;
    }
}
