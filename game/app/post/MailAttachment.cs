using System.Text.Json;
using Services;

namespace Stellan.Beta;

public enum MailAttachmentType
{
    Currency = 0,
    Character = 1,
    Item = 2,
}

/// <param name="key">The server's name for the content.</param>
/// <param name="contentType">Type of the object that the id refers to.</param>
/// <param name="contentId">Id of a currency, a character or an item. The server can send ids that this version of the game doesn't
/// know.</param>
public sealed record MailAttachmentDefinition(string key, MailAttachmentType contentType, string contentId);

/// <param name="item">The content.</param>
/// <param name="itemCount">Amount of a currency, or grade of a character or an item.</param>
public sealed record MailAttachment(MailAttachmentDefinition item, int itemCount)
{
    /// <summary>Code that is saved together with the received content. The server then never gives it again.</summary>
    public string Receipt { get; init; } = "";

    /// <exception cref="FormatException">The type or the amount can't be read.</exception>
    public static MailAttachment Parse(JsonElement row)
    {
        var item = row.ValueKind == JsonValueKind.Object && row.TryGetProperty("item", out var value) ? value : default;
        string kind = item.GetText("ContentType"), count = row.GetText("itemCount");
        if (!Enum.GetNames<MailAttachmentType>().Contains(kind)) throw new FormatException($"unknown content {kind}");
        if (!int.TryParse(count, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int amount)) throw new FormatException($"odd count {count}");
        return new(new(item.GetText("Key"), Enum.Parse<MailAttachmentType>(kind), item.GetText("ContentId")), amount) { Receipt = row.GetText("receipt") };
    }

    public static List<MailAttachment> ParseAll(IEnumerable<JsonElement> rows) => [.. ServerRows.ReadAll(rows, Parse)];
}

public static class MailAttachmentExtensions
{
    public static Sprite? GetIcon(this MailAttachment attachment) => attachment.item.contentType switch
    {
        MailAttachmentType.Currency => CurrencyOf(attachment)?.icon,
        MailAttachmentType.Character => CharacterOf(attachment)?.icon,
        _ => ItemOf(attachment)?.icon,
    };

    public static Sprite? GetBackground(this MailAttachment attachment) => attachment.item.contentType switch
    {
        MailAttachmentType.Currency => CurrencyOf(attachment)?.background,
        MailAttachmentType.Character => CharacterOf(attachment)?.tier?.background,
        _ => ItemOf(attachment)?.owner?.tier?.background,
    };

    /// <summary>
    /// Gives all attachments at once, saves them and shows them. Those that this version of the game doesn't know, or that would reduce an
    /// amount, are skipped.
    /// </summary>
    public static void ReceiveAndGrant(this IReadOnlyCollection<MailAttachment> contents)
    {
        var wrappers = new List<AbstractWrapper?>();
        foreach (var attachment in contents)
        {
            if (WrapperOf(attachment) is not { } wrapper)
            {
                Log.Warning($"[{nameof(ReceiveAndGrant)}] left out; {attachment}");
                continue;
            }
            wrappers.Merge(wrapper);
        }
        ProjectManager.I.Mailbox.Keep(contents);
        // Saves currencies at once as well, because the mail is no longer in the list.
        if (wrappers.Count > 0) WrapperExtensions.Grant(wrappers, null, null, true);
    }

    internal static CurrencyDefinition? CurrencyOf(MailAttachment attachment) => CurrencyFactory.Instance.Definitions.GetValueOrDefault(attachment.item.contentId);

    internal static CharacterDefinition? CharacterOf(MailAttachment attachment) => CharacterFactory.Instance.Definitions.GetValueOrDefault(attachment.item.contentId);

    internal static ItemDefinition? ItemOf(MailAttachment attachment) => ItemFactory.Instance.Definitions.GetValueOrDefault(attachment.item.contentId);

    /// <summary>Returns the grade, limited to the highest one that exists. A saved game with a higher grade couldn't be loaded.</summary>
    internal static int GradeOf(MailAttachment attachment) =>
        Math.Clamp(attachment.itemCount, 0, attachment.item.contentType == MailAttachmentType.Character ? CharacterGradeTable.Instance.GetGradeMax() : ItemGradeTable.Instance.GetGradeMax());

    private static AbstractWrapper? WrapperOf(MailAttachment attachment) => attachment.item.contentType switch
    {
        MailAttachmentType.Currency => attachment.itemCount > 0 && CurrencyOf(attachment) is { } currency ? new CurrencyWrapper(currency, attachment.itemCount) : null,
        MailAttachmentType.Character => CharacterOf(attachment) is { } character ? new CharacterSummonWrapper(character, GradeOf(attachment)) : null,
        _ => ItemOf(attachment) is { } item ? new ItemCraftWrapper(item, GradeOf(attachment)) : null,
    };
}
