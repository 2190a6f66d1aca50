namespace Services;

/// <summary>
/// Authored mail and coupons. A claim is stored together with the player's next rows: a program that ends before the
/// game has saved what it got finds it again, and nothing is given twice.
/// </summary>
internal sealed class EmbeddedPosts(EmbeddedBackend backend) : IBackendPosts
{
    private const string PostClaim = "post";
    private const string CouponClaim = "coupon";

    /// <summary>All of this run.</summary>
    private readonly List<(string Kind, string Name, string Owner, string At)> _claims = [];

    /// <summary>Part of every transaction that writes the player's rows. One that is undone leaves the claims to the next.</summary>
    public void StoreClaims(string me)
    {
        foreach (var (kind, name, owner, at) in _claims)
            if (owner == me)
                backend.Data.Execute("insert or ignore into claims values ($0, $1, $2, $3)", kind, name, owner, at);
    }

    public BackendCall GetPosts(PostType type, int amount) => backend.PlayerCall(me =>
    {
        var created = EmbeddedBackend.DateOf(me);
        var posts = OpenPosts(me, type).OrderByDescending(mail => mail.AfterDays).Take(amount);
        return Reply.Of(new { postList = posts.Select(mail => mail.ToReply(created, backend.Session.State.Nickname, backend.Account.Language)) });
    });

    public BackendCall ReceivePost(PostType type, string postInDate) => backend.PlayerCall(me =>
    {
        var mail = OpenPosts(me, type).Find(mail => mail.Id == postInDate) ?? throw Refusal.NotFound("post");
        Claim(PostClaim, mail.Id, me);
        return Reply.Of(new { postItems = mail.Items.Select(item => item.ToReply()) });
    });

    public BackendCall ReceiveAllPosts(PostType type) => backend.PlayerCall(me =>
    {
        var mails = OpenPosts(me, type);
        if (mails.Count == 0)
            throw Refusal.NotFound("post");
        foreach (var mail in mails)
            Claim(PostClaim, mail.Id, me);
        return Reply.Of(new { postItems = mails.Select(mail => mail.Items.Select(item => item.ToReply())) });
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
        Claim(CouponClaim, coupon.Id, me);
        return Reply.Of(new { uuid = coupon.Id, itemObject = coupon.Items.Select(item => item.ToReply()) });
    });

    private List<Mail> OpenPosts(string me, PostType type)
    {
        var (created, now) = (EmbeddedBackend.DateOf(me), backend.Clock.Now);
        var received = backend.Data.Read("select name from claims where kind = $0 and owner = $1", row => row.GetString(0), PostClaim, me)
            .Union(_claims.Where(claim => claim.Kind == PostClaim && claim.Owner == me).Select(claim => claim.Name)).ToList();
        return backend.Content.Mails.FindAll(mail => mail.Type == type && mail.IsOpen(created, now) && !received.Contains(mail.Id));
    }

    private void Claim(string kind, string name, string me) => _claims.Add((kind, name, me, EmbeddedBackend.TextOf(backend.Clock.Now)));

    private static Refusal CouponRefusal(string message) => new("404", "NotFoundException", message);
}
