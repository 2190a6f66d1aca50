namespace Services;

/// <summary>Authored mail and coupons. A claim is written before the answer leaves, so nothing is given twice.</summary>
internal sealed class EmbeddedPosts(EmbeddedBackend backend) : IBackendPosts
{
    private const string PostClaim = "post";
    private const string CouponClaim = "coupon";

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
        return backend.Data.InTransaction(() =>
        {
            foreach (var mail in mails)
                Claim(PostClaim, mail.Id, me);
            return Reply.Of(new { postItems = mails.Select(mail => mail.Items.Select(item => item.ToReply())) });
        });
    });

    public BackendCall UseCoupon(string code) => backend.PlayerCall(me =>
    {
        // The game tells the three refusals apart by these words.
        var coupon = backend.Content.Coupons.Find(coupon => coupon.Code == code) ?? throw CouponRefusal("틀린 쿠폰 번호입니다.");
        var users = backend.Data.Read("select owner from claims where kind = $0 and name = $1", row => row.GetString(0), CouponClaim, coupon.Id);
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
        var received = backend.Data.Read("select name from claims where kind = $0 and owner = $1", row => row.GetString(0), PostClaim, me);
        return backend.Content.Mails.FindAll(mail => mail.Type == type && mail.IsOpen(created, now) && !received.Contains(mail.Id));
    }

    private void Claim(string kind, string name, string me) =>
        backend.Data.Execute("insert into claims values ($0, $1, $2, $3)", kind, name, me, EmbeddedBackend.TextOf(backend.Clock.Now));

    private static Refusal CouponRefusal(string message) => new("404", "NotFoundException", message);
}
