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

    [Fact]
    public void What_comes_back_at_once_does_not_blink()
    {
        _context.Value.Value = true;
        var view = Content.Read("""<Object><ContextHolder/><GameObjectActiveSetter key="Value" activeOnTrue="A" patience="0.3"/><Object name="A"/></Object>""", "View").Copy();
        view.Get<ContextHolder>()!.Context = _context;
        Assert.Equal((true, true, true, false), (After(true, 0.1), After(false, 0.2), After(true, 0.4), After(false, 0.4)));
        Assert.True(After(true, 0.1));
        Assert.True(After(false, 0.1));
        view.ActiveSelf = false;
        Assert.False(view.Children[0].ActiveSelf);

        bool After(bool value, double seconds)
        {
            _context.Value.Value = value;
            for (double t = 0; t < seconds; t += 0.1) World.Step(0.1);
            return view.Children[0].ActiveSelf;
        }
    }
}
