namespace Autoplay;

/// <summary>The game's short answers lie on no number that can be read: it may be the one that has just changed.</summary>
public sealed class AnswerRule(Witness witness) : Rule(witness)
{
    /// <summary>Until it has come in.</summary>
    private const double SecondsToCome = 0.3;

    /// <summary>Pixels of a number's edge.</summary>
    private const float Tolerance = 2;

    private (string Text, AbstractUICanvas? Page) _answer;

    /// <summary>Numbers that stood there when it came: it can't know where a list moves next.</summary>
    private List<(Label Number, Rect Place)> _numbers = [];

    private double _since;

    public override void Begin() => _answer = default;

    public override void Look()
    {
        if (!UIMessageOverlay.HasInstance || UIMessageOverlay.I!.container!.Children.FirstOrDefault(static o => o.IsActive) is not { } answer)
        {
            _answer = default;
            return;
        }
        string text = answer.Get<UIMessageOverlayItem>()!.title!.Text;
        if (text != _answer.Text) (_answer, _since, _numbers) = ((text, Witness.Top), Clock.RealSeconds, [.. (Witness.Top?.Owner.AllBelow<Label>(false) ?? []).Where(static l => l.Text.Any(char.IsAsciiDigit) && Sight.IsSeen(l.Owner)).Select(static l => (l, Sight.LettersOf(l)))]);
        // Whatever opened meanwhile was asked for.
        if (Clock.RealSeconds < _since + SecondsToCome || Witness.Top is not { } page || page != _answer.Page) return;
        _since = double.PositiveInfinity;
        var place = Sight.PixelsOf(answer).Inset(Tolerance);
        if (_numbers.Find(n => n.Number is { Exists: true, IsRunning: true } && n.Place.Overlaps(place) && Sight.LettersOf(n.Number) == n.Place && Sight.IsSeen(n.Number.Owner)).Number is { } number)
            Tell($"\"{text}\" lies on \"{number.Text}\" ({number.Owner.Path})");
    }
}
