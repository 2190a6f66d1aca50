/*
 * Forwards static calls to one SimpleParser that all callers share and that holds the built-in
 * parsers. The generic methods find the parser by the name of TValue, the others by the name they
 * are given.
 */
using Corvane.EngineTools.SimpleParserSystem;

/// <summary>Access to the parsers, which all conversions share.</summary>
public static class SimpleParseUtility
{
    private static readonly SimpleParser Instance = new();

    public static TValue? Parse<TValue>(string? valueString) => Instance.Parse<TValue>(valueString);
    /// <summary>
    /// RowFields calls this for each cell with the name of the field's type. An enum's name, for
    /// example, isn't among the built-in ones, so such a field throws.
    /// </summary>
    public static object? Parse(string? valueString, string typeName) => Instance.Parse(valueString, typeName);
    public static bool TryParse<TValue>(string? valueString, out TValue? value) => Instance.TryParse(valueString, out value);
    public static bool TryParse(string? valueString, string typeName, out object? value) => Instance.TryParse(valueString, typeName, out value);
    public static TValue?[] ParseAll<TValue>(string[] valueStrings) => Instance.ParseAll<TValue>(valueStrings);
    public static List<TValue?> ParseAll<TValue>(IEnumerable<string> valueStrings) => Instance.ParseAll<TValue>(valueStrings);
    public static object?[] ParseAll(string[] valueStrings, string typeName) => Instance.ParseAll(valueStrings, typeName);
    public static List<object?> ParseAll(IEnumerable<string> valueStrings, string typeName) => Instance.ParseAll(valueStrings, typeName);
}
