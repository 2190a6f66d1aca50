namespace Autoplay;

/// <summary>
/// Checks that the game's short messages don't cover a number on the page, because this may be the number that has just changed.
/// </summary>
public sealed class AnswerRule(Witness witness) : Rule(witness)
{
    /// <summary>Time, in real seconds, until a message has reached its place.</summary>
    private const double SecondsToCome = 0.3;

    /// <summary>Width, in pixels, of the message's edge that may cover a number.</summary>
    private const float Tolerance = 2;

    private (string Text, AbstractUICanvas? Page) _answer;

    /// <summary>
    /// Numbers that were on the page when the message came. The game can't know which numbers a list will move below the message later.
    /// </summary>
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
        if (text != _answer.Text)
        {
            var labels = Witness.Top?.Owner.AllBelow<Label>(false) ?? [];
            _answer = (text, Witness.Top);
            _since = Clock.RealSeconds;
            _numbers = [.. labels.Where(static l => l.Text.Any(char.IsAsciiDigit) && Sight.IsSeen(l.Owner)).Select(static l => (l, Sight.LettersOf(l)))];
        }
        // If another page has opened meanwhile, the player has asked for it.
        if (Clock.RealSeconds < _since + SecondsToCome || Witness.Top is not { } page || page != _answer.Page) return;
        _since = double.PositiveInfinity;
        var place = Sight.PixelsOf(answer).Inset(Tolerance);
        if (_numbers.Find(n => n.Number is { Exists: true, IsRunning: true } && n.Place.Overlaps(place) && Sight.LettersOf(n.Number) == n.Place && Sight.IsSeen(n.Number.Owner)).Number is { } number)
            Tell($"\"{text}\" lies on \"{number.Text}\" ({number.Owner.Path})");
    }
}
