using System.Text.RegularExpressions;

namespace Autoplay;

/// <summary>Taps every button that can be reached from home, once on each page, and reports what a player would stumble over.</summary>
public sealed partial class Crawl(HeadlessHost host, Script script, TextWriter report, string folder)
{
    private const double SecondsToOpen = 1.3, SecondsToClose = 0.7, SecondsToCompare = 0.3, LongestToast = 6;
    private const int MostEscapes = 30, MostLines = 40, LongestWay = 7;

    /// <summary>Buttons that aren't tapped, because they end the game, delete the account, or change how all other pages look.</summary>
    private static readonly string[] Untouched = ["Delete", "Unlink", "Language", "PowerSaver", "Exit"];

    /// <summary>
    /// Buttons that rightly do nothing here: the map is already open, no list is filtered, and a party without a formation has none to
    /// explain.
    /// </summary>
    private static readonly string[] DoneAlready = ["QuickMenu/Simple", "Filter/Window/Buttons/Reset", "/Races", "/Jobs"];

    private readonly Queue<Page> _ahead = [];
    private readonly HashSet<string> _pages = [], _touched = [], _told = [], _restless = [];
    private readonly List<string> _log = [];
    private int _taps;
    private bool _isAnswered, _isLeaving;

    /// <summary>A page, and the buttons that lead there from home.</summary>
    private readonly record struct Page(Place Place, string[] Way);

    /// <summary>
    /// Identifies a page by the open window and the pages above it, and by the selected tabs of the topmost one or the page of the map.
    /// </summary>
    private readonly record struct Place(string Screens, string Tabs)
    {
        public static Place Now
        {
            get
            {
                var screens = World.FindAll<AbstractUICanvas>().Where(static c => c is { IsActive: true, Type: CanvasType.Window }).Concat(Script.FindPages().OrderBy(static p => p.Order)).ToList();
                var tabs = screens.LastOrDefault()?.Owner.AllBelow<TabButton>(false).Where(static t => t.state == TabButton.State.Selected).Select(static t => t.Name) ?? [];
                if (screens.LastOrDefault() is IWorld map) tabs = tabs.Append($"{map.DimensionIndex}");
                return new(string.Join(" > ", screens.Select(static c => c.Name)), string.Join(' ', tabs));
            }
        }

        public string Top => $"{Screens.Split(" > ")[^1]} {Tabs}".TrimEnd();

        public bool LiesOver(Place other) => Screens.StartsWith($"{other.Screens} > ", StringComparison.Ordinal);
    }

    /// <summary>Whether the game is showing a short message at the edge of the window.</summary>
    private static bool IsAnswering => World.Find<UIMessageOverlayItem>() != null;

    /// <summary>Crawls through the game and returns the number of findings.</summary>
    public int Run(int mostTaps)
    {
        Log.Written += Hear;
        double forgave = host.ForgivesUntil;
        host.ForgivesUntil = double.PositiveInfinity;
        try
        {
            GoHome();
            Meet([]);
            while (_ahead.TryDequeue(out var page) && !host.HasEnded && _taps < mostTaps) Explore(page, mostTaps);
            GoHome();
        }
        finally
        {
            Log.Written -= Hear;
            host.ForgivesUntil = forgave;
        }
        report.WriteLine($"{_taps} taps on {_pages.Count} pages, {_told.Count} findings");
        return _told.Count;
    }

    private void Explore(Page page, int mostTaps)
    {
        if (!Return(page)) return;
        foreach (string button in FindButtons())
        {
            if (!_touched.Add($"{page.Place.Top}: {WithoutNumbers(button)}")) continue;
            if (host.HasEnded || _taps == mostTaps || !Return(page)) return;
            Try(page, button);
        }
    }

    private void Try(Page page, string button)
    {
        var before = Look();
        Rest(SecondsToCompare);
        _restless.UnionWith(Differences(before, before = Look()));
        if (!Touch(button)) return;
        _taps++;
        var after = Look();
        var reached = Place.Now;
        TellLog(page, button);
        if (host.HasEnded) Tell("the game ends", page, button);
        else if (reached == page.Place && !_isAnswered && !Array.Exists(DoneAlready, button.EndsWith) && !Differences(before, after).Except(_restless).Any()) Tell("nothing happens", page, button);
        if (host.HasEnded || reached == page.Place) return;
        if (page.Way.Length < LongestWay) Meet([.. page.Way, button]);
        if (!reached.LiesOver(page.Place)) return;
        for (int i = 0; i < MostEscapes && Place.Now.LiesOver(page.Place); i++) Leave(reached);
        var back = Place.Now;
        if (back.LiesOver(page.Place)) Tell("can't be left", page, button, reached.Top);
        // After all rewards of a tab have been claimed, the game itself switches to the next tab.
        else if (back != page.Place && !(back.Screens == page.Place.Screens && reached.Screens.EndsWith("GrantOverlay", StringComparison.Ordinal)))
            Tell("leads back elsewhere", page, button, $"{reached.Top}, then {back.Screens} {back.Tabs}");
        else if (Touch(button, times: 2) && Place.Now is var twice && twice != reached)
            Tell("leads elsewhere when tapped twice", page, button, $"{twice.Screens} {twice.Tabs}, not {reached.Screens} {reached.Tabs}");
        else if (Script.FindPages().MaxBy(static p => p.Order)?.Owner is { } top
            && top.AllBelow<Button>(false).Find(static b => b.Owner.Name == "Close" && Pointer.FindPoint(b.Owner) != null) is { } cross)
        {
            Pointer.Tap(cross.Owner);
            Rest(SecondsToClose);
            if (Place.Now == reached) Tell("its cross does nothing", page, button, reached.Top);
        }
    }

    /// <summary>
    /// Taps a button and skips the dialogue that may follow. Returns false if the button no longer exists or can't be reached.
    /// </summary>
    private bool Touch(string button, int times = 1)
    {
        for (double end = Clock.RealSeconds + LongestToast; IsAnswering && Clock.RealSeconds < end;) Rest(SecondsToCompare);
        if (World.Find(button) is not { } target || !Reveal(target)) return false;
        for (int i = 0; i < times; i++) Pointer.Tap(target);
        _isAnswered = false;
        for (double end = Clock.RealSeconds + SecondsToOpen; Clock.RealSeconds < end && !host.HasEnded; _isAnswered |= IsAnswering) host.Step();
        for (int i = 0; i < MostLines && World.Find<UIDialogueOverlay>() is { IsActive: true }; i++, _isAnswered = true) GoBack();
        return true;
    }

    /// <summary>Checks a page that hasn't been seen before for flaws, and queues it to be explored.</summary>
    private void Meet(string[] way)
    {
        var place = Place.Now;
        if (!_pages.Add(place.Top)) return;
        var page = new Page(place, way);
        foreach (string flaw in Flaws.Find()) Tell(flaw, page);
        _ahead.Enqueue(page);
    }

    private bool Return(Page page)
    {
        for (int i = 0; i < MostEscapes && Place.Now is var now && now != page.Place && now.LiesOver(page.Place); i++) GoBack();
        if (Place.Now == page.Place) return true;
        GoHome();
        return page.Way.All(step => Touch(step)) && Place.Now == page.Place;
    }

    /// <summary>Leaves a page. If the game asks whether to leave, the answer is yes.</summary>
    private void Leave(Place reached)
    {
        if (Place.Now != reached && Script.CanTap("Answers/Confirm") && !Hand.IsAskedToLeave) script.Tap("Answers/Confirm");
        GoBack();
    }

    private void GoBack() => Go(() =>
    {
        script.GoBack();
        Rest(SecondsToClose);
    });

    private void GoHome()
    {
        if (!host.HasEnded) Go(new WayHome(host, script).Go);
    }

    private void Go(Action back)
    {
        _isLeaving = true;
        back();
        _isLeaving = false;
    }

    private void Rest(double seconds)
    {
        for (double end = Clock.RealSeconds + seconds; Clock.RealSeconds < end && !host.HasEnded;) host.Step();
    }

    /// <summary>Returns the paths of all reachable buttons, except those that close a page or select what is selected already.</summary>
    private static List<string> FindButtons() =>
    [
        .. World.FindAll<Component>().Where(static c => c switch
            {
                Toggle { IsOn: true, Group.MayAllBeOff: false } or TextField { HasFocus: true } => false,
                Button or Toggle or TextField => ((Control)c).IsUsable && !IsChosen(c.Owner),
                TabButton tab => tab.IsRunning && tab.state != TabButton.State.Selected,
                _ => false,
            }).Select(static c => c.Owner).Distinct()
            .Where(static o => Reveal(o) && o.Name != "Close" && !IsOpenWindow(o) && !Array.Exists(Untouched, o.Path.Contains)).Select(static o => o.Path),
    ];

    /// <summary>
    /// Scrolls the list around an object so that the object is visible. Returns false if the pointer still can't reach it.
    /// </summary>
    internal static bool Reveal(SceneObject o)
    {
        if (Pointer.FindPoint(o) != null) return true;
        if (o.GetAbove<ScrollView>() is not { Content: { } content } list) return false;
        var (all, one, seen) = (content.WorldRect, ((RectShape)o.Transform).WorldRect, list.Viewport.WorldRect);
        list.NormalisedPosition = new(Part(one.Centre.X - all.X, all.Width, seen.Width), Part(one.Centre.Y - all.Y, all.Height, seen.Height));
        return Pointer.FindPoint(o) != null;

        static float Part(float at, float length, float seen) => length <= seen ? 1 : Math.Clamp((at - seen / 2) / (length - seen), 0, 1);
    }

    private static bool IsChosen(SceneObject o) => o.Children.Any(static c => c.IsActive && (c.Name == "Chosen" || c.Get<Panel>()?.Style?.Name == "Choice"));

    private static bool IsOpenWindow(SceneObject button) => UIMenuOverlay.I is { CurrentWindowIndex: >= 0 and var window } menu && menu.buttonAnimators[window].Owner == button;

    /// <summary>Returns everything that a tap can change on the screen, by the object's path.</summary>
    private static Dictionary<string, string> Look()
    {
        var seen = new Dictionary<string, string>();
        foreach (var part in World.FindAll<Component>())
        {
            string? now = part switch
            {
                Label label => label.Text,
                Toggle toggle => $"{toggle.IsOn}",
                ProgressBar bar => $"{bar.Value}",
                ScrollView list => $"{list.NormalisedPosition}",
                Control control => $"{control.IsUsable} {control is TextField { HasFocus: true }}",
                Panel panel => panel.Style?.Name ?? "",
                Image => "",
                _ => null,
            };
            if (now != null) seen[$"{part.Owner.Path} {part.GetType().Name}"] = now;
        }
        return seen;
    }

    private static IEnumerable<string> Differences(Dictionary<string, string> before, Dictionary<string, string> after) =>
        before.Except(after).Concat(after.Except(before)).Select(static change => change.Key).Distinct();

    private void Tell(string what, Page page, string button = "", string more = "")
    {
        string finding = $"{what}: {page.Place.Top}{(button == "" ? "" : $", {button}")}{(more == "" ? "" : $": {more}")}";
        if (!_told.Add(WithoutNumbers(finding))) return;
        report.WriteLine(finding);
        if (folder == "") return;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, $"{_told.Count:000}.png"), Screen.TakePicture());
    }

    private void TellLog(Page page, string button)
    {
        string[] entries;
        lock (_log)
        {
            entries = [.. _log];
            _log.Clear();
        }
        foreach (string entry in entries) Tell("the log", page, button, entry);
    }

    private void Hear(LogEntry entry)
    {
        // Trying to leave a page that can't be left at the moment logs a warning, which is no finding.
        if (entry.Level == Engine.LogLevel.Info || (_isLeaving && entry.Level == Engine.LogLevel.Warning)) return;
        lock (_log) _log.Add(entry.ToString());
    }

    private static string WithoutNumbers(string text) => Number().Replace(text, "#");

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
