namespace Services;

/// <summary>
/// Authored mail and coupons. What was received comes with a receipt, and counts as received for good once the receipt is
/// back in the transaction that stores the things themselves: whenever the program ends, nothing is lost or given twice.
/// </summary>
internal sealed class EmbeddedPosts(EmbeddedBackend backend) : IBackendPosts
{
    private const string PostClaim = "post";
    private const string CouponClaim = "coupon";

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
        var created = EmbeddedBackend.DateOf(me);
        var posts = OpenPosts(me, type).OrderByDescending(mail => mail.AfterDays).Take(amount);
        return Reply.Of(new { postList = posts.Select(mail => mail.ToReply(created, backend.Session.State.Nickname, backend.Account.Language, ReceiptOf(PostClaim, mail.Id))) });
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
        var coupon = backend.Content.Coupons.Find(coupon => coupon.Code == code) ?? throw CouponRefusal("틀린 쿠폰 번호입니다.");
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
        var (created, now) = (EmbeddedBackend.DateOf(me), backend.Clock.Now);
        var received = backend.Data.Read("select name from claims where kind = $0 and owner = $1", row => row.GetString(0), PostClaim, me)
            .Union(_claims.Where(claim => claim.Kind == PostClaim && claim.Owner == me).Select(claim => claim.Name)).ToList();
        return backend.Content.Mails.FindAll(mail => mail.Type == type && mail.IsOpen(created, now) && !received.Contains(mail.Id));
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
