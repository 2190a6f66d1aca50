namespace Services;

/// <summary>Types of things that mail and coupons contain.</summary>
internal enum AttachmentType { Currency, Character, Item }

/// <param name="Count">Amount of a currency, or grade of a character or item.</param>
/// <param name="ToPlace">For mail about a ranking: the last place that receives the attachment.</param>
internal sealed record Attachment(AttachmentType Type, string Id, int Count, int ToPlace)
{
    public static List<Attachment> ReadAll(XmlRecord record)
    {
        var items = new List<Attachment>();
        foreach (var item in record.Children("Item"))
        {
            var type = item.Choice<AttachmentType>("type");
            items.Add(new Attachment(type, item.Text("id"), item.Number("count", 1), item.Number("toPlace", int.MaxValue)));
            if (items[^1].Count < (type == AttachmentType.Currency ? 1 : 0))
                item.Report($"count is {items[^1].Count}");
            item.Refer(type.ToString(), items[^1].Id);
            item.Finish();
        }
        return items;
    }

    /// <param name="receipt">Text that the game sends back with the rows that store what was received.</param>
    public object ToReply(string receipt) => new { item = new { Key = Id, ContentType = Type.ToString(), ContentId = Id }, itemCount = Count, receipt };
}
