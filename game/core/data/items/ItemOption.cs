using System.Text.Json;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A random bonus of an item.</summary>
public sealed class ItemOption : AbstractReference<ItemOption>
{
    /// <summary>Weight with which the option is drawn; 0 for never.</summary>
    [Authored] public int weight;

    /// <summary>Tier of the option; higher ones are drawn less often.</summary>
    [Authored] public Tier? tier;

    /// <summary>Stat that the option raises.</summary>
    [Authored(Required = true)] public GamePropertyAsset property;

    /// <summary>Bonus in points or, with isMultiplier, in percent of the stat.</summary>
    [Authored] public int factor;

    /// <summary>Whether factor is a percentage of the stat.</summary>
    [Authored] public bool isMultiplier;

    public override string TypeName => "ItemOption";
    public override Sprite? Icon => property?.Icon;
    public override string NameKey => $"ItemOption.{Id}.Name";
    public override string DescKey => $"ItemOption.{Id}.Desc";
    public int Weight => weight;
    public Tier? Tier => tier;
    public string PropertyId => property.Id;
    public float Factor => factor;
    public bool IsMultiplier => isMultiplier;
}

/// <summary>The saved options of an item.</summary>
public sealed class OptionData
{
    private readonly List<Option> _options = [];

    public int Count => _options.Count;

    public IReadOnlyList<Option> Data => _options;

    /// <summary>Returns an empty entry beyond the end. Writing there has no effect.</summary>
    public Option this[int index]
    {
        get => index < Count ? _options[index] : new Option();
        set
        {
            if (index < Count) _options[index] = value;
        }
    }

    public void Add(Option option) => _options.Add(option);

    public bool Exists(Predicate<Option> condition) => _options.Exists(condition);

    public bool TryFind(Predicate<Option> condition, out Option? option) => (option = _options.Find(condition)) != null;

    /// <summary>Replaces the ids of the first entries. Favourite marks and further entries stay.</summary>
    public void Refresh(IReadOnlyList<string?> newOptionIds)
    {
        for (int i = 0; i < newOptionIds.Count; i++)
        {
            if (i == Count) Add(new Option());
            _options[i].id = newOptionIds[i];
        }
    }

    public string ToJson() => JsonSerializer.Serialize(_options, OptionJson.Default.ListOption);

    /// <summary>Reads the entries from JSON; unreadable text gives none.</summary>
    public void FromJson(string? json)
    {
        _options.Clear();
        if (string.IsNullOrEmpty(json)) return;
        try
        {
            using var document = JsonDocument.Parse(json);
            foreach (var element in document.RootElement.EnumerateArray())
            {
                if (element.ValueKind != JsonValueKind.Object) continue;
                bool hasId = element.TryGetProperty("id", out var id) && id.ValueKind == JsonValueKind.String;
                _options.Add(new Option { id = hasId ? id.GetString() : null, isFaved = element.TryGetProperty("isFaved", out var mark) && mark.ValueKind == JsonValueKind.True });
            }
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            Log.Warning($"[OptionData.FromJson] unreadable options: {e.Message}");
        }
    }

    public sealed class Option
    {
        /// <summary>Id of the option; null for an empty place.</summary>
        public string? id { get; set; }

        /// <summary>Whether the option is kept when the others are drawn again.</summary>
        public bool isFaved { get; set; }
    }
}

[System.Text.Json.Serialization.JsonSerializable(typeof(List<OptionData.Option>))]
internal sealed partial class OptionJson : System.Text.Json.Serialization.JsonSerializerContext;
