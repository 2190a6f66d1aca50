/*
 * Turns rows, which map text keys to text, into values. Two parallel families of converters each
 * pair a typed interface with an untyped one, and an abstract base joins the two. The registry at
 * the end keeps untyped converters of the second family, finds one by the name of the requested
 * type and casts its result.
 */
using Row = System.Collections.Generic.IReadOnlyDictionary<string, string>;

namespace Corvane.EngineTools.SimpleParserSystem.Converters;

public interface IDictionaryToClassTypeConverter<out TValue>
{
    TValue? ConvertToType(Row data);
}

public abstract class AbstractDictionaryToClassTypeConverter<TValue> : IDictionaryToClassTypeConverter<TValue>, IDictionaryToClassObjectConverter
{
    public abstract TValue? ConvertToType(Row data);

    public abstract object? ConvertToObject(Row data);
}

public interface IDictionaryToNonClassObjectConverter
{
    object? ConvertToObject(Row data);
}

public interface IDictionaryToNonClassTypeConverter<out TValue>
{
    TValue? ConvertToType(Row data);
}

public abstract class AbstractDictionaryToNonClassTypeConverter<TValue> : IDictionaryToNonClassTypeConverter<TValue>, IDictionaryToNonClassObjectConverter
{
    public abstract TValue? ConvertToType(Row data);

    /// <summary>
    /// Implemented separately from ConvertToType, so a subclass must keep both results consistent;
    /// the registry calls only this one.
    /// </summary>
    public abstract object? ConvertToObject(Row data);
}

/// <summary>Converts rows into values. Only types with a registered converter are supported.</summary>
public sealed class DictionaryToNonClassConverter(IEnumerable<KeyValuePair<string, IDictionaryToNonClassObjectConverter>>? extraConverters = null)
    : AbstractRowConverterRegistry<IDictionaryToNonClassObjectConverter>(extraConverters)
{
    public DictionaryToNonClassConverter(IEnumerable<KeyValuePair<Type, IDictionaryToNonClassObjectConverter>> extraConverters) : this(ByName(extraConverters)) { }

    /// <summary>
    /// Throws only if no converter is found; a null from a converter that was found is returned for
    /// a nullable type.
    /// </summary>
    public TValue? Convert<TValue>(Row data) => TryConvert(data, out TValue? value)
        ? value
        : throw new InvalidOperationException($"[DictionaryToNonClassConverter.Convert] Converter not found; {typeof(TValue).Name}");

    public bool TryConvert<TValue>(Row data, out TValue? value)
    {
        // The key is the short runtime name, without namespace: int is found under "Int32", not
        // "int".
        bool isKnown = TryGetValue(typeof(TValue).Name, out var converter);
        // The cast unboxes exactly, so a boxed int requested as long throws, as does null for a
        // non-nullable value type.
        value = isKnown ? (TValue?)converter!.ConvertToObject(data) : default;
        return isKnown;
    }

    protected override object? Run(IDictionaryToNonClassObjectConverter converter, Row data) => converter.ConvertToObject(data);

    protected override TValue? ConvertOne<TValue>(Row data) where TValue : default => Convert<TValue>(data);
}
