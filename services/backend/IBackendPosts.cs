namespace Services;

/// <summary>Origin of a mail.</summary>
public enum PostType { Admin = 0, User = 1, Rank = 2, Coupon = 3 }

/// <summary>
/// Mail with attachments, and coupons. Each attachment has a "receipt". Once the game has sent the receipt back with
/// <see cref="RowWrite.Receive"/>, the attachment can't be received again. If the game ends before that, the mail or coupon is still
/// unused.
/// </summary>
public interface IBackendPosts
{
    /// <summary>Returns "postList": the mails of one type that haven't been received yet, newest first.</summary>
    BackendCall GetPosts(PostType type, int amount);

    BackendCall ReceivePost(PostType type, string postInDate);

    /// <summary>
    /// Returns "postItems": an array of attachments for each mail. Replies with "404" and "post not found" if there is nothing to receive.
    /// </summary>
    BackendCall ReceiveAllPosts(PostType type);

    /// <summary>
    /// Returns "uuid" and "itemObject", an array of attachments. Replies with "404" if the code is wrong, has been used, or has no uses
    /// left.
    /// </summary>
    BackendCall UseCoupon(string code);
}
