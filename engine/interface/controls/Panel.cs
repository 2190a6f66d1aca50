namespace Engine;

/// <summary>
/// Draws a panel, button face or frame in a named style. On a control's object it follows the control's state: the styles "NamePressed" and
/// "NameOff", if they exist, are shown while the control is pressed or disabled. All buttons share one style for "off".
/// </summary>
public sealed class Panel : Graphic
{
    private PanelStyle? _style, _pressed, _off;

    /// <summary>Style of the panel, from "ui/styles.xml".</summary>
    [Authored(Required = true)]
    public PanelStyle? Style
    {
        get => _style;
        set => (_style, _pressed, _off) = (value, null, null);
    }

    /// <summary>Colour of texts on the panel while it is disabled.</summary>
    internal Colour WordsOff => Palette.Find((_off ??= Variant("Off")).Words);

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        if (_style == null) return;
        var style = Owner.Get<Control>()?.Look switch
        {
            ControlLook.Pressed => _pressed ??= Variant("Pressed"),
            ControlLook.Off => _off ??= Variant("Off"),
            _ => _style,
        };
        painter.DrawPanel(style, area, Colour.WithAlpha(Colour.A * alpha));
    }

    private PanelStyle Variant(string ending)
    {
        string name = _style!.Name;
        if (PanelStyle.Names.Contains(name + ending)) return PanelStyle.Find(name + ending);
        return ending == "Off" && name.EndsWith("Button", StringComparison.Ordinal) ? PanelStyle.Find("ButtonOff") : _style;
    }
}
