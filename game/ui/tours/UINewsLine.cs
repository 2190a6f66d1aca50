namespace Stellan.Beta;

/// <summary>
/// Announces news at home in place of the chat's line, until the player turns to something else. Nothing opens without a press, and there
/// is at most one piece of news a day.
/// </summary>
public sealed class UINewsLine : Component
{
    private const string DayKey = "News.Day";

    /// <summary>Time in seconds that a player needs to read the line.</summary>
    private const float SecondsToRead = 15;

    /// <summary>Time in seconds without a press after which the player isn't expected to press just now.</summary>
    private const double SecondsOfRest = 60;

    private static UINewsLine? _instance;

    /// <summary>The line with the news.</summary>
    [Authored(Required = true)] public SceneObject line;

    /// <summary>Says the news.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Shows whom the news is about.</summary>
    [Authored(Required = true)] public Image icon;

    private News _news = null!;
    private Sprite? _usualIcon;
    private float _secondsLeft;

    static UINewsLine() => World.Resetting += static () => _instance = null;

    private static string Today => Device.LocalTime.GetDatestamp();

    /// <param name="title">Returns the text, or null if the news is outdated.</param>
    /// <param name="open">Opens the full news.</param>
    public static void Tell(Func<string?> title, Action open) => Tell(Turn.Line, new News(title, open));

    /// <summary>Announces something less important, on a day without other news.</summary>
    public static void TellAside(News news) => Tell(Turn.LineAside, news);

    public void Open()
    {
        Hide();
        _news.Open();
    }

    protected override void OnCreate() => (_instance, _usualIcon) = (this, icon.Sprite);

    protected override void OnEnable() => Meaning.Set(line.Parent!, line.ActiveSelf ? _news : null);

    protected override void OnFrame()
    {
        if (!line.ActiveSelf) return;
        // While something covers the line, the player can't read it, so that its time stands still.
        if (!Turn.Line.IsHere)
        {
            HideOnceRead();
            return;
        }
        float before = _secondsLeft;
        _secondsLeft -= Clock.RealDelta;
        // The text is updated every second, because the player may change the language, or read the news elsewhere.
        if ((int)before != (int)_secondsLeft) title.Text = _news.Title() ?? "";
        // For players who only watch, the chat's line returns after a while.
        if (title.Text != "" && !(_secondsLeft <= 0 && Clock.RealSeconds - Pointer.LastPress.At >= SecondsOfRest)) return;
        Hide();
    }

    protected override void OnDisable() => HideOnceRead();

    private static void Tell(Turn turn, News news) => Floor.Ask(turn, () =>
    {
        if (Engine.Preferences.GetString(DayKey) != Today && news.Title() is { } text) _instance!.Show(news, text);
        return null;
    }, isReady: static () => _instance is { line.ActiveSelf: false });

    private void Show(News news, string text)
    {
        Engine.Preferences.SetString(DayKey, Today);
        (_news, title.Text, _secondsLeft) = (news, text, SecondsToRead);
        icon.Sprite = news.Icon?.Invoke() ?? _usualIcon;
        line.ActiveSelf = true;
        Meaning.Set(line.Parent!, _news);
    }

    /// <summary>
    /// Hides the line if the player has had time to read it. This happens only while the line is out of sight, because a press on the news
    /// would otherwise open the chat.
    /// </summary>
    private void HideOnceRead()
    {
        if (_secondsLeft <= 0) Hide();
    }

    private void Hide()
    {
        line.ActiveSelf = false;
        Meaning.Set(line.Parent!, null);
    }
}

/// <summary>
/// News for the line: its text, which is null if it is outdated, what a press opens, and a picture, if it has one of its own.
/// </summary>
public sealed record News(Func<string?> Title, Action Open, Func<Sprite?>? Icon = null);
