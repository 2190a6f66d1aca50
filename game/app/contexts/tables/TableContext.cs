namespace Stellan.DataBind;

/// <summary>A context whose entries are defined in a table.</summary>
public abstract class TableContext<TSelf> : AbstractContext, IPingReceiver, IPingSender where TSelf : TableContext<TSelf>
{
    /// <summary>All parts.</summary>
    protected const int Always = ~0;

    private readonly ContextTable<TSelf> _table;
    private readonly IProperty[] _properties;

    protected TableContext(ContextTable<TSelf> table)
    {
        _table = table;
        _properties = new IProperty[table.Values.Count];
        for (int i = 0; i < _properties.Length; i++) _properties[i] = table.Values[i].MakeProperty();
    }

    private PingSubscriptions Subscriptions => field ??= new(this);

    internal override bool IsStale(string key, out object? shown, out object? now)
    {
        shown = now = null;
        int index = _table.Values.FindIndex(v => v.Key == key);
        if (index < 0) return false;
        (shown, now) = (_properties[index].Value, _table.Values[index].Read((TSelf)this));
        return now is string or ValueType or null && !Equals(shown, now);
    }

    /// <summary>Updates the values of some parts. Views show those that have changed during this call.</summary>
    protected virtual void Refresh(int parts = Always)
    {
        var values = _table.Values;
        for (int i = 0; i < _properties.Length; i++)
            if ((values[i].Parts & parts) != 0) values[i].Refresh((TSelf)this, _properties[i]);
    }

    protected T? Get<T>(string key) => ((Property<T>)_properties[_table.Values.IndexOf(key)]).Value;

    /// <summary>Sets a value that isn't read from an object.</summary>
    protected void Set<T>(string key, T value) => ((Property<T>)_properties[_table.Values.IndexOf(key)]).Value = value;

    protected void Listen<TMessage>(MessageAction<TMessage> action) => Subscriptions.Listen(action);

    /// <summary>
    /// Updates parts after messages about the object with this id. All contexts of a kind get each message, so the id is compared first.
    /// </summary>
    protected void Follow<TMessage>(string? id, Func<TMessage, string> idOf, int parts = Always) => Listen<TMessage>(message =>
    {
        if (idOf(message) != id) return false;
        Refresh(parts);
        return true;
    });

    /// <summary>Ends all subscriptions.</summary>
    protected void Unlisten() => Subscriptions.End();

    protected sealed override Dictionary<string, object?> GetDictionary()
    {
        var self = (TSelf)this;
        var entries = new Dictionary<string, object?>(_table.Constants.Count + _properties.Length + _table.Actions.Count, StringComparer.Ordinal);
        foreach (var (key, read) in _table.Constants) entries.Add(key, read(self));
        for (int i = 0; i < _properties.Length; i++) entries.Add(_table.Values[i].Key, _properties[i]);
        foreach (var (key, run) in _table.Actions) entries.Add(key, (Action)(() => run(self)));
        return entries;
    }
}
