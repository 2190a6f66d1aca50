namespace Services;

/// <summary>
/// Chooses what the others talk about: what fits the moment, among that what the player hasn't heard for longest, and never in the
/// same order. What he has heard is kept with the account.
/// </summary>
internal sealed class ChatTopics
{
    private const string Claim = "chatTalk";

    /// <summary>The choice is among one of so many.</summary>
    private const int Share = 4;

    /// <summary>Nobody says the same again so soon, whatever he is asked.</summary>
    private static readonly TimeSpan Fresh = TimeSpan.FromMinutes(10);

    private readonly EmbeddedBackend _backend;
    private readonly Predicate<ChatTalk> _isWanted;
    private readonly Random _chance;
    private readonly Dictionary<string, DateTimeOffset> _heard = [];

    public ChatTopics(EmbeddedBackend backend, Predicate<ChatTalk> isWanted)
    {
        (_backend, _isWanted) = (backend, isWanted);
        // The backend's own chance decides draws, which the chat must not change.
        _chance = new Random(backend.Clock.Now.GetHashCode());
        backend.PlayerCall(me =>
        {
            foreach (var (id, time) in backend.Data.Read("select name, claimedAt from claims where kind = $0 and owner = $1", row => (row.GetString(0), row.GetString(1)), Claim, me))
                _heard[id] = EmbeddedBackend.DateOf(time);
            return Reply.Done;
        }).SendNow();
    }

    private IEnumerable<ChatTalk> Wanted => _backend.Content.ChatTalks.Where(talk => _isWanted(talk));

    /// <summary>What began since then, the oldest first.</summary>
    public IEnumerable<(ChatTalk Talk, DateTimeOffset Began)> HeardSince(DateTimeOffset date) =>
        from talk in Wanted
        let began = _heard.GetValueOrDefault(talk.Id)
        where began > date && began <= _backend.Clock.Now
        orderby began
        select (talk, began);

    /// <summary>Null when those whom the player wants to hear have nothing to say.</summary>
    /// <param name="date">When it is said.</param>
    public ChatTalk? Next(DateTimeOffset date) => Pick(Fitting(Wanted, date), date);

    /// <summary>Null when nobody has anything to say to that, or has just said it.</summary>
    /// <param name="text">What the player has said.</param>
    public ChatTalk? AnswerTo(string text)
    {
        var now = _backend.Clock.Now;
        var fresh = Wanted.Where(talk => _heard.GetValueOrDefault(talk.Id) is var time && (time > now || time < now - Fresh)).ToList();
        // A greeting comes first, and what matters after it.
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
