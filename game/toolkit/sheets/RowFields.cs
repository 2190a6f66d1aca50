using System.Collections.Concurrent;
using System.Reflection;

namespace Corvane.EngineTools.SimpleParserSystem.Converters;

/// <summary>The public fields of a row's type. They are looked up once rather than for each cell.</summary>
internal sealed class RowFields
{
    private static readonly ConcurrentDictionary<Type, IReadOnlyDictionary<string, RowFields>> Known = new();

    private readonly FieldInfo _field;

    private RowFields(FieldInfo field) => _field = field;

    public static IReadOnlyDictionary<string, RowFields> Of(Type type) => Known.GetOrAdd(type, static t =>
        t.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static).ToDictionary(static f => f.Name, static f => new RowFields(f), StringComparer.Ordinal));

    /// <summary>Writes a cell to the field. If the cell can't be read, the error is logged with its column and thrown.</summary>
    public void Set(object target, string column, string cell)
    {
        try
        {
            _field.SetValue(target, SimpleParseUtility.Parse(cell, _field.FieldType.Name));
        }
        catch (Exception e)
        {
            Log.Error($"[AutoConvert][error] key = {column}, value = {cell}, type = {_field.FieldType.Name}\n{e.Message}");
            throw;
        }
    }
}
