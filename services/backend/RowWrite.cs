namespace Services;

/// <summary>Selects rows of the caller by one column.</summary>
public readonly record struct RowFilter(RowFilter.Column By, string Value)
{
    public enum Column { Id, InDate }

    /// <summary>Selects the rows whose "id" column equals the key.</summary>
    public static RowFilter Id(string key) => new(Column.Id, key);

    public static RowFilter InDate(string inDate) => new(Column.InDate, inDate);
}

/// <summary>One write of a transaction.</summary>
public sealed record RowWrite
{
    public enum Kind { Insert, Update, Delete, Receive }

    public Kind Operation { get; private init; }
    public string Table { get; private init; } = "";
    public RowFilter Filter { get; private init; }
    public BackendParam? Row { get; private init; }
    public IReadOnlyList<string> Receipts { get; private init; } = [];

    private RowWrite() { }

    public static RowWrite Insert(string table, BackendParam row) => new() { Operation = Kind.Insert, Table = table, Row = row };
    public static RowWrite Update(string table, RowFilter filter, BackendParam row) => new() { Operation = Kind.Update, Table = table, Filter = filter, Row = row };
    public static RowWrite Delete(string table, RowFilter filter) => new() { Operation = Kind.Delete, Table = table, Filter = filter };

    /// <summary>
    /// Marks the attachments with these receipts as received for good. The same transaction must write the rows that store what they gave.
    /// </summary>
    public static RowWrite Receive(IReadOnlyList<string> receipts) => new() { Operation = Kind.Receive, Receipts = receipts };
}
