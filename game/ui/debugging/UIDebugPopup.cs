using System.ComponentModel;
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
    /// <summary>A copy of it shows each option.</summary>
    [Authored(Required = true)] public UIDebugRow rowTemplate;

    /// <summary>Holds the options.</summary>
    [Authored(Required = true)] public SceneObject rows;

    protected override void ConstructPopup() => launchAction += () =>
    {
        var options = from container in DebugConsole.OptionContainers
                      from member in container.GetType().GetMembers()
                      let category = member.GetCustomAttribute<CategoryAttribute>()?.Category
                      where category != null
                      orderby category, member.GetCustomAttribute<OptionOrderAttribute>()?.Order ?? 0
                      select (container, member, category);
        foreach (var (container, member, category) in options) rowTemplate.Copy(rows).Set(container, member, category);
    };
}

/// <summary>One option: a button, a switch or a field.</summary>
public sealed class UIDebugRow : Engine.Component
{
    /// <summary>Its name, and what it belongs to.</summary>
    [Authored(Required = true)] public Label title, group;

    /// <summary>Shown for options that do something at once.</summary>
    [Authored(Required = true)] public Button run;

    /// <summary>Turns it on and off.</summary>
    [Authored(Required = true)] public Toggle toggle;

    /// <summary>Takes a number or a text.</summary>
    [Authored(Required = true)] public TextField field;

    /// <summary>Holds the buttons that count a number up and down.</summary>
    [Authored(Required = true)] public SceneObject steps;

    private INotifyPropertyChanged _container = null!;
    private Action? _run;
    private PropertyInfo? _property;

    private int Step => _property?.GetCustomAttribute<OptionStepAttribute>()?.Step ?? 0;

    public void Set(INotifyPropertyChanged container, MemberInfo member, string category)
    {
        _container = container;
        (title.Text, group.Text) = (member.GetCustomAttribute<OptionNameAttribute>()?.Name ?? member.Name, category);
        _run = (member as MethodInfo)?.CreateDelegate<Action>(container);
        _property = member as PropertyInfo;
        bool isSwitch = _property?.PropertyType == typeof(bool);
        run.Owner.ActiveSelf = _run != null;
        toggle.Owner.ActiveSelf = isSwitch;
        field.Owner.ActiveSelf = _property != null && !isSwitch;
        steps.ActiveSelf = Step != 0;
        container.PropertyChanged += OnChanged;
        Show();
    }

    public void Run() => _run?.Invoke();

    public void Turn(bool isOn) => _property!.SetValue(_container, isOn);

    /// <summary>What is no number, or not in its range, changes nothing.</summary>
    public void Write(string text)
    {
        if (_property!.PropertyType == typeof(string)) _property.SetValue(_container, text);
        else if (int.TryParse(text, CultureInfo.InvariantCulture, out int number)) Write(number);
        Show();
    }

    /// <param name="steps">1 for up, -1 for down.</param>
    public void Count(int steps)
    {
        Write((int)_property!.GetValue(_container)! + steps * Step);
        Show();
    }

    protected override void OnDestroy() => _container.PropertyChanged -= OnChanged;

    private void Write(int number)
    {
        if (_property!.GetCustomAttribute<OptionRangeAttribute>()?.Contains(number) != false) _property!.SetValue(_container, number);
    }

    private void OnChanged(object? sender, PropertyChangedEventArgs e)
    {
        if (e.PropertyName == _property?.Name) Show();
    }

    private void Show()
    {
        object? value = _property?.GetValue(_container);
        if (value is bool isOn) toggle.SetSilently(isOn);
        else if (value != null) field.Text = Convert.ToString(value, CultureInfo.InvariantCulture)!;
    }
}
