using System.ComponentModel;
using System.Reflection;

namespace Stellan.Beta;

public readonly record struct UIDebugRegistry(SceneObject Prefab) : IUICanvasRegistry;

// The developers' page.
public sealed partial class UISettings
{
    /// <summary>Lists the developers' options.</summary>
    [Authored] public Lazy<UIDebugPopup?>? debugPopup;

    /// <summary>Opens the page, unless it is already open.</summary>
    public void OpenDebugPopup()
    {
        if (World.Find<UIDebugPopup>() == null) UIDebugPopup.Open(new UIDebugRegistry(Template(debugPopup)));
    }
}

/// <summary>Lists the developers' options by category.</summary>
public sealed class UIDebugPopup : AbstractUIPopupCanvas<UIDebugPopup, UIDebugRegistry>
{
    /// <summary>Template of an option.</summary>
    [Authored(Required = true)] public UIDebugRow rowTemplate;

    /// <summary>Contains the options.</summary>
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
    /// <summary>Show the option's name and its category.</summary>
    [Authored(Required = true)] public Label title, group;

    /// <summary>Runs the option. Shown for options that do something at once.</summary>
    [Authored(Required = true)] public Button run;

    /// <summary>Switches the option on and off.</summary>
    [Authored(Required = true)] public Toggle toggle;

    /// <summary>Takes the option's number or text.</summary>
    [Authored(Required = true)] public TextField field;

    /// <summary>Contains the buttons that change a number step by step.</summary>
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

    /// <summary>Sets the option's value. Does nothing if a number is expected and the text isn't one, or is out of its range.</summary>
    public void Write(string text)
    {
        if (_property!.PropertyType == typeof(string)) _property.SetValue(_container, text);
        else if (int.TryParse(text, CultureInfo.InvariantCulture, out int number)) Write(number);
        Show();
    }

    /// <summary>Changes the number by the option's step.</summary>
    /// <param name="steps">1 to increase the number, -1 to decrease it.</param>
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
