namespace Stellan.DataBind;

/// <summary>Lists the names of a context's entries, for the content check.</summary>
internal interface IHasKeys
{
    IEnumerable<string> Keys { get; }
}

/// <summary>
/// All entries of one kind of context, defined once: constants, values and actions. Values belong to parts, which are updated together.
/// </summary>
public sealed class ContextTable<TContext> : IHasKeys
{
    public ContextConstants<TContext> Constants { get; } = [];

    public ContextValues<TContext> Values { get; } = [];

    public ContextActions<TContext> Actions { get; } = [];

    public IEnumerable<string> Keys => [.. Constants.Select(static c => c.Key), .. Values.Select(static v => v.Key), .. Actions.Select(static a => a.Key)];
}

/// <summary>Entries that never change. They are read when a view first needs any entry.</summary>
public sealed class ContextConstants<TContext> : List<(string Key, Func<TContext, object?> Read)>
{
    public void Add(string key, Func<TContext, object?> read) => Add((key, read));

    /// <summary>Adds the entries of an object that belongs to the context.</summary>
    public void Add<TOther>(ContextConstants<TOther> others, Func<TContext, TOther> find)
    {
        foreach (var (key, read) in others) Add(key, c => read(find(c)));
    }
}

public sealed class ContextActions<TContext> : List<(string Key, Action<TContext> Run)>
{
    public void Add(string key, Action<TContext> run) => Add((key, run));
}

/// <summary>Entries whose changes views follow.</summary>
public sealed class ContextValues<TContext> : List<ContextValue<TContext>>
{
    /// <summary>The part of values that are read at every update.</summary>
    public const int Always = ~0;

    private Dictionary<string, int>? _indices;

    public void Add<T>(string key, Func<TContext, T?> read) => Add(key, Always, read);

    public void Add<T>(string key, int parts, Func<TContext, T?> read) => Add(new ContextValue<TContext, T>(key, parts, read));

    /// <summary>Adds the entries of an object that belongs to the context.</summary>
    public void Add<TOther>(ContextValues<TOther> others, Func<TContext, TOther> find) => Add(others, Always, find);

    public void Add<TOther>(ContextValues<TOther> others, int parts, Func<TContext, TOther> find)
    {
        foreach (var other in others) Add(other.Of(parts, find));
    }

    public int IndexOf(string key)
    {
        if (_indices != null) return _indices[key];
        _indices = new Dictionary<string, int>(Count, StringComparer.Ordinal);
        for (int i = 0; i < Count; i++) _indices.Add(this[i].Key, i);
        return _indices[key];
    }
}

/// <summary>An entry whose changes views follow. Defines how its value is read, and is shared by all contexts of a kind.</summary>
public abstract class ContextValue<TContext>(string key, int parts)
{
    public string Key => key;

    public int Parts => parts;

    public abstract IProperty MakeProperty();

    public abstract void Refresh(TContext context, IProperty property);

    public abstract object? Read(TContext context);

    public abstract ContextValue<TOuter> Of<TOuter>(int outerParts, Func<TOuter, TContext> find);
}

public sealed class ContextValue<TContext, T>(string key, int parts, Func<TContext, T?> read) : ContextValue<TContext>(key, parts)
{
    public override IProperty MakeProperty() => new Property<T>();

    public override void Refresh(TContext context, IProperty property)
    {
        var (typed, value) = ((Property<T>)property, read(context));
        // A property treats null after null as a change, which isn't wanted here.
        if (value is not null || typed.Value is not null) typed.Value = value;
    }

    public override object? Read(TContext context) => read(context);

    public override ContextValue<TOuter> Of<TOuter>(int outerParts, Func<TOuter, TContext> find) => new ContextValue<TOuter, T>(Key, outerParts, c => read(find(c)));
}
