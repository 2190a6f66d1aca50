using System.Text;

namespace Wendmoor.Fablewick;

/// <summary>Writes the calculation of stats to the log, with one text for each stat. When it is off, it costs only one check.</summary>
internal sealed class SpecLog
{
    private readonly Dictionary<string, StringBuilder> _builders = new(StringComparer.Ordinal);
    private string? _domain;

    private bool IsOn => _domain != null;

    /// <summary>Begins a calculation. Null means that it isn't logged.</summary>
    public void Begin(string? domain) => _domain = domain;

    public void AddBase(string propertyId, int value)
    {
        if (IsOn) Line(propertyId, $"baseValue = {value}");
    }

    public void Add(string propertyId, int value, int before, float factor)
    {
        if (IsOn) Line(propertyId, $"{value} = {before} + {factor:P}");
    }

    public void Write()
    {
        if (IsOn) Log.Info($"{_domain}\n{string.Concat(_builders.Values)}");
    }

    private void Line(string propertyId, FormattableString text)
    {
        if (!_builders.TryGetValue(propertyId, out var builder)) _builders[propertyId] = builder = new StringBuilder(propertyId).AppendLine();
        builder.AppendLine(text.ToString(CultureInfo.InvariantCulture));
    }
}
