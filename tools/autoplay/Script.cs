using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Corvane.EngineTools.LocalizationSystem;

namespace Autoplay;

/// <summary>The reason why a script has failed.</summary>
public sealed class ScriptException(string message) : Exception(message);

/// <summary>Plays a script, one command a line. Empty lines and those that begin with # are passed over.</summary>
public sealed partial class Script(HeadlessHost host)
{
    public const string Commands = """
          wait SECONDS          game time
          sleep SECONDS         the machine sleeps so long
          until NAME SECONDS    waits for an object or screen to be visible
          tap NAME              hold NAME SECONDS       drag NAME DX DY (design units, y up)
          rest NAME             the pointer stays there until its tip has come
          type TEXT             key NAME
          language NAME         English, Korean
          home                  from the first picture or from anywhere to the home screen, with all closed that lies over it; a lesson's hand stays
          goal NAME             the player stands at that goal, with all that lies before it
          give CURRENCY NUMBER  the player has so much of it, to try what is dear
          follow                reads, touches what the hand points at and takes rewards, until nothing is asked
          stranger SECONDS      follows so long, and does what home offers where nothing is asked
          crawl TAPS [FOLDER]   touches whatever can be reached from home, once on each page, and prints what a player would stumble over; a picture of each
          child SECONDS         taps whatever can be tapped, also while the window changes its size, and then finds home
          size 540x960          the window's
          resizes [NAME]        what differs between a screen that was open while the window changed its size, and one opened afterwards
          picture FILE.png      state FILE.json
          open NAME             one of the album's screens: arena, mine, hero; new ones by what opens them: OpenSmithyWindow
          album FOLDER [NAME]   a picture of every screen, or of those whose name begins so
          openings TIMES [NAME] what so many openings of every screen, or of those whose name begins so, leave behind
          odds FIGHTS [LAND]    how many of so many fights the account's parties win where they are worth what the level advises; "lanes": those that fight now, as they are
          income MINUTES        lets the lanes fight so long, and prints how much gold an hour brings with the window open, from the lanes and from all else, and with the game closed
          parties               presses "Best party" in lane after lane until nothing changes, and prints what was promised and what came
          advice                follows what each lane's page advises until that has nothing more to say, and prints what was promised, what came and what it took
          duels NUMBER          so many duels of the arena between parties about as strong, and who won
          rivals NUMBER         meets so many rivals in the arena, and prints how strong each was and how the duels went
          buttons               prints what can be tapped
          badges                prints each badge that can be seen
          lessons FOLDER        from then on a picture of each line that is said and each place that the hand points at, wherever they are followed
          moments FOLDER        from then on a picture of what stands there only for a while, once on each page, and what a player would stumble over there
          film FOLDER SECONDS   from then on a picture every so many seconds, named by the time
          sounds                from then on prints each sound that is heard, with the time
          screens FILE.json     the classes of all screens: those that have been open, and those never
          fail OPERATION        a service's operation fails next; errors of the following 30 seconds are expected
          slow OPERATION SECONDS
          close                 as the window's button does
          kill                  the process dies at once
        A name is an object's name or the end of its path.
        """;

    private const double SecondsForgiven = 30;

    private const int TouchesAtOnce = 60;

    private string _line = "";

    /// <summary>Plays to the end and closes the game.</summary>
    public void Run(TextReader lines)
    {
        Play(lines);
        if (!host.HasEnded) host.Close();
    }

    public void Play(TextReader lines)
    {
        for (int number = 1; lines.ReadLine() is { } line; number++)
        {
            _line = line.Trim();
            if (_line == "" || _line[0] == '#') continue;
            try
            {
                if (host.HasEnded) throw new ScriptException("the game has already ended");
                Do();
            }
            catch (ScriptException e)
            {
                throw new ScriptException($"line {number}, \"{_line}\": {e.Message}");
            }
        }
    }

    private void Do()
    {
        string[] words = _line.Split(' ', 2, StringSplitOptions.TrimEntries);
        string rest = words.Length > 1 ? words[1] : "";
        switch (words[0])
        {
            case "wait":
                Wait(Number(rest));
                break;
            case "sleep":
                Hook(host.Sleep)(Number(rest));
                break;
            case "until":
                var (awaited, patience) = CutNumber(rest);
                WaitFor(awaited, patience);
                break;
            case "tap":
                Tap(rest);
                break;
            case "hold":
                var (held, seconds) = CutNumber(rest);
                Reach(held, o => Pointer.Hold(o, seconds));
                break;
            case "rest":
                Reach(rest, RestOn);
                Wait(1);
                break;
            case "drag":
                var (left, y) = CutNumber(rest);
                var (dragged, x) = CutNumber(left);
                Drag(dragged, new Vector2((float)x, (float)y));
                break;
            case "type":
                Post(new InputEvent(InputKind.Text) { Text = rest });
                break;
            case "key":
                Press(rest);
                break;
            case "goal":
                if (!ProjectManager.HasInstance || ProjectManager.I.Guide.Current == null) throw new ScriptException("there are goals only from home on, and with --goals");
                ProjectManager.I.Guide.GoTo(SettingHub.I.Guide.TryGetValue(rest, out var goal) ? goal : throw new ScriptException($"there is no goal {rest}"));
                break;
            case "give":
                var (currency, amount) = CutNumber(rest);
                if (!CurrencyFactory.Instance.Instances.TryGetValue(currency, out var owned)) throw new ScriptException($"there is no currency {currency}");
                owned.SetAmount((int)amount, clientTypeName: nameof(Script));
                break;
            case "home":
                new WayHome(host, this).Go();
                break;
            case "follow":
                new Follower(this).Follow();
                break;
            case "stranger":
                new Stranger(host, this).Play(Number(rest));
                break;
            case "crawl":
                string[] crawl = rest.Split(' ', 2);
                new Crawl(host, this, Console.Out, crawl.Length > 1 ? crawl[1] : "").Run((int)Number(crawl[0]));
                break;
            case "child":
                PlayAsChild(Number(rest));
                break;
            case "size":
                Application.ScreenSize = rest.Split('x') is [var width, var height] ? new Vector2((float)Number(width), (float)Number(height)) : throw new ScriptException("a size is 540x960");
                break;
            case "resizes":
                foreach (string difference in new Resizings(host, this).FindDifferences(rest)) Console.WriteLine(difference);
                break;
            case "open":
                Album.Find(rest)();
                break;
            case "album":
                string[] which = rest.Split(' ', 2);
                new Album(host, this, which[0]).Take(which.Length > 1 ? which[1] : "");
                break;
            case "openings":
                string[] openings = rest.Split(' ', 2);
                foreach (var (screen, life, bytes) in new Openings(host, this).Count((int)Number(openings[0]), openings.Length > 1 ? openings[1] : ""))
                    Console.WriteLine($"{screen,-20} {bytes,10:N0} bytes {life}");
                break;
            case "odds":
                string[] odds = rest.Split(' ', 2);
                if (odds is [_, "lanes"]) new Odds(host).CountLanes((int)Number(odds[0]), Console.Out);
                else new Odds(host).Count((int)Number(odds[0]), odds.Length > 1 ? odds[1] : "", Console.Out);
                break;
            case "income":
                new Income(host).Measure(Number(rest), Console.Out);
                break;
            case "parties":
                if (!new Parties(host, this).Settle(Console.Out)) throw new ScriptException("the lanes take heroes from each other again and again");
                break;
            case "advice":
                if (!new Advice(host, this).Follow(Console.Out)) throw new ScriptException("advice hasn't brought what it promised");
                break;
            case "duels":
                new Duels(host).Count((int)Number(rest), Console.Out);
                break;
            case "rivals":
                new Player(host).Duel((int)Number(rest), Console.Out);
                break;
            case "buttons":
                foreach (var control in World.FindAll<Control>().Where(static c => c.IsUsable && Pointer.FindPoint(c.Owner) != null)) Console.WriteLine(control.Owner.Path);
                break;
            case "badges":
                foreach (var badge in World.FindAll<Panel>().Where(static p => p.Style?.Name == "Badge" && Sight.IsSeen(p.Owner))) Console.WriteLine(badge.Owner.Path);
                break;
            case "language":
                Localization.Language = Enum.TryParse<DeviceLanguage>(rest, out var language) ? language : throw new ScriptException($"there is no language {rest}");
                break;
            case "lessons":
                host.BeforeFollowing = new LessonAlbum(host, rest).Look;
                break;
            case "moments":
                host.AfterStep += new Moments(host, rest).Look;
                break;
            case "film":
                var (folder, every) = CutNumber(rest);
                Film(folder, every);
                break;
            case "sounds":
                SoundSource.Device = new Ear(Console.Out);
                break;
            case "picture":
                File.WriteAllBytes(FileName(rest), Screen.TakePicture());
                break;
            case "state":
                File.WriteAllText(FileName(rest), host.ReadState().ToJson());
                break;
            case "screens":
                Hook(host.WriteScreens)(FileName(rest));
                break;
            case "fail":
                Hook(host.Fail)(rest);
                host.ForgivesUntil = Clock.RealSeconds + SecondsForgiven;
                break;
            case "slow":
                var (operation, delay) = CutNumber(rest);
                Hook(host.Slow)(operation, delay);
                break;
            case "close":
                host.Close();
                break;
            case "kill":
                host.BeforeKill?.Invoke();
                Process.GetCurrentProcess().Kill();
                break;
            default:
                throw new ScriptException("no such command");
        }
    }

    private void PlayAsChild(double seconds)
    {
        var chance = new Random(Chance.Int(0, int.MaxValue));
        var hand = new Hand(host, this, chance);
        Vector2[] sizes = [Application.ScreenSize, new(540, 960), new(1600, 900), new(2560, 1080), new(320, 480)];
        host.ExpectsRefusals = true;
        for (double end = Clock.RealSeconds + seconds; Clock.RealSeconds < end && !host.HasEnded;)
        {
            for (int i = 0; i < TouchesAtOnce && !host.HasEnded; i++)
            {
                if (Hand.IsAskedToLeave && Sees("Answers/Cancel")) Tap("Answers/Cancel");
                else hand.Touch();
                if (chance.Next(TouchesAtOnce) == 0) Application.ScreenSize = sizes[chance.Next(sizes.Length)];
            }
            hand.GoHome();
        }
        host.ExpectsRefusals = false;
        if (host.HasEnded) Console.WriteLine($"the game was left after {Clock.RealSeconds:F0} s");
    }

    private void Film(string folder, double seconds)
    {
        double next = Clock.RealSeconds;
        host.AfterStep += () =>
        {
            if (Clock.RealSeconds < next) return;
            next += seconds;
            File.WriteAllBytes(FileName(Path.Combine(folder, $"{Clock.RealSeconds:0000.00}.png")), Screen.TakePicture());
        };
    }

    private static T Hook<T>(T? hook) where T : class => hook ?? throw new ScriptException("only the game can do that");

    private static string FileName(string text)
    {
        if (text == "") throw new ScriptException("a file's name is missing");
        if (Path.GetDirectoryName(Path.GetFullPath(text)) is { } folder) Directory.CreateDirectory(folder);
        return text;
    }

    private static (string Name, double Number) CutNumber(string text)
    {
        int space = text.LastIndexOf(' ');
        if (space < 0) throw new ScriptException("a number is missing at the end");
        return (text[..space].TrimEnd(), Number(text[(space + 1)..]));
    }

    private static double Number(string text) => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) && double.IsFinite(number)
        ? number
        : throw new ScriptException($"\"{text}\" is no number");
}
