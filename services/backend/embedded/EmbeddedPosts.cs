namespace Services;

/// <summary>
/// Authored mail and coupons. What was received comes with a receipt, and counts as received for good once the receipt is
/// back in the transaction that stores the things themselves: whenever the program ends, nothing is lost or given twice.
/// </summary>
internal sealed class EmbeddedPosts(EmbeddedBackend backend) : IBackendPosts
{
    private const string PostClaim = "post";
    private const string CouponClaim = "coupon";

    /// <summary>A longer absence counts as this much, so that no mail goes while nobody looks, nor with a clock that jumps.</summary>
    private static readonly TimeSpan LongestAbsence = TimeSpan.FromDays(14);

    private const int SeasonsPaid = 12;

    private static readonly TimeSpan ShortestAbsence = TimeSpan.FromHours(1);

    /// <param name="Kind">Mail or coupon.</param>
    /// <param name="Name">Which one.</param>
    /// <param name="Owner">Who received it.</param>
    private readonly record struct Claim(string Kind, string Name, string Owner)
    {
        public string Receipt => ReceiptOf(Kind, Name);
    }

    /// <summary>All of this run.</summary>
    private readonly List<Claim> _claims = [];

    /// <summary>Part of the transaction that holds what was received.</summary>
    public void StoreClaims(string me, IReadOnlyList<string> receipts)
    {
        foreach (var claim in _claims.Where(claim => claim.Owner == me && receipts.Contains(claim.Receipt)))
            Store(claim);
    }

    public BackendCall GetPosts(PostType type, int amount) => backend.PlayerCall(me =>
    {
        var from = LookAt(me);
        var posts = OpenPosts(me, type).OrderByDescending(mail => mail.SentAt(from)).Take(amount);
        return Reply.Of(new { postList = posts.Select(mail => mail.ToReply(from, backend.Session.State.Nickname, backend.Account.Language, ReceiptOf(PostClaim, mail.Id))) });
    });

    public BackendCall ReceivePost(PostType type, string postInDate) => backend.PlayerCall(me =>
    {
        var mail = OpenPosts(me, type).Find(mail => mail.Id == postInDate) ?? throw Refusal.NotFound("post");
        return Reply.Of(new { postItems = Receive(PostClaim, mail.Id, me, mail.Items) });
    });

    public BackendCall ReceiveAllPosts(PostType type) => backend.PlayerCall(me =>
    {
        var mails = OpenPosts(me, type);
        if (mails.Count == 0)
            throw Refusal.NotFound("post");
        return Reply.Of(new { postItems = mails.ConvertAll(mail => Receive(PostClaim, mail.Id, me, mail.Items)) });
    });

    public BackendCall UseCoupon(string code) => backend.PlayerCall(me =>
    {
        // The game tells the three refusals apart by these words.
        var coupon = backend.Content.Coupons.Find(coupon => coupon.Code.Equals(code, StringComparison.OrdinalIgnoreCase)) ?? throw CouponRefusal("틀린 쿠폰 번호입니다.");
        var users = backend.Data.Read("select owner from claims where kind = $0 and name = $1", row => row.GetString(0), CouponClaim, coupon.Id)
            .Union(_claims.Where(claim => claim.Kind == CouponClaim && claim.Name == coupon.Id).Select(claim => claim.Owner)).ToList();
        if (users.Contains(me))
            throw CouponRefusal("이미 사용하신 쿠폰입니다.");
        if (coupon.Uses > 0 && users.Count >= coupon.Uses)
            throw CouponRefusal("전부 사용된 쿠폰입니다.");
        return Reply.Of(new { uuid = coupon.Id, itemObject = Receive(CouponClaim, coupon.Id, me, coupon.Items) });
    });

    private static string ReceiptOf(string kind, string name) => $"{kind}/{name}";

    private List<Mail> OpenPosts(string me, PostType type)
    {
        var (from, now) = (LookAt(me), backend.Clock.Now);
        var received = backend.Data.Read("select name from claims where kind = $0 and owner = $1", row => row.GetString(0), PostClaim, me)
            .Union(_claims.Where(claim => claim.Kind == PostClaim && claim.Owner == me).Select(claim => claim.Name)).ToList();
        return [.. backend.Content.Mails.Where(mail => mail.Type == type).SelectMany(mail => mail.Ranking.Length > 0 ? PrizesOf(mail, me, now) : [mail])
            .Where(mail => mail.IsOpen(from, now) && !received.Contains(mail.Id))];
    }

    /// <summary>One for each season of the last year in which the player had a place.</summary>
    private IEnumerable<Mail> PrizesOf(Mail mail, string me, DateTimeOffset now)
    {
        var season = new SeasonCalendar(now);
        for (int i = 0; i < SeasonsPaid; i++)
        {
            season = new SeasonCalendar(season.MonthStart.AddMonths(-1));
            if (backend.OwnRankings.FinalPlaceOf(me, mail.Ranking, season) is { } place)
                yield return mail.After(season, place);
        }
    }

    /// <summary>
    /// The day from which the account's mail counts. It begins as the first day and follows the clock: what a clock that was
    /// wrong, or an absence, adds or takes away is no time in which somebody could have opened a letter.
    /// </summary>
    private DateTimeOffset LookAt(string me)
    {
        var now = backend.Clock.Now;
        var (from, seenAt) = backend.Data.Read("select coalesce(mailFrom, inDate), mailSeenAt from accounts where inDate = $0",
            row => (EmbeddedBackend.DateOf(row.GetString(0)), row.IsDBNull(1) ? (DateTimeOffset?)null : EmbeddedBackend.DateOf(row.GetString(1))), me)[0];
        var absence = now - (seenAt ?? (from > now ? from : now));
        if (seenAt != null && absence >= TimeSpan.Zero && absence < ShortestAbsence)
            return from;
        from += absence - TimeSpan.FromTicks(Math.Clamp(absence.Ticks, 0, LongestAbsence.Ticks));
        backend.Data.Execute("update accounts set mailFrom = $0, mailSeenAt = $1 where inDate = $2", EmbeddedBackend.TextOf(from), EmbeddedBackend.TextOf(now), me);
        return from;
    }

    private List<object> Receive(string kind, string name, string me, List<Attachment> items)
    {
        var claim = new Claim(kind, name, me);
        _claims.Add(claim);
        // Nothing can get lost, and no receipt comes back.
        if (items.Count == 0)
            Store(claim);
        return items.ConvertAll(item => item.ToReply(claim.Receipt));
    }

    private void Store(Claim claim) =>
        backend.Data.Execute("insert or ignore into claims values ($0, $1, $2, $3)", claim.Kind, claim.Name, claim.Owner, EmbeddedBackend.TextOf(backend.Clock.Now));

    private static Refusal CouponRefusal(string message) => new("404", "NotFoundException", message);
}
