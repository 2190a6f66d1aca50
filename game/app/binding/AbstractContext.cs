namespace Stellan.DataBind;

/// <summary>
/// A view model: named entries that screens show and call. An entry is an <see cref="IProperty"/> that views follow,
/// an <see cref="Action"/> that buttons run, or anything else as a constant.
/// </summary>
public abstract class AbstractContext : IStringIdentity
{
    private Dictionary<string, object?>? _dictionary;

    public abstract string ID { get; }

    /// <summary>Built at the first look-up and the same from then on.</summary>
    public Dictionary<string, object?> Dictionary => _dictionary ??= GetDictionary();

    /// <summary>The entry, or null when there is none.</summary>
    public object? this[string key] => Dictionary.GetValueOrDefault(key);

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out object? value) => Dictionary.TryGetValue(key, out value);

    /// <summary>What views show of an entry is no longer true: nobody told the context. Entries that hold more than one value count as true.</summary>
    internal virtual bool IsStale(string key, out object? shown, out object? now)
    {
        shown = now = null;
        return false;
    }

    /// <summary>Names the entries. Called once, after the constructor: properties exist by then.</summary>
    protected abstract Dictionary<string, object?> GetDictionary();
}
