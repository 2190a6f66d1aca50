namespace Stellan.DataBind;

/// <summary>Shows the time left until a bound date. It is negative once the date has passed.</summary>
public sealed class ServerTimeDiffSetter : AbstractSetter
{
    private const string DefaultFormat = "c";

    /// <summary>The label; the one on the same object if left out.</summary>
    [Authored] public Label? reference;

    /// <summary>Whether <see cref="format"/> is used.</summary>
    [Authored] public bool useFormat;

    /// <summary>Whether <see cref="format"/> is a text key.</summary>
    [Authored] public bool formatIsLocalizationKey;

    /// <summary>Format of the time; empty for days, hours, minutes and seconds.</summary>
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
