namespace Services;

/// <summary>
/// Authored mail and coupons. Attachments come with a receipt. They count as received for good when the receipt is part of the transaction
/// that stores what they gave. Whenever the program ends, nothing is lost or given twice.
/// </summary>
internal sealed class EmbeddedPosts(EmbeddedBackend backend) : IBackendPosts
{
    private const string PostClaim = "post";
    private const string CouponClaim = "coupon";

    /// <summary>
    /// Longest absence that counts as passed time. With this limit, mail doesn't expire during a long absence or when the clock jumps.
    /// </summary>
    private static readonly TimeSpan LongestAbsence = TimeSpan.FromDays(14);

    private const int SeasonsPaid = 12;

    private static readonly TimeSpan ShortestAbsence = TimeSpan.FromHours(1);

    /// <param name="Kind">Whether the claim is for a mail or a coupon.</param>
    /// <param name="Name">Id of the mail or coupon.</param>
    /// <param name="Owner">Account that has received it.</param>
    private readonly record struct Claim(string Kind, string Name, string Owner)
    {
        public string Receipt => ReceiptOf(Kind, Name);
    }

    /// <summary>All claims since the program started.</summary>
    private readonly List<Claim> _claims = [];

    /// <summary>Stores the claims with these receipts. Runs in the transaction that stores what was received.</summary>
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
        // The game distinguishes the three refusals by these texts.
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

    /// <summary>Returns a mail for each season of the last year in which the player had a place.</summary>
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
    /// Returns the time from which the account's mail counts. It starts as the account's creation. Jumps of the clock and the excess of
    /// long absences then move it, because the player couldn't have opened any mail in that time.
    /// </summary>
    private DateTimeOffset LookAt(string me)
    {
        var now = backend.Clock.Now;
        var (saved, seenAt) = backend.Data.Read("select coalesce(mailFrom, inDate), mailSeenAt from accounts where inDate = $0",
            row => (EmbeddedBackend.ClockTimeOf(row.GetString(0)), row.IsDBNull(1) ? null : EmbeddedBackend.ClockTimeOf(row.GetString(1))), me)[0];
        // With a damaged time, no mail would ever arrive again.
        if (saved == null || seenAt < saved)
            (saved, seenAt) = (EmbeddedBackend.DateOf(me), null);
        var from = saved.Value;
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
        // Without attachments, nothing can get lost and no receipt will come back.
        if (items.Count == 0)
            Store(claim);
        return items.ConvertAll(item => item.ToReply(claim.Receipt));
    }

    private void Store(Claim claim) =>
        backend.Data.Execute("insert or ignore into claims values ($0, $1, $2, $3)", claim.Kind, claim.Name, claim.Owner, EmbeddedBackend.TextOf(backend.Clock.Now));

    private static Refusal CouponRefusal(string message) => new("404", "NotFoundException", message);
}
