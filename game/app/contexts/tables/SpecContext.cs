namespace Stellan.DataBind;

/// <summary>
/// A stat of a character or an item, with its values at other grades and levels. It has no values if the player doesn't have the object.
/// </summary>
public abstract class SpecContext<TSelf, TInstance>() : InstanceContext<TSelf, TInstance>(Table)
    where TSelf : SpecContext<TSelf, TInstance> where TInstance : class, IIdentifiable
{
    protected const int ValuePart = 1, GradePart = 2;

    private static readonly ContextTable<TSelf> Table = new()
    {
        Constants =
        {
            { "NameKey", static c => c.Property.NameKey },
            { "DescriptionKey", static c => c.Property.DescKey },
        },
        Values =
        {
            { "Value", ValuePart, static c => c.Show(c.ReadValue()) },
            { "ValueOnGradeDown", GradePart, static c => c.Show(c.WorkOutLowerGrade()) },
            { "HasValueOnLevelUp", ValuePart, static c => c.WorkOutNextLevel() != null },
            { "ValueOnLevelUp", ValuePart, static c => c.WorkOutNextLevel() is { } value ? c.Show(value) : null },
            { "ValueOnGradeUp", ValuePart, static c => c.WorkOutNextGrade() is { } value ? c.Show(value) : null },
        },
    };

    public int Index { get; private set; } = -1;

    public IGameProperty Property { get; private set; } = null!;

    public void Initialize(TInstance instance, int index, IGameProperty property)
    {
        (Index, Property) = (index, property);
        Initialize(instance);
    }

    public override void Initialize(TInstance instance)
    {
        Instance = instance;
        Refresh();
        Follow();
    }

    public override void Deinitialize()
    {
        base.Deinitialize();
        (Index, Property) = (-1, null!);
    }

    protected void SetProperty(int index, IGameProperty property) => (Index, Property) = (index, property);

    protected abstract void Follow();

    protected abstract int ReadValue();

    protected abstract int WorkOutLowerGrade();

    /// <summary>Returns the value at the next level; null if there is none or screens don't show it.</summary>
    protected virtual int? WorkOutNextLevel() => null;

    /// <summary>Returns the value at the next grade; null if there is none or screens don't show it.</summary>
    protected virtual int? WorkOutNextGrade() => null;

    /// <summary>Returns the number itself, or as text if the stat has a format.</summary>
    private object Show(int value) => string.IsNullOrEmpty(Property.ValueFormat) ? value : string.Format(Property.ValueFormat, value);
}
