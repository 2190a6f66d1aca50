namespace Services;

/// <param name="Uses">Number of accounts on this server that can use the coupon; 0 for all.</param>
internal sealed record Coupon(string Id, string Code, int Uses, List<Attachment> Items)
{
    public static Coupon Read(XmlRecord record) =>
        new(record.Id, record.Text("code"), record.Number("uses", 0), Attachment.ReadAll(record));
}
