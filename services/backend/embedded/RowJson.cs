using System.Buffers;
using System.Text;
using System.Text.Json;

namespace Services;

/// <summary>Converts a row's columns to the JSON in which they are stored, and back.</summary>
internal static class RowJson
{
    public static byte[] Write(BackendParam row)
    {
        var buffer = new ArrayBufferWriter<byte>();
        using var writer = new Utf8JsonWriter(buffer);
        try
        {
            row.WriteTo(writer);
        }
        catch (ArgumentException)
        {
            throw Refusal.BadParameter($"The row {row.TextOf("id")} holds a number that is not finite.");
        }
        writer.Flush();
        return buffer.WrittenSpan.ToArray();
    }

    /// <summary>Returns the stored columns, replaced or extended by those of the change.</summary>
    public static BackendParam Merge(byte[] columns, BackendParam change)
    {
        var merged = new BackendParam();
        foreach (var column in JsonDocument.Parse(columns).RootElement.EnumerateObject())
            merged.Add(column.Name, column.Value);
        foreach (var (name, value) in change)
            merged.Add(name, value);
        return merged;
    }

    /// <summary>
    /// Returns a row in the form that queries return, or null if the stored columns are damaged. The server's own columns come last,
    /// because readers use the last of several members with the same name.
    /// </summary>
    public static JsonElement? TryRead(string owner, string inDate, string updatedAt, byte[] columns)
    {
        if (columns.Length < 2)
            return null;
        string known = $"\"inDate\":\"{inDate}\",\"updatedAt\":\"{updatedAt}\",\"owner_inDate\":\"{owner}\"}}";
        int length = columns.Length - 1;
        bool isEmpty = length == 1;
        byte[] row = new byte[length + (isEmpty ? 0 : 1) + known.Length];
        columns.AsSpan(0, length).CopyTo(row);
        if (!isEmpty)
            row[length] = (byte)',';
        Encoding.ASCII.GetBytes(known, row.AsSpan(row.Length - known.Length));
        try
        {
            return JsonDocument.Parse(row).RootElement;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
