using System.Collections;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Services;

/// <summary>
/// Named columns of a row or a log entry, in the order in which they were added. Collections are copied, so the caller can reuse them at
/// once. The JSON is written when the call is carried out, outside the game's thread.
/// </summary>
public sealed class BackendParam : IEnumerable<KeyValuePair<string, object?>>
{
    private static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    // Most collections in a save are empty, so they share one instance.
    private static readonly Dictionary<string, string> EmptyMap = [];

    private readonly OrderedDictionary<string, object?> _columns = new(10);

    public int Count => _columns.Count;

    /// <summary>Returns the public fields and properties of an object as columns.</summary>
    public static BackendParam FromFields(object source)
    {
        var param = new BackendParam();
        foreach (var member in JsonSerializer.SerializeToElement(source, source.GetType(), WithFields).EnumerateObject())
            param.Add(member.Name, member.Value);
        return param;
    }

    /// <summary>Adds a column or replaces it.</summary>
    /// <param name="value">
    /// A text, boolean, number or date; a <see cref="BackendParam"/>; JSON; or a list or dictionary (with text keys) of these.
    /// </param>
    public BackendParam Add(string key, object? value)
    {
        _columns[key] = CopyOf(value);
        return this;
    }

    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => _columns.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal bool Contains(string key) => _columns.ContainsKey(key);

    internal string TextOf(string key) => Convert.ToString(_columns.GetValueOrDefault(key), CultureInfo.InvariantCulture) ?? "";

    internal void WriteTo(Utf8JsonWriter writer)
    {
        writer.WriteStartObject();
        foreach (var (key, value) in _columns)
        {
            writer.WritePropertyName(key);
            WriteValue(writer, value);
        }
        writer.WriteEndObject();
    }

    private static object? CopyOf(object? value) => value switch
    {
        null or string or bool or int or long or float or double or decimal or DateTime or DateTimeOffset => value,
        BackendParam or JsonElement => value,
        JsonNode node => JsonSerializer.SerializeToElement(node),
        IDictionary { Count: 0 } => EmptyMap,
        ICollection { Count: 0 } => Array.Empty<object?>(),
        // Saves consist mainly of these types of dictionaries. Copying them directly takes a tenth of the time.
        Dictionary<string, bool> map => new Dictionary<string, bool>(map),
        Dictionary<string, int> map => new Dictionary<string, int>(map),
        Dictionary<string, float> map => new Dictionary<string, float>(map),
        Dictionary<string, string> map => new Dictionary<string, string>(map),
        IDictionary map => CopyOf(map),
        IEnumerable list => list.Cast<object?>().Select(CopyOf).ToArray(),
        Enum or IConvertible => Convert.ToInt64(value),
        _ => throw new ArgumentException($"A column can't hold a {value.GetType().Name}."),
    };

    private static BackendParam CopyOf(IDictionary map)
    {
        var copy = new BackendParam();
        foreach (DictionaryEntry entry in map)
            copy.Add((string)entry.Key, entry.Value);
        return copy;
    }

    private static void WriteValue(Utf8JsonWriter writer, object? value)
    {
        switch (value)
        {
            case null: writer.WriteNullValue(); break;
            case string text: writer.WriteStringValue(text); break;
            case bool flag: writer.WriteBooleanValue(flag); break;
            case int number: writer.WriteNumberValue(number); break;
            case long number: writer.WriteNumberValue(number); break;
            case float number: writer.WriteNumberValue(number); break;
            case double number: writer.WriteNumberValue(number); break;
            case decimal number: writer.WriteNumberValue(number); break;
            case DateTime date: writer.WriteStringValue(date); break;
            case DateTimeOffset date: writer.WriteStringValue(date); break;
            case BackendParam param: param.WriteTo(writer); break;
            case JsonElement element: element.WriteTo(writer); break;
            case Dictionary<string, bool> map: WriteMap(writer, map, writer.WriteBoolean); break;
            case Dictionary<string, int> map: WriteMap(writer, map, writer.WriteNumber); break;
            case Dictionary<string, float> map: WriteMap(writer, map, writer.WriteNumber); break;
            case Dictionary<string, string> map: WriteMap(writer, map, writer.WriteString); break;
            case object?[] list:
                writer.WriteStartArray();
                foreach (var item in list)
                    WriteValue(writer, item);
                writer.WriteEndArray();
                break;
        }
    }

    private static void WriteMap<T>(Utf8JsonWriter writer, Dictionary<string, T> map, Action<string, T> write)
    {
        writer.WriteStartObject();
        foreach (var (key, value) in map)
            write(key, value);
        writer.WriteEndObject();
    }
}
