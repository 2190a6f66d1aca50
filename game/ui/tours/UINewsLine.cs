namespace Stellan.Beta;

/// <summary>Says at home that there is news, for a while in the place of the chat's line. Nothing opens without a tap, and one piece a day is enough.</summary>
public sealed class UINewsLine : Component
{
    private const string DayKey = "News.Day";
    private const double SecondsOfPeace = 4;
    private const float SecondsShown = 15;

    private static readonly Queue<Func<News?>> Waiting = new(), WaitingAside = new();

    /// <summary>The line itself.</summary>
    [Authored(Required = true)] public SceneObject line;

    /// <summary>Says the news.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Shows whom or what it is about.</summary>
    [Authored(Required = true)] public Image icon;

    private Sprite? _usualIcon;

    private Action _open = null!;
    private float _secondsLeft;

    static UINewsLine() => World.Resetting += static () =>
    {
        Waiting.Clear();
        WaitingAside.Clear();
    };

    private static string Today => Device.LocalTime.GetDatestamp();

    /// <param name="title">Null when it is no longer new.</param>
    /// <param name="open">Shows all of it.</param>
    public static void Tell(Func<string?> title, Action open) => Waiting.Enqueue(() => title() is { } text ? new News(text, open, null) : null);

    /// <summary>For a day on which nothing else is new.</summary>
    public static void TellAside(Func<News?> find) => WaitingAside.Enqueue(find);

    public void Open()
    {
        Hide();
        _open();
    }

    protected override void OnEnable() => Hide();

    protected override void OnFrame()
    {
        if (line.ActiveSelf)
        {
            if ((_secondsLeft -= Clock.Delta) <= 0) Hide();
            return;
        }
        if (Waiting.Count + WaitingAside.Count == 0 || ProjectManager.I.UI is not { TargetEscape: UIToursWindow, SecondsOfPeace: >= SecondsOfPeace }) return;
        var find = Waiting.Count > 0 ? Waiting.Dequeue() : WaitingAside.Dequeue();
        if (Engine.Preferences.GetString(DayKey) == Today || find() is not { } news) return;
        Engine.Preferences.SetString(DayKey, Today);
        (title.Text, _open, _secondsLeft) = (news.Title, news.Open, SecondsShown);
        icon.Sprite = news.Icon ?? (_usualIcon ??= icon.Sprite);
        line.ActiveSelf = true;
    }

    private void Hide() => line.ActiveSelf = false;
}

/// <summary>One thing to tell, what a tap opens, and a picture of it; null for the usual one.</summary>
public sealed record News(string Title, Action Open, Sprite? Icon);
