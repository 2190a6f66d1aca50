using System.Text;

namespace Corvane.EngineTools.GameDataSystem;

/// <summary>Values of stats by their ids. Listeners are told of new values, but not when values are removed.</summary>
public sealed class GamePropertyCollection : Dictionary<string, int>
{
    private static readonly StringBuilder LOGBuilder = new();

    public GamePropertyCollection() : base(StringComparer.Ordinal) { }

    public event Action? OnChangedEvent;

    /// <summary>Value of a stat. Reading one that was never set throws.</summary>
    public new int this[string id]
    {
        get => base[id];
        set
        {
            if (TryGetValue(id, out int old) && old == value) return;
            base[id] = value;
            OnChangedEvent?.Invoke();
        }
    }

    /// <summary>Takes over the source's values. Stats that the source doesn't have stay the same.</summary>
    public void Import(GamePropertyCollection source)
    {
        foreach (var (id, value) in source) this[id] = value;
    }

    /// <summary>Takes over the source's values. Stats that the source doesn't have stay the same.</summary>
    public void Import(IReadOnlyDictionary<string, int> source)
    {
        foreach (var (id, value) in source) this[id] = value;
    }

    /// <summary>Takes over the default values of the stats.</summary>
    public void Import(IEnumerable<IGameProperty> source)
    {
        foreach (var property in source) this[property.Id] = property.ValueDefault;
    }

    public Dictionary<string, int> ExportToDictionary() => new(this, StringComparer.Ordinal);

    public GamePropertyData[] ExportToObjectArray() => [.. this.Select(static p => new GamePropertyData(p.Key, p.Value))];

    public override string ToString()
    {
        LOGBuilder.Clear();
        foreach (var (id, value) in this) LOGBuilder.Append(CultureInfo.InvariantCulture, $"{id} = {value}").AppendLine();
        return LOGBuilder.ToString();
    }
}
