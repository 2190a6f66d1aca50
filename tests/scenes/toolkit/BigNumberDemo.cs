/*
 * Reads two big numbers from text fields, multiplies the first by the second at each call of
 * Multiply, and shows the result at the pointer and in a history. OnStart picks a random format
 * and reads both fields, then listens for keys and the right button until OnDestroy. A key changes
 * the format of later results only, since the history holds finished text.
 */
using Corvane.EngineTools.BigNumberSystem;

namespace Corvane.EngineTools.BigNumberSystemDemo;

public readonly record struct BigNumberFormatData(string Format, string Shortcut);

/// <summary>Multiplies x by y repeatedly and writes the result in one of five formats. The right button reads both values again.</summary>
public sealed class BigNumberDemo : Component
{
    private const int LinesKept = 10;

    private static readonly BigNumberFormatData[] Formats = [new("R2", "R"), new("F2", "F"), new("E2", "E"), new("T2", "T"), new("U2", "U")];

    public TextField xField = null!;
    public TextField yField = null!;
    public Label test = null!;
    public Label history = null!;
    public Label help = null!;

    private readonly Queue<string> _lines = new();
    private BigNumberFormatData _format;
    private BigNumber _x, _y;
    /// <summary>
    /// Counts the calls of Multiply since x was last read, so that the first can be told from the
    /// rest.
    /// </summary>
    private int _count;

    /// <summary>
    /// Starts a new series: count and history are cleared along with the old product. SetY leaves
    /// them, so a new y carries on from the current product.
    /// </summary>
    public void SetX()
    {
        _x = BigNumber.Parse(xField.Text);
        _count = 0;
        _lines.Clear();
        history.Text = "";
        Log.Info("x = " + _x.ToString("F0"));
    }

    public void SetY()
    {
        _y = BigNumber.Parse(yField.Text);
        Log.Info("y = " + _y.ToString("F0"));
    }

    public void Multiply()
    {
        // The first call shows x itself and multiplies only from the second on: with x = 2 and y =
        // 3 the results are 2, 6, 18.
        if (++_count > 1) _x *= _y;
        test.Text = _x.ToString(_format.Format);
        // The pointer's pixel is converted by a canvas above the label, so the label must lie
        // under one.
        test.Transform.WorldPosition = new Vector3(test.Owner.GetAbove<Canvas>()!.ToWorld(Pointer.Pixel), 0);
        test.Get<Animator>()?.SetTrigger("Play");
        if (_lines.Count > LinesKept) _lines.Dequeue();
        _lines.Enqueue(test.Text);
        history.Text = string.Join('\n', _lines);
    }

    protected override void OnStart()
    {
        Choose(Formats[Chance.Int(0, Formats.Length)]);
        ReadBoth();
        Keyboard.Shortcut += OnKey;
        Pointer.OtherButton += OnButton;
    }

    /// <summary>
    /// Takes back both handlers from OnStart, which would otherwise still be called for a destroyed
    /// component.
    /// </summary>
    protected override void OnDestroy()
    {
        Keyboard.Shortcut -= OnKey;
        Pointer.OtherButton -= OnButton;
    }

    private void OnKey(InputEvent key)
    {
        // The index is -1 for a key that belongs to no format, and such keys are ignored. Acting
        // on release gives one change for each press, even if the key is held.
        int chosen = Array.FindIndex(Formats, f => f.Shortcut == key.Key);
        if (key.Kind == InputKind.KeyUp && chosen >= 0) Choose(Formats[chosen]);
    }

    private void OnButton(InputEvent button)
    {
        if (button is { Kind: InputKind.PointerDown, Button: PointerButton.Right }) ReadBoth();
    }

    private void ReadBoth()
    {
        SetX();
        SetY();
    }

    private void Choose(BigNumberFormatData format)
    {
        _format = format;
        // The whole line is rebuilt at each choice, because the red mark has to leave the old
        // format as well as reach the new one. Records compare by value, so the match needs no
        // shared object.
        help.Text = "Shortcuts: <b>[M1]</b>Test <b>[M2]</b>Reset" + string.Concat(Formats.Select(f =>
        {
            string label = $"<b>[{f.Shortcut}]</b>ToString(\"{f.Format}\")";
            return f == _format ? $" <color=red>{label}</color>" : " " + label;
        }));
    }
}
