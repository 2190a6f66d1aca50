namespace Stellan.Beta;

/// <summary>Says at home that there is news, for a while in the place of the chat's line. Nothing opens without a tap, and one piece a day is enough.</summary>
public sealed class UINewsLine : Component
{
    private const string DayKey = "News.Day";
    private const float SecondsShown = 15;

    private static UINewsLine? _instance;

    /// <summary>The line itself, and what says the news.</summary>
    [Authored(Required = true)] public SceneObject line;

    /// <summary>Says the news.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Shows whom it is about.</summary>
    [Authored(Required = true)] public Image icon;

    private News _news = null!;
    private Sprite? _usualIcon;
    private float _secondsLeft;

    static UINewsLine() => World.Resetting += static () => _instance = null;

    private static string Today => Device.LocalTime.GetDatestamp();

    /// <param name="title">Null when it is no longer new.</param>
    /// <param name="open">Shows all of it.</param>
    public static void Tell(Func<string?> title, Action open) => Tell(Turn.Line, new News(title, open));

    /// <summary>For a day on which nothing else is new.</summary>
    public static void TellAside(News news) => Tell(Turn.LineAside, news);

    public void Open()
    {
        Hide();
        _news.Open();
    }

    protected override void OnCreate() => _instance = this;

    protected override void OnFrame()
    {
        // Whoever is elsewhere, or has something open over it, hasn't read it.
        if (!line.ActiveSelf || !Turn.Line.IsHere) return;
        float before = _secondsLeft;
        _secondsLeft -= Clock.RealDelta;
        // Each second the words follow the player's language, and what was read elsewhere is no news.
        if ((int)before != (int)_secondsLeft) title.Text = _news.Title() ?? "";
        // Whoever is about to click finds it there.
        bool isOver = _secondsLeft <= 0 && (_secondsLeft < -SecondsShown || Pointer.HitTest(Pointer.Pixel) != line);
        if (isOver || title.Text == "") Hide();
    }

    private static void Tell(Turn turn, News news) => Floor.Ask(turn, () =>
    {
        if (Engine.Preferences.GetString(DayKey) != Today && news.Title() is { } text) _instance!.Show(news, text);
        return null;
    }, isReady: static () => _instance is { line.ActiveSelf: false });

    private void Show(News news, string text)
    {
        Engine.Preferences.SetString(DayKey, Today);
        (_news, title.Text, _secondsLeft) = (news, text, SecondsShown);
        icon.Sprite = news.Icon?.Invoke() ?? (_usualIcon ??= icon.Sprite);
        line.ActiveSelf = true;
    }

    private void Hide() => line.ActiveSelf = false;
}

/// <summary>A thing to tell, null when it is no longer new; what a tap opens; and its picture, if it has one of its own.</summary>
public sealed record News(Func<string?> Title, Action Open, Func<Sprite?>? Icon = null);
