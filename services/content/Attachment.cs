namespace Services;

/// <summary>Kinds of things that mail and coupons give.</summary>
internal enum AttachmentType { Currency, Character, Item }

/// <param name="Count">A currency's amount, or the grade of a character or item.</param>
/// <param name="ToPlace">In a ranking's mail: the last place that gets it.</param>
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

    /// <param name="receipt">Comes back with the rows that hold what was received.</param>
    public object ToReply(string receipt) => new { item = new { Key = Id, ContentType = Type.ToString(), ContentId = Id }, itemCount = Count, receipt };
}
