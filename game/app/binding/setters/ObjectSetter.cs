namespace Stellan.DataBind;

/// <summary>Takes the arguments of a text from <see cref="ObjectSetter"/>s.</summary>
public interface IObjectRetriever
{
    void OnValueChanged(int index, object? value);
}

/// <summary>Hands a bound value on to texts as one of their arguments.</summary>
public sealed class ObjectSetter : AbstractSetter
{
    /// <summary>Puts the value into <see cref="format"/> first.</summary>
    [Authored] public bool asStringFormat;

    /// <summary>A format with the value as {0}; number formats apply.</summary>
    [Authored] public string format = "";

    private Action<int, object?>? _onValueChanged;
    private object? _value;
    private int _index;

    /// <summary>From now on the retriever gets the value, the current one at once.</summary>
    public void Connect(IObjectRetriever retriever, int index)
    {
        _index = index;
        _onValueChanged += retriever.OnValueChanged;
        _onValueChanged(_index, _value);
    }

    public void Disconnect(IObjectRetriever retriever) => _onValueChanged -= retriever.OnValueChanged;

    protected override void OnValueChanged(object? from, object? to)
    {
        _value = asStringFormat ? string.Format(CultureInfo.InvariantCulture, format, to) : to;
        _onValueChanged?.Invoke(_index, _value);
    }
}
