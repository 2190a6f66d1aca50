using Tests;

namespace Game.Tests.Binding;

public sealed class ValueContext : AbstractContext
{
    public Property<object> Value { get; } = new();

    public override string ID => "Value";

    protected override Dictionary<string, object?> GetDictionary() => new() { ["Value"] = Value };
}

/// <summary>Setters that choose what is visible, each given one value after the other.</summary>
public sealed class SetterTests : WorldTest
{
    private readonly ValueContext _context = new();

    /// <summary>Setter, value, the letters of the objects that are visible, and the errors it causes.</summary>
    public static TheoryData<string, object?, string, int> Choices => new()
    {
        { """<GameObjectActiveSetter key="Value" activeOnTrue="A" activeOnFalse="B C"/>""", true, "A", 0 },
        { """<GameObjectActiveSetter key="Value" activeOnTrue="A" activeOnFalse="B C"/>""", "TRUE", "A", 0 },
        { """<GameObjectActiveSetter key="Value" activeOnTrue="A" activeOnFalse="B C"/>""", 0L, "BC", 0 },
        { """<GameObjectActiveSetter key="Value" activeOnTrue="A" activeOnFalse="B C"/>""", "yes", "BC", 1 },
        { """<GameObjectActiveSetter key="Value" activeOnTrue="A" activeOnFalse="B C"/>""", 'x', "BC", 1 },
        { """<GameObjectComparisonActiveSetter key="Value" value="3" comparison="GreaterOrEqual" activeOnTrue="A" activeOnFalse="B C"/>""", 3, "A", 0 },
        { """<GameObjectComparisonActiveSetter key="Value" value="3" comparison="GreaterOrEqual" activeOnTrue="A" activeOnFalse="B C"/>""", 2.5f, "BC", 0 },
        { """<GameObjectComparisonActiveSetter key="Value" value="3" comparison="Less" activeOnTrue="A" activeOnFalse="B C"/>""", "4", "A", 1 },
        { """<GameObjectSelectSetter key="Value" candidate="A B C"/>""", 1, "B", 0 },
        { """<GameObjectSelectSetter key="Value" candidate="A B C"/>""", 5, "", 0 },
        { """<GameObjectMatchSelectSetter key="Value"><pairs key="Fire" value="A"/><pairs key="Wind" value="B"/></GameObjectMatchSelectSetter>""", "Wind", "BC", 0 },
        { """<GameObjectMatchSelectSetter key="Value"><pairs key="Fire" value="A"/><pairs key="Wind" value="B"/></GameObjectMatchSelectSetter>""", "wind", "C", 0 },
    };

    [Theory]
    [MemberData(nameof(Choices))]
    public void Choose_what_is_visible(string setter, object? value, string visible, int errors)
    {
        _context.Value.Value = 0;
        var view = Content.Read($"""<Object><ContextHolder/>{setter}<Object name="A"/><Object name="B"/><Object name="C"/></Object>""", "View").Copy();
        view.Get<ContextHolder>()!.Context = _context;
        TakeErrors();
        _context.Value.Value = value;
        Assert.Equal(visible, string.Concat(view.Children.Where(static c => c.ActiveSelf).Select(static c => c.Name)));
        Assert.Equal(errors, TakeErrors().Count);
    }
}
