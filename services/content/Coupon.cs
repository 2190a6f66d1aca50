namespace Services;

/// <param name="Uses">How many accounts of this server may use it; 0 means all.</param>
internal sealed record Coupon(string Id, string Code, int Uses, List<Attachment> Items)
{
    public static Coupon Read(XmlRecord record) =>
        new(record.Id, record.Text("code"), record.Number("uses", 0), Attachment.ReadAll(record));
}
