using System.Collections;
using Corvane.EngineTools.Assets.ActionAssets;
using Corvane.EngineTools.Assets.ValueAssets;

namespace Corvane.Halcyte;

/// <summary>A permission or switch whose value the title determines.</summary>
public abstract class AbstractFlagAsset : AbstractBooleanAsset;

/// <summary>Base of actions that receive a text.</summary>
public abstract class AbstractStringSetterAsset : AbstractActionAsset<string>;

/// <summary>Marks stage levels for screens.</summary>
public abstract class AbstractDecoratorAsset : Asset;

/// <summary>All stats of fighters by id, and access to those that have a role in the rules.</summary>
public abstract class AbstractPropertyMatrix : Asset, IReadOnlyDictionary<string, GamePropertyAsset>
{
    public abstract int Count { get; }
    public abstract GamePropertyAsset this[string propertyId] { get; }
    public abstract bool ContainsKey(string propertyId);
    public abstract bool TryGetValue(string propertyId, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out GamePropertyAsset value);
    public abstract IEnumerable<string> Keys { get; }
    public abstract IEnumerable<GamePropertyAsset> Values { get; }
    public abstract IEnumerator<KeyValuePair<string, GamePropertyAsset>> GetEnumerator();
    public abstract GamePropertyAsset GetPower();
    public abstract GamePropertyAsset GetHealth();
    public abstract GamePropertyAsset GetShield();
    public abstract GamePropertyAsset GetSpeed();
    public abstract GamePropertyAsset GetLives();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public Dictionary<string, int> ExportToDictionary() => this.ToDictionary(static p => p.Key, static p => p.Value.Value, StringComparer.Ordinal);
}
