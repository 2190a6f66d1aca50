namespace Stellan.DataBind;

/// <summary>Receives the arguments of a text from <see cref="ObjectSetter"/>s.</summary>
public interface IObjectRetriever
{
    void OnValueChanged(int index, object? value);
}

/// <summary>Passes a bound value on to texts as one of their arguments.</summary>
public sealed class ObjectSetter : AbstractSetter
{
    /// <summary>Whether the value is put into <see cref="format"/> first.</summary>
    [Authored] public bool asStringFormat;

    /// <summary>A format with {0} for the value; number formats are applied.</summary>
    [Authored] public string format = "";

    private Action<int, object?>? _onValueChanged;
    private object? _value;
    private int _index;

    /// <summary>Passes the current value to the retriever, and then each change.</summary>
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
