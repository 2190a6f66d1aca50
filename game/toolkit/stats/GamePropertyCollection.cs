using System.Text;

namespace Corvane.EngineTools.GameDataSystem;

/// <summary>Stat values by their ids. Writing a new value tells listeners; removing and clearing don't.</summary>
public sealed class GamePropertyCollection : Dictionary<string, int>
{
    private static readonly StringBuilder LOGBuilder = new();

    public GamePropertyCollection() : base(StringComparer.Ordinal) { }

    public event Action? OnChangedEvent;

    /// <summary>Reading a stat that was never set is an error.</summary>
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

    /// <summary>Takes over the source's values; stats that it lacks stay.</summary>
    public void Import(GamePropertyCollection source)
    {
        foreach (var (id, value) in source) this[id] = value;
    }

    /// <summary>Takes over the source's values; stats that it lacks stay.</summary>
    public void Import(IReadOnlyDictionary<string, int> source)
    {
        foreach (var (id, value) in source) this[id] = value;
    }

    /// <summary>Takes over the stats' defaults.</summary>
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
