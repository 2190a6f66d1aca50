using Corvane.Halcyte.AppComponents;

namespace Autoplay;

/// <summary>
/// Reads all pages of an account and reports two kinds of differences to the witness: pages that say something else after a restart, and
/// pages that were open during a change and differ from those opened afterwards. Uses copies of the account.
/// </summary>
/// <param name="account">Folder of the account, which isn't changed.</param>
/// <param name="witness">Receives the differences.</param>
/// <param name="pages">Beginning of the pages' names in the album; empty for all pages.</param>
public sealed class Inspection(string account, Witness witness, string pages = "")
{
    private const string PayingPage = "away";
    private const double SecondsToRest = 2.2;
    private const int MostNamed = 4, MostGuests = 10;

    private TemporaryCopy? _copy;
    private GameRun? _game;
    private Script _script = null!;
    private int _runs;

    public void Run()
    {
        try
        {
            CompareRestart();
            foreach (var change in Change.All) CompareStanding(change);
        }
        finally
        {
            End();
            _copy?.Dispose();
        }
    }

    private void CompareRestart()
    {
        BeginAnew();
        Change.FillPurses();
        var before = ReadAll();
        Begin();
        foreach (var (name, after) in ReadAll()) Compare(name, "after a restart", after, before[name]);
    }

    private void CompareStanding(Change change)
    {
        BeginAnew();
        foreach (string name in Album.FindScreens(pages).Select(static s => s.Key).ToArray())
        {
            if (!ChangeBeneath(name, change))
            {
                BeginAnew();
                if (!ChangeBeneath(name, change)) return;
            }
            var first = Reading.Look();
            _game!.Host.Step(SecondsToRest);
            var stood = new Reading(first, Reading.Look());
            string runningEvent = ProjectManager.I.Dimension.ActiveEventDescription;
            _script.CloseAll();
            var anew = new Reading(Read(name), Read(name));
            // The next event begins only when the player is at home, so then the page rightly differs.
            if (runningEvent == ProjectManager.I.Dimension.ActiveEventDescription) Compare(name, $"open while {change.Name}", stood, anew);
        }
    }

    /// <summary>Makes a change while a page is open. Returns false if there was nothing left to change.</summary>
    private bool ChangeBeneath(string name, Change change)
    {
        Change.FillPurses();
        change.Before?.Invoke();
        // Visits the page once before, because signs of new things disappear after the first visit.
        Read(name);
        _script.Open(Album.Find(name), SecondsToRest);
        var page = Witness.Page;
        bool hasHappened = change.Happen(_game!);
        // Pages that open by themselves because of the change come one after the other, and are closed.
        _game!.Host.Step(SecondsToRest * 2);
        for (int i = 0; i < MostGuests && page is { IsActive: true } && Witness.Page != page; i++)
        {
            _script.Press("Escape");
            _game.Host.Step(SecondsToRest);
        }
        if (!hasHappened) _script.CloseAll();
        return hasHappened;
    }

    /// <summary>Reads all pages twice. Leaves out the page that pays the player as soon as it opens.</summary>
    private Dictionary<string, Reading> ReadAll()
    {
        var first = ReadOnce();
        var second = ReadOnce();
        return first.ToDictionary(static p => p.Key, p => new Reading(p.Value, second[p.Key]));
    }

    private Dictionary<string, Dictionary<string, int>> ReadOnce() => Album.FindScreens(pages).Where(static s => s.Key != PayingPage).ToDictionary(static s => s.Key, s => Read(s.Key));

    private Dictionary<string, int> Read(string name)
    {
        _script.Open(Album.Find(name), SecondsToRest);
        var seen = Reading.Look();
        _script.CloseAll();
        return seen;
    }

    private void Compare(string name, string change, Reading before, Reading after)
    {
        string[] old = [.. before.Beyond(after)], missing = [.. after.Beyond(before)];
        if (old.Length + missing.Length == 0) return;
        witness.Tell($"{name}, {change}, {Describe("still says", old)}{Describe("doesn't say", missing)}");
    }

    private static string Describe(string says, string[] what)
    {
        if (what.Length == 0) return "";
        string more = what.Length > MostNamed ? $"\n        and {what.Length - MostNamed} more" : "";
        return $"\n    {says} {string.Join("\n        ", what.Take(MostNamed))}{more}";
    }

    private void BeginAnew()
    {
        End();
        _copy?.Dispose();
        _copy = new TemporaryCopy(account);
        Begin();
    }

    /// <summary>Starts the game and goes home, with all lanes stopped, because the income of fights would change what is read.</summary>
    private void Begin()
    {
        End();
        _game = new GameRun(_copy!.Folder, ++_runs, watch: new GameWatch(witness.Assist()), hasGoals: true);
        _script = new Script(_game.Host);
        _game.Host.AfterStep = StopLanes;
        new WayHome(_game.Host, _script).Go();
        _game.Host.AfterStep = null;
        _script.CloseAll();
    }

    private static void StopLanes()
    {
        if (!App.HasSingleton || !App.Instance.IsPlaying) return;
        foreach (var lane in GameSlotFactory.Instance.Instances.Values.Where(static s => s.HasManager)) lane.Stop();
    }

    private void End()
    {
        _game?.Host.Close();
        _game?.Dispose();
        _game = null;
        World.Reset();
    }
}
