/*
 * Turns the server's mail rows into objects that a mail basket can hold and compare. ParseMail
 * picks the subclass by category, and its constructor reads the row at once, so a row without a
 * needed value fails there and gives no mail. Subclasses override the properties that their
 * category fills differently. Equality rests on category and in-date, and the basket relies on it
 * to replace, find and remove mails.
 */
using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>A mail from the server, identified by its category and in-date.</summary>
public abstract class MailData(JsonElement row)
{
    public abstract PostType Category { get; }
    public virtual string InDate { get; } = row.Require("inDate");
    /// <summary>
    /// A subclass that overrides such a property doesn't stop this initializer: it still runs, and
    /// its result is merely hidden.
    /// </summary>
    public virtual string Title { get; } = GetTitle(row);
    public virtual string Content { get; } = GetContent(row);
    public virtual string SenderNickname => "";
    public virtual string ReceiverNickname { get; } = row.GetText("nickname");
    public virtual DateTime SentDateTime { get; } = row.DateOf("sentDate");
    public virtual DateTime ExpirationDateTime { get; } = row.DateOf("expirationDate");
    public virtual IReadOnlyList<MailAttachment>? Attachments { get; } = ParseItems(row.ArrayOf("items"));

    /// <summary>
    /// Texts and dates are left out, so a mail downloaded again in another language still equals
    /// the one in the list.
    /// </summary>
    public override bool Equals(object? other) => other is MailData mail && (mail.Category, mail.InDate) == (Category, InDate);

    /// <summary>
    /// Equal mails share their in-date, so their hashes match. Mails of different categories with
    /// the same in-date merely collide.
    /// </summary>
    public override int GetHashCode() => InDate.GetHashCode(StringComparison.Ordinal);

    protected static List<MailAttachment> ParseItems(IEnumerable<JsonElement> data) => MailAttachment.ParseAll(data);

    /// <summary>
    /// The filter runs once, while the mail is built. With a group named "East", "East reward"
    /// becomes " reward"; the blank stays.
    /// </summary>
    protected static string GetTitle(JsonElement data) => FilterMailText(data.GetText("title"));

    protected static string GetContent(JsonElement data) => FilterMailText(data.GetText("content"));

    /// <summary>Removes the name of the player's group, which is of no use to players.</summary>
    private static string FilterMailText(string text) =>
        text.Length > 0 && !Application.IsEditor && ProjectManager.I.Groups is { HasMyGroup: true, MyGroup.Name: { Length: > 0 } name } ? text.Replace(name, "", StringComparison.Ordinal) : text;
}

public sealed class MailDataFromAdmin(JsonElement row) : MailData(row)
{
    public override PostType Category => PostType.Admin;
    public override string SenderNickname { get; } = row.GetText("author");
}

/// <summary>A reward for a place in a ranking.</summary>
public sealed class MailDataFromRank(JsonElement row) : MailData(row)
{
    /// <summary>
    /// The names must match the server's text exactly, including case: "guild" is read, "Guild"
    /// throws.
    /// </summary>
    public enum RankType
    {
        user = 0,
        guild = 1,
    }

    public override PostType Category => PostType.Rank;

    public RankType Ranked { get; } = Enum.TryParse<RankType>(row.GetText("rankType"), out var type) ? type : throw new FormatException("unknown rankType");
}

public sealed class MailDataFromCoupon(JsonElement row) : MailData(row)
{
    public override PostType Category => PostType.Coupon;
    public override string Content => "";
    /// <summary>
    /// Read from the account at each access, not from the row.
    /// </summary>
    public override string ReceiverNickname => GameServices.Backend.Account.Nickname;
}

/// <summary>A letter from another player, without attachments.</summary>
public sealed class MailDataFromUser(JsonElement row) : MailData(row)
{
    public override PostType Category => PostType.User;
    /// <summary>
    /// Read directly, so a group's name stays in what another player wrote.
    /// </summary>
    public override string Title { get; } = row.GetText("title");
    public override string Content { get; } = row.GetText("content");
    public override string SenderNickname { get; } = row.GetText("senderNickname");
    public override string ReceiverNickname { get; } = row.GetText("receiverNickname");
    /// <summary>
    /// Null makes GrantMailContents skip the giving of attachments.
    /// </summary>
    public override IReadOnlyList<MailAttachment>? Attachments => null;
}

public static class MailDataExtensions
{
    /// <summary>Adds the mail or replaces the same one, whose texts may now be in another language.</summary>
    public static void Put(this List<MailData> mails, MailData mail)
    {
        // IndexOf uses MailData.Equals. A known mail keeps its place in the list; an unknown one
        // gives -1 and goes to the end.
        int place = mails.IndexOf(mail);
        if (place < 0) mails.Add(mail);
        else mails[place] = mail;
    }

    /// <exception cref="FormatException">The row lacks a value that a mail needs.</exception>
    public static MailData? ParseMail(PostType category, JsonElement json) => category switch
    {
        PostType.Admin => new MailDataFromAdmin(json),
        PostType.Rank => new MailDataFromRank(json),
        PostType.Coupon => new MailDataFromCoupon(json),
        PostType.User => new MailDataFromUser(json),
        _ => null,
    };
}

/// <summary>
/// Coupon and user mails can be parsed but have no basket here, so callers must handle null.
/// </summary>
public static class BackEndMailBasketExtensions
{
    /// <summary>Returns the basket for a category; null if the mailbox doesn't have one.</summary>
    public static MailBasket? ToMailBasket(this PostType category) => category switch
    {
        PostType.Rank => ProjectManager.I.Mailbox.RankMails,
        PostType.Admin => ProjectManager.I.Mailbox.AdminMails,
        _ => null,
    };
}
