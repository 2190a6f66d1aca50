/*
 * Turns rows, which map column names to cell texts, into objects. The abstract registry keeps
 * converters by type name and does the lookups and batches, while its subclass decides how a
 * converter is run and how a typed row is converted. In DictionaryToClassTypeConverter a converter
 * under the name of TValue wins; otherwise AutoConvert fills the public fields through RowFields,
 * which parses each cell by its field's type.
 */
using System.Collections;
using Row = System.Collections.Generic.IReadOnlyDictionary<string, string>;

namespace Corvane.EngineTools.SimpleParserSystem.Converters;

public interface IDictionaryToClassObjectConverter
{
    object? ConvertToObject(Row data);
}

/// <summary>Converters by the names of the types that they create. Base of both kinds of registries.</summary>
public abstract class AbstractRowConverterRegistry<TConverter> : IReadOnlyDictionary<string, TConverter>
{
    /// <summary>
    /// Names are compared with their case. Type.Name has no namespace, so two types with the same
    /// short name share one entry.
    /// </summary>
    private readonly Dictionary<string, TConverter> _converters = new(StringComparer.Ordinal);

    protected AbstractRowConverterRegistry(IEnumerable<KeyValuePair<string, TConverter>>? extraConverters)
    {
        // Add throws if a name occurs twice, whereas AddConverter replaces the entry.
        foreach (var (name, converter) in extraConverters ?? []) _converters.Add(name, converter);
    }

    public TConverter this[string key] => _converters[key];
    public IEnumerable<string> Keys => _converters.Keys;
    public IEnumerable<TConverter> Values => _converters.Values;
    public int Count => _converters.Count;

    public bool ContainsKey(string key) => _converters.ContainsKey(key);

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out TConverter value) => _converters.TryGetValue(key, out value);

    public IEnumerator<KeyValuePair<string, TConverter>> GetEnumerator() => _converters.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Adds a converter or replaces it.</summary>
    public void AddConverter(string typeName, TConverter converter) => _converters[typeName] = converter;

    public void AddConverter<TValue>(TConverter converter) => AddConverter(typeof(TValue).Name, converter);

    /// <summary>
    /// There is no fallback to the fields here, as a name alone doesn't give a type to create.
    /// </summary>
    public object? Convert(Row data, string typeName) => _converters.TryGetValue(typeName, out var converter)
        ? Run(converter, data)
        : throw new InvalidOperationException($"[{GetType().Name}.Convert] Convert not found; {typeName}.");

    /// <summary>
    /// False means only that the name is unknown. A converter that fails on the row still throws.
    /// </summary>
    public bool TryConvert(Row data, string typeName, out object? value)
    {
        bool isKnown = ContainsKey(typeName);
        value = isKnown ? Convert(data, typeName) : null;
        return isKnown;
    }

    public object?[] ConvertAll(Row[] data, string typeName) => Array.ConvertAll(data, row => Convert(row, typeName));

    public List<object?> ConvertAll(IEnumerable<Row> data, string typeName) => [.. data.Select(row => Convert(row, typeName))];

    public TValue?[] ConvertAll<TValue>(Row[] data) => Array.ConvertAll(data, ConvertOne<TValue>);

    public List<TValue?> ConvertAll<TValue>(IEnumerable<Row> data) => [.. data.Select(ConvertOne<TValue>)];

    protected static IEnumerable<KeyValuePair<string, TConverter>> ByName(IEnumerable<KeyValuePair<Type, TConverter>> converters) =>
        converters.Select(static c => KeyValuePair.Create(c.Key.Name, c.Value));

    /// <summary>
    /// TConverter has no constraint, so only the subclass knows how to call it.
    /// </summary>
    protected abstract object? Run(TConverter converter, Row data);

    protected abstract TValue? ConvertOne<TValue>(Row data);
}

/// <summary>Creates objects from rows. Without a converter, columns are written to the public fields with the same names.</summary>
public sealed class DictionaryToClassTypeConverter(IEnumerable<KeyValuePair<string, IDictionaryToClassObjectConverter>>? extraConverters = null)
    : AbstractRowConverterRegistry<IDictionaryToClassObjectConverter>(extraConverters)
{
    public DictionaryToClassTypeConverter(IEnumerable<KeyValuePair<Type, IDictionaryToClassObjectConverter>> extraConverters) : this(ByName(extraConverters)) { }

    /// <summary>
    /// The converter's result is cast to TValue, so an object of another type throws, and so does
    /// null if TValue is a plain value type.
    /// </summary>
    public TValue? Convert<TValue>(Row data) => TryGetValue(typeof(TValue).Name, out var converter) ? (TValue?)converter.ConvertToObject(data) : AutoConvert<TValue>(data);

    /// <summary>Always returns true.</summary>
    public bool TryConvert<TValue>(Row data, out TValue? value)
    {
        value = Convert<TValue>(data);
        return true;
    }

    public static TValue AutoConvert<TValue>(Row data)
    {
        // Held as object so that a struct is boxed once and all fields are written into the same
        // box. In a variable of type TValue, each write would go to a temporary copy and be lost.
        object result = Activator.CreateInstance<TValue>()!;
        var fields = RowFields.Of(typeof(TValue));
        // Columns without a field of that exact name are skipped, and fields without a column keep
        // the value that the constructor gave them.
        foreach (var (column, cell) in data)
            if (fields.TryGetValue(column, out var field)) field.Set(result, column, cell);
        return (TValue)result;
    }

    protected override object? Run(IDictionaryToClassObjectConverter converter, Row data) => converter.ConvertToObject(data);

    protected override TValue? ConvertOne<TValue>(Row data) where TValue : default => Convert<TValue>(data);
}
