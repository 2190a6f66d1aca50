namespace Stellan.Beta;

/// <summary>Says at home that there is news, in the place of the chat's line until the player turns to something else. Nothing opens without a tap, and one piece a day is enough.</summary>
public sealed class UINewsLine : Component
{
    private const string DayKey = "News.Day";

    /// <summary>So long somebody needs who reads it.</summary>
    private const float SecondsToRead = 15;

    /// <summary>Who has done nothing for so long isn't about to click.</summary>
    private const double SecondsOfRest = 60;

    /// <summary>What stands there now has to be seen before it takes a click.</summary>
    private const double SecondsToNotice = 1;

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
        if (!line.ActiveSelf) return;
        // Whoever has something open over it hasn't read it.
        if (!Turn.Line.IsHere)
        {
            HideOnceRead();
            return;
        }
        float before = _secondsLeft;
        _secondsLeft -= Clock.RealDelta;
        // Each second the words follow the player's language, and what was read elsewhere is no news.
        if ((int)before != (int)_secondsLeft) title.Text = _news.Title() ?? "";
        // The chat's line comes back for whoever only watches.
        if (title.Text != "" && !(_secondsLeft <= 0 && Floor.HasRested(SecondsOfRest))) return;
        Hide();
        Pointer.Rest(line.Parent!, SecondsToNotice);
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
        icon.Sprite = news.Icon?.Invoke() ?? (_usualIcon ??= icon.Sprite);
        line.ActiveSelf = true;
        Pointer.Rest(line.Parent!, SecondsToNotice);
    }

    /// <summary>Never under somebody's hand: he would open the chat.</summary>
    private void HideOnceRead()
    {
        if (_secondsLeft <= 0) Hide();
    }

    private void Hide() => line.ActiveSelf = false;
}

/// <summary>A thing to tell, null when it is no longer new; what a tap opens; and its picture, if it has one of its own.</summary>
public sealed record News(Func<string?> Title, Action Open, Func<Sprite?>? Icon = null);
