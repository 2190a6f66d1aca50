using System.Text.Json;
using Services;

namespace Stellan.Beta;

public enum MailAttachmentType
{
    Currency = 0,
    Character = 1,
    Item = 2,
}

/// <param name="key">The server's own name for it.</param>
/// <param name="contentType">Says what the id names.</param>
/// <param name="contentId">A currency, a character or an item. The server may name one that this game doesn't know.</param>
public sealed record MailAttachmentDefinition(string key, MailAttachmentType contentType, string contentId);

/// <param name="item">What is given.</param>
/// <param name="itemCount">A currency's amount; the grade of a character or an item.</param>
public sealed record MailAttachment(MailAttachmentDefinition item, int itemCount)
{
    /// <summary>Goes back to the server with the rows that hold it, which then never gives it again.</summary>
    public string Receipt { get; init; } = "";

    /// <exception cref="FormatException">Its kind or count can't be read.</exception>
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

    /// <summary>Gives it all at once, saves it and shows it. What this game doesn't know, or what would take something away, is left out.</summary>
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
        // Currencies must not wait for the next save either: the mail has gone from the list.
        if (wrappers.Count > 0) WrapperExtensions.Grant(wrappers, null, null, true);
    }

    internal static CurrencyDefinition? CurrencyOf(MailAttachment attachment) => CurrencyFactory.Instance.Definitions.GetValueOrDefault(attachment.item.contentId);

    internal static CharacterDefinition? CharacterOf(MailAttachment attachment) => CharacterFactory.Instance.Definitions.GetValueOrDefault(attachment.item.contentId);

    internal static ItemDefinition? ItemOf(MailAttachment attachment) => ItemFactory.Instance.Definitions.GetValueOrDefault(attachment.item.contentId);

    /// <summary>The highest one for all above it: a game with a grade beyond the table could never be loaded again.</summary>
    internal static int GradeOf(MailAttachment attachment) =>
        Math.Clamp(attachment.itemCount, 0, attachment.item.contentType == MailAttachmentType.Character ? CharacterGradeTable.Instance.GetGradeMax() : ItemGradeTable.Instance.GetGradeMax());

    private static AbstractWrapper? WrapperOf(MailAttachment attachment) => attachment.item.contentType switch
    {
        MailAttachmentType.Currency => attachment.itemCount > 0 && CurrencyOf(attachment) is { } currency ? new CurrencyWrapper(currency, attachment.itemCount) : null,
        MailAttachmentType.Character => CharacterOf(attachment) is { } character ? new CharacterSummonWrapper(character, GradeOf(attachment)) : null,
        _ => ItemOf(attachment) is { } item ? new ItemCraftWrapper(item, GradeOf(attachment)) : null,
    };
}
