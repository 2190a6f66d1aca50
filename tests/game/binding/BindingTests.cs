using Tests;

namespace Game.Tests.Binding;

/// <summary>A context with one entry of each kind.</summary>
public sealed class PurseContext : AbstractContext
{
    public Property<int> Gold { get; } = new() { Value = 5 };
    public Property<object> Word { get; } = new();
    public int Spent { get; private set; }
    public int Built { get; private set; }

    public override string ID => "Purse";

    protected override Dictionary<string, object?> GetDictionary()
    {
        Built++;
        return new Dictionary<string, object?> { ["Gold"] = Gold, ["Word"] = Word, ["Owner"] = "Bram", ["Spend"] = (Action)(() => Spent++) };
    }
}

public sealed class PurseHolder : ContextHolder<PurseContext>;

public sealed class BindingTests : WorldTest
{
    private readonly PurseContext _purse = new();

    [Fact]
    public void A_change_is_shown_inside_the_assignment_also_by_hidden_views()
    {
        var view = Show("""<Label name="Gold" bind="Gold"/><Object name="Rich" anchor="center"/><GameObjectComparisonActiveSetter key="Gold" value="10" activeOnTrue="Rich"/>""");
        _purse.Gold.Value = 7;
        Assert.Equal("7", Text(view));
        view.ActiveSelf = false;
        _purse.Gold.Value = 12;
        Assert.Equal(("12", true), (Text(view), view.Find("Rich")!.ActiveSelf));
        _purse.Gold.Value = 10;
        Assert.False(view.Find("Rich")!.ActiveSelf);
        Assert.Equal(1, _purse.Built);
    }

    [Fact]
    public void Views_let_go_of_a_context_that_is_taken_away()
    {
        var view = Show("""<Label name="Gold" bind="Gold"/>""");
        var holder = view.Get<ContextHolder>()!;
        holder.Context = _purse;
        Assert.Single(_purse.Gold.OnValueChangedAction!.GetInvocationList());
        holder.Context = null;
        _purse.Gold.Value = 8;
        Assert.Equal(("5", null), (Text(view), _purse.Gold.OnValueChangedAction));
        holder.Context = _purse;
        Assert.Equal("8", Text(view));
        view.Destroy();
        Run();
        Assert.Null(_purse.Gold.OnValueChangedAction);
    }

    [Fact]
    public void Equal_values_change_nothing_but_null_over_null_counts()
    {
        var calls = new List<(object?, object?)>();
        _purse.Gold.OnValueChangedAction += (from, to) => calls.Add((from, to));
        _purse.Word.OnValueChangedAction += (from, to) => calls.Add((from, to));
        _purse.Gold.Value = 5;
        _purse.Word.Value = null;
        _purse.Word.Value = 3;
        _purse.Word.Value = 3;
        ((IProperty)_purse.Gold).Value = 6;
        Assert.Throws<InvalidCastException>(() => ((IProperty)_purse.Gold).Value = "many");
        Assert.Equal([(null, null), (null, 3), (5, 6)], calls);
        Assert.Equal(6, _purse.Gold.Value);
    }

    /// <summary>What a label says for 1,234,567 gold; the word stays null.</summary>
    [Theory]
    [InlineData("""bind="Gold" """, "1234567")]
    [InlineData("""bind="Gold" format="{0:N0} gold" """, "1,234,567 gold")]
    [InlineData("""bind="Owner Gold" format="{0}: {1:N0}" """, "Bram: 1,234,567")]
    [InlineData("""bind="Word" """, "")]
    [InlineData("""bind="Word" format="[{0}]" """, "[]")]
    [InlineData("""textKey="Purse" bind="Gold:N0 Owner" """, "Bram has 1,234,567")]
    [InlineData("""bind="Owner" isTextKey="true" """, "Bram the Bold")]
    public void Labels_write_values_as_they_are_told(string attributes, string text)
    {
        Localization.InitializeByTexts(["Key\tEnglish\nPurse\t{1} has {0}\nBram\tBram the Bold\n"], null);
        Localization.Language = DeviceLanguage.English;
        _purse.Gold.Value = 1234567;
        Assert.Equal(text, Text(Show($"""<Label name="Gold" {attributes}/>""")));
    }

    [Fact]
    public void A_label_forgets_the_last_text_when_there_is_none_any_more()
    {
        _purse.Word.Value = "Common.Confirm";
        var view = Show("""<Label name="Gold" bind="Word" isTextKey="true"/>""");
        Assert.NotEqual("", Text(view));
        _purse.Word.Value = "";
        Assert.Equal("", Text(view));
    }

    [Fact]
    public void A_bound_button_obeys_its_switch_and_the_keyboard()
    {
        var button = Show("""<Object name="Spend" size="90 90"><Button bind="Spend"/></Object>""").Find("Spend")!;
        Run();
        Pointer.Tap(button);
        Run(0.1);
        button.Get<Button>()!.Submit();
        Assert.Equal(2, _purse.Spent);
        Run();
        button.Get<Button>()!.IsInteractable = false;
        Pointer.Tap(button);
        Assert.Equal(2, _purse.Spent);
        button.Get<PointerSetter>()!.OnPointerClick(null);
        Assert.Equal(3, _purse.Spent);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_end_of_a_press_counts_once_even_if_the_object_is_hidden_before(bool isHidden)
    {
        var button = Show("""<Object name="Spend" size="90 90"><Box/><PointerSetter key="Spend" pointerType="OnPointerUp"/></Object>""").Find("Spend")!;
        Run();
        var place = Pointer.FindPoint(button)!.Value;
        InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = place });
        Run();
        Assert.Equal(0, _purse.Spent);
        if (isHidden) button.ActiveSelf = false;
        Assert.Equal(isHidden ? 1 : 0, _purse.Spent);
        InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = place });
        Run();
        Assert.Equal(1, _purse.Spent);
    }

    private static string Text(SceneObject view) => view.Find("Gold")!.Get<Label>()!.Text;

    private SceneObject Show(string contents)
    {
        var view = Content.Read($"""<Object anchor="stretch"><Canvas/><PurseHolder/>{contents.Replace("<Label ", "<Label anchor=\"center\" ", StringComparison.Ordinal)}</Object>""", "View").Copy();
        view.Get<ContextHolder>()!.Context = _purse;
        return view;
    }
}
