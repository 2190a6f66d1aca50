namespace Stellan.DataBind;

/// <summary>
/// A view model: named entries that screens show and call. An entry is an <see cref="IProperty"/> whose changes views follow, an
/// <see cref="Action"/> that buttons run, or any other object as a constant.
/// </summary>
public abstract class AbstractContext : IStringIdentity
{
    private Dictionary<string, object?>? _dictionary;

    public abstract string ID { get; }

    /// <summary>The entries by name, created when they are first needed.</summary>
    public Dictionary<string, object?> Dictionary => _dictionary ??= GetDictionary();

    /// <summary>Returns the entry with this name, or null if there is none.</summary>
    public object? this[string key] => Dictionary.GetValueOrDefault(key);

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out object? value) => Dictionary.TryGetValue(key, out value);

    /// <summary>
    /// Returns whether views show an outdated value of an entry, because the context hasn't been told of a change. Always false for entries
    /// whose value is an object with several values of its own.
    /// </summary>
    internal virtual bool IsStale(string key, out object? shown, out object? now)
    {
        shown = now = null;
        return false;
    }

    /// <summary>Creates the entries. Called once and after the constructor, so that properties already exist.</summary>
    protected abstract Dictionary<string, object?> GetDictionary();
}
