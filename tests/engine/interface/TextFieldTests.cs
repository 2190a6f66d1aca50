/*
 * Checks typing, selection, the clipboard, composed characters and the end of editing in a
 * TextField. The constructor clicks into the field, so the tests begin with the focus there, and
 * Type turns a short notation into text and key events. A click at x = 250 lies behind these short
 * texts and puts the caret at their end; one at (0, 300) hits the button and takes the focus away.
 */
namespace Engine.Tests.Interface;

public sealed class TextFieldTests : ScreenTest
{
    private readonly TextField _field = new();
    private readonly List<string> _seen = [];
    /// <summary>
    /// The line break becomes a space when it is pasted: "paste d".
    /// </summary>
    private string _clipboard = "paste\nd";

    public TextFieldTests()
    {
        Add("Field", "size=600 80", null, _field);
        Add("Button", "size=100 80;offset=0 300", null, new Button());
        InputQueue.ReadClipboard = () => _clipboard;
        InputQueue.WriteClipboard = text => _clipboard = text;
        _field.OnEndEdit.Add(text => _seen.Add(text));
        Click(250, 0);
    }

    protected override void Dispose(bool disposing)
    {
        // Both delegates are static and would go on using this test's _clipboard, so empty ones
        // replace them.
        InputQueue.ReadClipboard = static () => "";
        InputQueue.WriteClipboard = static _ => { };
    }

    /// <summary>
    /// Shift+Left twice selects "lo", and y replaces it: "Hely", caret 4. The joined family emoji
    /// goes with a single Backspace.
    /// </summary>
    [Theory]
    // keys between braces; ^ holds Shift, * Control
    [InlineData("Hello{Left}{Left}{Backspace}p", "Heplo", 3)]
    [InlineData("Hello{Home}{Delete}J{End}!", "Jello!", 6)]
    [InlineData("안녕하세요{Left}{Backspace}{Backspace}", "안녕요", 2)]
    [InlineData("a👩‍👩‍👧b{Left}{Backspace}", "ab", 1)]
    [InlineData("Hello{^Left}{^Left}y", "Hely", 4)]
    [InlineData("Hello{*A}{*X}{*V}{*V}", "HelloHello", 10)]
    [InlineData("{*V}", "paste d", 7)]
    [InlineData("Hello{^Home}{Delete}", "", 0)]
    public void Keys_edit_the_text(string typed, string text, int caret)
    {
        Type(typed);
        Assert.Equal((text, caret), (_field.Text, _field.Caret));
    }

    /// <summary>
    /// A character that doesn't fit is left out whole: the emoji takes 8 UTF-16 units where one is
    /// free. Selected text that gets replaced doesn't count, so six letters of "Goodbye" fit.
    /// </summary>
    [Theory]
    [InlineData(3, "안녕하세요", "안녕하")]
    [InlineData(3, "ab👩‍👩‍👧", "ab")]
    [InlineData(6, "Hello{*A}Goodbye", "Goodby")]
    public void A_limit_keeps_whole_characters(int limit, string typed, string text)
    {
        _field.CharacterLimit = limit;
        Type(typed);
        Assert.Equal(text, _field.Text);
    }

    [Fact]
    public void The_first_touch_may_select_everything()
    {
        _field.SelectsAll = true;
        Type("Guest{Return}");
        // The click that brings the focus selects everything. The next one finds the focus there
        // and sets the caret, so "!" is appended.
        Click(250, 0);
        Assert.Equal("Guest", _field.SelectedText);
        Type("Ember");
        Click(250, 0);
        Type("!");
        Assert.Equal("Ember!", _field.Text);
    }

    [Fact]
    public void What_is_being_composed_is_no_text_yet()
    {
        Write("하", InputKind.EditingText);
        // While a character is being composed, these keys belong to the input method.
        Key("Backspace");
        Key("Return");
        Assert.Equal(("", true), (_field.Text, _field.HasFocus));

        Write("", InputKind.EditingText);
        Write("한");
        Assert.Equal("한", _field.Text);

        // A player who clicks elsewhere, for example on "Send", has finished the character.
        Write("글", InputKind.EditingText);
        Click(0, 300);
        Assert.Equal(["한글"], _seen);
    }

    [Fact]
    public void Editing_ends_with_enter_escape_or_a_click_elsewhere()
    {
        Type("One{Return}");
        Assert.Equal((false, false), (_field.HasFocus, InputQueue.WantsText));
        Click(250, 0);
        Type("Two{Escape}");
        Click(250, 0);
        Type("Three");
        Click(0, 300);
        // Escape puts back "One" and reports it, as Return does.
        Assert.Equal(["One", "One", "OneThree"], _seen);

        // The key may still be held from the page before, or from the last message.
        Click(250, 0);
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = "Return", IsRepeat = true });
        Step();
        Assert.True(_field.HasFocus);
    }

    [Fact]
    public void Typing_is_no_shortcut()
    {
        var keys = new List<string>();
        Keyboard.Shortcut += e => keys.Add(e.Key);
        Type("a{A}{F5}{Return}");
        Key("F5");
        Assert.Equal(["Return", "F5", "F5"], keys);
    }

    [Fact]
    public void A_page_over_the_field_gets_enter_and_escape_but_no_letters()
    {
        var keys = new List<string>();
        var yes = new Button { IsAnswer = true };
        yes.OnClick.Add(() => keys.Add("Yes"));
        Keyboard.Shortcut += e => keys.Add(e.Key);
        Add("Yes", "anchor=stretch", NewScreen("Popup", 1), yes);
        // Return goes to the answer button and Escape to the shortcuts, while text still reaches
        // the field below. The Space key writes nothing itself; the blank comes from the text
        // after it.
        Type("a{Space} {Return}{Escape}b");
        Assert.Equal(["Yes", "Escape"], keys);
        Assert.Equal(("a b", true), (_field.Text, _field.HasFocus));
        Assert.Empty(_seen);
    }

    /// <summary>
    /// Sends what stands outside braces as one text event and what stands inside as one key, each
    /// in a frame of its own: "Hello{^Left}y" gives Hello, Left with Shift, then y. Braces have to
    /// be closed and can't be empty.
    /// </summary>
    private void Type(string typed)
    {
        for (int at = 0; at < typed.Length;)
        {
            int end = typed.IndexOf('{', at);
            if (end < 0) end = typed.Length;
            if (end > at) Write(typed[at..end]);
            at = end;
            if (at == typed.Length) break;
            end = typed.IndexOf('}', at);
            string key = typed[(at + 1)..end];
            var modifiers = key[0] == '^' ? KeyModifiers.Shift : key[0] == '*' ? KeyModifiers.Control : 0;
            Key(key.TrimStart('^', '*'), modifiers);
            at = end + 1;
        }
    }
}
