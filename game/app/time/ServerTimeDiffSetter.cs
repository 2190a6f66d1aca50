namespace Stellan.DataBind;

/// <summary>Shows how long it still takes until the entry's date; negative once it has passed.</summary>
public sealed class ServerTimeDiffSetter : AbstractSetter
{
    private const string DefaultFormat = "c";

    /// <summary>Shows the span; the one on the same object when left out.</summary>
    [Authored] public Label? reference;

    /// <summary>The span is written in the format below.</summary>
    [Authored] public bool useFormat;

    /// <summary>The format stands under a text key.</summary>
    [Authored] public bool formatIsLocalizationKey;

    /// <summary>How the span is written; empty for days, hours, minutes and seconds.</summary>
    [Authored] public string format = "";

    private DateTime? _valueCache;
    private string _shown = "";

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnLateFrame()
    {
        if (_valueCache is not { } date || !ProjectManager.HasInstance || ProjectManager.I.ServerTime is not { IsInitialized: true } clock) return;
        string pattern = !useFormat ? "" : formatIsLocalizationKey ? Localization.Get(format) : format;
        string text = (date - clock.UtcNow).ToString(pattern.Length == 0 ? DefaultFormat : pattern, CultureInfo.InvariantCulture);
        if (text == _shown) return;
        reference!.Text = _shown = text;
    }

    protected override void OnValueChanged(object? from, object? to) => _valueCache = to as DateTime?;
}
