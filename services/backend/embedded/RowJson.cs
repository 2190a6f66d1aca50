using System.Buffers;
using System.Text;
using System.Text.Json;

namespace Services;

/// <summary>Turns a row's columns into the JSON in which they are stored, and back.</summary>
internal static class RowJson
{
    public static byte[] Write(BackendParam row) => Write(row.WriteTo);

    /// <summary>The stored columns with those of the change in their places.</summary>
    public static byte[] Merge(byte[] columns, BackendParam change)
    {
        using var stored = JsonDocument.Parse(columns);
        var merged = new BackendParam();
        foreach (var column in stored.RootElement.EnumerateObject())
            merged.Add(column.Name, column.Value);
        foreach (var (name, value) in change)
            merged.Add(name, value);
        return Write(merged);
    }

    /// <summary>The "id" column's text. It mostly comes first, so large rows aren't read to their end.</summary>
    public static string? IdOf(byte[] columns)
    {
        var reader = new Utf8JsonReader(columns);
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            bool isId = reader.ValueTextEquals("id");
            reader.Read();
            if (isId)
                return reader.TokenType == JsonTokenType.String ? reader.GetString() : Encoding.UTF8.GetString(reader.ValueSpan);
            reader.Skip();
        }
        return null;
    }

    /// <summary>The row as queries give it. What the server knows comes last: a reader takes the last of two equal names.</summary>
    public static JsonElement Read(string owner, string inDate, string updatedAt, byte[] columns)
    {
        string known = $"\"inDate\":\"{inDate}\",\"updatedAt\":\"{updatedAt}\",\"owner_inDate\":\"{owner}\"}}";
        int length = columns.Length - 1;
        bool isEmpty = length == 1;
        byte[] row = new byte[length + (isEmpty ? 0 : 1) + known.Length];
        columns.AsSpan(0, length).CopyTo(row);
        if (!isEmpty)
            row[length] = (byte)',';
        Encoding.ASCII.GetBytes(known, row.AsSpan(row.Length - known.Length));
        return JsonDocument.Parse(row).RootElement;
    }

    private static byte[] Write(Action<Utf8JsonWriter> write)
    {
        var buffer = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(buffer))
            write(writer);
        return buffer.WrittenSpan.ToArray();
    }
}
