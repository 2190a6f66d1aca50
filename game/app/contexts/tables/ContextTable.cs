namespace Stellan.DataBind;

/// <summary>Names a context's entries, for the content check.</summary>
internal interface IHasKeys
{
    IEnumerable<string> Keys { get; }
}

/// <summary>
/// Everything that one kind of context publishes, written once: constants, values with the parts that they belong to,
/// and actions. Values of a part are read anew together.
/// </summary>
public sealed class ContextTable<TContext> : IHasKeys
{
    public ContextConstants<TContext> Constants { get; } = [];

    public ContextValues<TContext> Values { get; } = [];

    public ContextActions<TContext> Actions { get; } = [];

    public IEnumerable<string> Keys => [.. Constants.Select(static c => c.Key), .. Values.Select(static v => v.Key), .. Actions.Select(static a => a.Key)];
}

/// <summary>Entries that never change, read when the first view asks for one.</summary>
public sealed class ContextConstants<TContext> : List<(string Key, Func<TContext, object?> Read)>
{
    public void Add(string key, Func<TContext, object?> read) => Add((key, read));

    /// <summary>All entries of something that the context has.</summary>
    public void Add<TOther>(ContextConstants<TOther> others, Func<TContext, TOther> find)
    {
        foreach (var (key, read) in others) Add(key, c => read(find(c)));
    }
}

public sealed class ContextActions<TContext> : List<(string Key, Action<TContext> Run)>
{
    public void Add(string key, Action<TContext> run) => Add((key, run));
}

/// <summary>Entries that views follow.</summary>
public sealed class ContextValues<TContext> : List<ContextValue<TContext>>
{
    /// <summary>The part of values that are read anew whatever changed.</summary>
    public const int Always = ~0;

    private Dictionary<string, int>? _indices;

    public void Add<T>(string key, Func<TContext, T?> read) => Add(key, Always, read);

    public void Add<T>(string key, int parts, Func<TContext, T?> read) => Add(new ContextValue<TContext, T>(key, parts, read));

    /// <summary>All entries of something that the context has.</summary>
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

/// <summary>One entry that views follow: where its value comes from, the same for all contexts of a kind.</summary>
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
        // To a property null over null is a change; here it is none.
        if (value is not null || typed.Value is not null) typed.Value = value;
    }

    public override object? Read(TContext context) => read(context);

    public override ContextValue<TOuter> Of<TOuter>(int outerParts, Func<TOuter, TContext> find) => new ContextValue<TOuter, T>(Key, outerParts, c => read(find(c)));
}
