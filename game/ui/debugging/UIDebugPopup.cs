using System.ComponentModel;
using System.ComponentModel.DataAnnotations;
using System.Reflection;

namespace Stellan.Beta;

public readonly record struct UIDebugRegistry(SceneObject Prefab) : IUICanvasRegistry;

// The developers' page.
public sealed partial class UISettings
{
    /// <summary>Lists the developers' options.</summary>
    [Authored] public Lazy<UIDebugPopup?>? debugPopup;

    /// <summary>One at a time.</summary>
    public void OpenDebugPopup()
    {
        if (World.Find<UIDebugPopup>() == null) UIDebugPopup.Open(new UIDebugRegistry(Template(debugPopup)));
    }
}

/// <summary>The developers' options, by category.</summary>
public sealed class UIDebugPopup : AbstractUIPopupCanvas<UIDebugPopup, UIDebugRegistry>
{
    /// <summary>Shows one option.</summary>
    [Authored(Required = true)] public UIDebugRow? rowTemplate;

    /// <summary>Holds the options.</summary>
    [Authored(Required = true)] public SceneObject? rows;

    protected override void ConstructPopup() => launchAction += () =>
    {
        var options = typeof(DebugOptions).GetMembers().Select(static m => (Member: m, m.GetCustomAttribute<CategoryAttribute>()?.Category)).Where(static o => o.Category != null);
        foreach (var (member, category) in options.OrderBy(static o => o.Category, StringComparer.Ordinal)) rowTemplate!.Copy(rows!).Set(member, category!);
    };
}

/// <summary>One option: a button, a switch or a field.</summary>
public sealed class UIDebugRow : Engine.Component
{
    /// <summary>Its name, and what it belongs to.</summary>
    [Authored(Required = true)] public Label? title, group;

    /// <summary>Runs it.</summary>
    [Authored(Required = true)] public Button? run;

    /// <summary>Turns it on and off.</summary>
    [Authored(Required = true)] public Toggle? toggle;

    /// <summary>Takes a number or a text.</summary>
    [Authored(Required = true)] public TextField? field;

    private Action? _run;
    private PropertyInfo? _property;

    public void Set(MemberInfo member, string category)
    {
        (title!.Text, group!.Text) = (member.Name, category);
        _run = (member as MethodInfo)?.CreateDelegate<Action>(DebugOptions.Current);
        _property = member as PropertyInfo;
        bool isSwitch = _property?.PropertyType == typeof(bool);
        run!.Owner.ActiveSelf = _run != null;
        toggle!.Owner.ActiveSelf = isSwitch;
        field!.Owner.ActiveSelf = _property != null && !isSwitch;
        Show();
    }

    public void Run() => _run?.Invoke();

    public void Turn(bool isOn) => _property!.SetValue(DebugOptions.Current, isOn);

    /// <summary>What is no number, or not in its range, changes nothing.</summary>
    public void Write(string text)
    {
        if (_property!.PropertyType == typeof(string)) _property.SetValue(DebugOptions.Current, text);
        else if (int.TryParse(text, CultureInfo.InvariantCulture, out int number) && _property.GetCustomAttribute<RangeAttribute>()?.IsValid(number) != false) _property.SetValue(DebugOptions.Current, number);
        Show();
    }

    private void Show()
    {
        object? value = _property?.GetValue(DebugOptions.Current);
        if (value is bool isOn) toggle!.SetSilently(isOn);
        else if (value != null) field!.Text = Convert.ToString(value, CultureInfo.InvariantCulture)!;
    }
}
