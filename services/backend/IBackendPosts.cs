namespace Services;

/// <summary>Where a mail comes from.</summary>
public enum PostType { Admin = 0, User = 1, Rank = 2, Coupon = 3 }

/// <summary>
/// Mail with attachments, and coupons. Each attachment has a "receipt": who sends it back with <see cref="RowWrite.Receive"/>
/// never gets the same again. A game that ends before that finds mail and coupon as they were.
/// </summary>
public interface IBackendPosts
{
    /// <summary>"postList": mails of one kind not yet received, newest first.</summary>
    BackendCall GetPosts(PostType type, int amount);

    BackendCall ReceivePost(PostType type, string postInDate);

    /// <summary>"postItems": an array of attachments a mail; "404" with "post not found" when there is nothing to receive.</summary>
    BackendCall ReceiveAllPosts(PostType type);

    /// <summary>"uuid" and "itemObject", an array of attachments. "404" when the code is wrong, used, or all are taken.</summary>
    BackendCall UseCoupon(string code);
}
