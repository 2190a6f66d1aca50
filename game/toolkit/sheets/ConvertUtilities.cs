/*
 * Forwards static calls to one DictionaryToClassTypeConverter that all callers share. The generic
 * methods look for a converter by the name of TValue and otherwise fill public fields. The methods
 * with a typeName have no such fallback: without a converter, Convert and ConvertAll throw and
 * TryConvert returns false.
 */
using Corvane.EngineTools.SimpleParserSystem.Converters;
using Row = System.Collections.Generic.IReadOnlyDictionary<string, string>;

/// <summary>Access to the converters from rows to objects, which all sheets share.</summary>
public static class DictionaryToClassTypeConvertUtility
{
    private static readonly DictionaryToClassTypeConverter Instance = new();

    public static TValue? Convert<TValue>(Row data) => Instance.Convert<TValue>(data);
    public static object? Convert(Row data, string typeName) => Instance.Convert(data, typeName);
    public static bool TryConvert<TValue>(Row data, out TValue? value) => Instance.TryConvert(data, out value);
    public static bool TryConvert(Row data, string typeName, out object? value) => Instance.TryConvert(data, typeName, out value);
    public static TValue?[] ConvertAll<TValue>(Row[] data) => Instance.ConvertAll<TValue>(data);
    public static List<TValue?> ConvertAll<TValue>(IEnumerable<Row> data) => Instance.ConvertAll<TValue>(data);
    public static object?[] ConvertAll(Row[] data, string typeName) => Instance.ConvertAll(data, typeName);
    public static List<object?> ConvertAll(IEnumerable<Row> data, string typeName) => Instance.ConvertAll(data, typeName);
    /// <summary>
    /// Skips the lookup by name, so the fields are filled even for a type that has a converter.
    /// </summary>
    public static TValue AutoConvert<TValue>(Row data) => DictionaryToClassTypeConverter.AutoConvert<TValue>(data);
}
