namespace Stellan.DataBind;

/// <summary>One stat of a character or an item, and what it would be at another grade or level. Whatever isn't owned has no values.</summary>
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

    /// <summary>Null where there is none, or where screens don't show it.</summary>
    protected virtual int? WorkOutNextLevel() => null;

    /// <summary>Null where there is none, or where screens don't show it.</summary>
    protected virtual int? WorkOutNextGrade() => null;

    /// <summary>The number itself, or as its stat wants it written.</summary>
    private object Show(int value) => string.IsNullOrEmpty(Property.ValueFormat) ? value : string.Format(Property.ValueFormat, value);
}
