using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>A line of text with a caret and a selection. The caret moves by whole characters, however many code units they take.</summary>
internal sealed class TextEdit
{
    private int _anchor;

    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    public int Limit { get; set; }

    public int SelectionStart => Math.Min(_anchor, Caret);

    public int SelectionEnd => Math.Max(_anchor, Caret);

    public string SelectedText => Text[SelectionStart..SelectionEnd];

    /// <summary>Position of the caret after a step to the left.</summary>
    public int Before
    {
        get
        {
            int at = 0;
            while (at < Caret && Next(Text, at) < Caret) at = Next(Text, at);
            return at;
        }
    }

    public int After => Next(Text, Caret);

    public static int Next(string text, int at) => at >= text.Length ? text.Length : at + StringInfo.GetNextTextElementLength(text, at);

    public void MoveTo(int caret, bool selects)
    {
        Caret = Math.Clamp(caret, 0, Text.Length);
        if (!selects) _anchor = Caret;
    }

    public void SelectAll() => (_anchor, Caret) = (0, Text.Length);

    /// <summary>Replaces the whole text. Returns false if nothing has changed.</summary>
    public bool Set(string text)
    {
        string former = Text;
        (Text, Caret, _anchor) = ("", 0, 0);
        Insert(text);
        return Text != former;
    }

    /// <summary>Replaces the selection with as much of the text as the limit allows. Returns false if nothing has changed.</summary>
    public bool Insert(string text)
    {
        string former = Text;
        text = OneLine(text);
        string rest = Text.Remove(SelectionStart, SelectionEnd - SelectionStart);
        if (Limit > 0)
        {
            int room = Math.Max(0, Limit - rest.Length), end = 0;
            while (end < text.Length && Next(text, end) <= room) end = Next(text, end);
            text = text[..end];
        }
        int at = SelectionStart;
        Text = rest.Insert(at, text);
        MoveTo(at + text.Length, false);
        return Text != former;
    }

    /// <summary>Deletes the selection or, if there is none, the text between the caret and <paramref name="to"/>.</summary>
    public bool Delete(int to)
    {
        if (_anchor == Caret) _anchor = to;
        return Insert("");
    }

    private static string OneLine(string text)
    {
        var line = new StringBuilder(text.Length);
        foreach (char c in text)
        {
            if (c is '\n' or '\t') line.Append(' ');
            else if (!char.IsControl(c)) line.Append(c);
        }
        return line.ToString();
    }
}
