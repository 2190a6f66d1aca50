using System.Globalization;
using System.Numerics;
using Autoplay;

string? data = null, file = null, screens = null, table = null, inspected = null;
string pictures = "witness";
int? seed = null;
Vector2? size = null;
bool isFirstHour = false, hasGoals = false, isStormy = false;
double minutes = 60, leisure = 0;
double? untilKilled = null;
int days = 0, kills = 0;
for (int i = 0; i < args.Length; i++)
{
    string value = i + 1 < args.Length ? args[i + 1] : "";
    switch (args[i])
    {
        case "--data" when value != "":
            data = value;
            break;
        case "--seed" when int.TryParse(value, CultureInfo.InvariantCulture, out int number):
            seed = number;
            break;
        case "--hour":
            isFirstHour = true;
            continue;
        case "--storm":
            isStormy = true;
            continue;
        case "--inspect" when value != "":
            inspected = value == "all" ? "" : value;
            break;
        case "--goals":
            hasGoals = true;
            continue;
        case "--minutes" when double.TryParse(value, CultureInfo.InvariantCulture, out double length) && length > 0:
            minutes = length;
            break;
        case "--leisure" when double.TryParse(value, CultureInfo.InvariantCulture, out double pause) && pause > 0:
            leisure = pause;
            break;
        case "--days" when int.TryParse(value, CultureInfo.InvariantCulture, out int count) && count > 0:
            days = count;
            break;
        case "--screens" when value != "":
            screens = value;
            break;
        case "--table" when value != "":
            table = value;
            break;
        case "--witness" when value != "":
            pictures = value;
            break;
        case "--kills" when int.TryParse(value, CultureInfo.InvariantCulture, out int times) && times > 0:
            kills = times;
            break;
        case Kills.Command when double.TryParse(value, CultureInfo.InvariantCulture, out double length):
            untilKilled = length;
            break;
        case "--size" when value.Split('x') is [var w, var h]
            && int.TryParse(w, CultureInfo.InvariantCulture, out int width) && int.TryParse(h, CultureInfo.InvariantCulture, out int height)
            && width > 0 && height > 0:
            size = new Vector2(width, height);
            break;
        case var name when file == null && (name == "-" || !name.StartsWith("--", StringComparison.Ordinal)):
            file = name;
            continue;
        default:
            return ShowUsage();
    }
    i++;
}
if (new[] { file != null, isFirstHour, isStormy, inspected != null && data != null && days == 0, days > 0, kills > 0, untilKilled != null }.Count(static isChosen => isChosen) != 1) return ShowUsage();

string? ownFolder = data == null ? Directory.CreateTempSubdirectory("autoplay").FullName : null;
try
{
    if (kills > 0)
    {
        Kills.Run(data ?? ownFolder!, kills, seed ?? 1, Console.Out);
        return 0;
    }
    var witness = new Witness(Console.Out, pictures, isFirstHour || days > 0);
    var watch = new GameWatch(witness);
    if (isStormy)
    {
        new Storm(data ?? ownFolder!, seed ?? 1, Console.Out, watch).Play(minutes);
        return Conclude(witness, pictures);
    }
    if (days > 0)
    {
        new Days(data ?? ownFolder!, Console.Out, watch, seed, inspected: inspected).Play(days, table);
        if (screens != null) watch.WriteScreens(screens);
        return Conclude(witness, pictures);
    }
    if (inspected != null)
    {
        new Inspection(data!, witness, inspected).Run();
        return Conclude(witness, pictures);
    }
    // A game that is to be killed writes only what its parent reads.
    using var game = new GameRun(data ?? ownFolder!, seed, size, untilKilled == null ? watch : null, hasGoals || file == null);
    if (untilKilled is { } seconds) Kills.PlayUntilKilled(game, seconds, seed ?? 1);
    if (file == null)
    {
        game.Host.Leisure = leisure;
        new FirstHour(game.Host, Console.Out, watch).Play(minutes);
        if (screens != null) watch.WriteScreens(screens);
        return Conclude(witness, pictures);
    }
    using var lines = file == "-" ? Console.In : File.OpenText(file);
    new Script(game.Host).Run(lines);
    return Conclude(witness, pictures);
}
catch (Exception e) when (e is ScriptException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
finally
{
    if (ownFolder != null) Directory.Delete(ownFolder, true);
}

static int Conclude(Witness witness, string pictures)
{
    if (witness.Findings.Count == 0) return 0;
    Console.Error.WriteLine($"{witness.Findings.Count} times a screen said something else than what happened; pictures are in {pictures}:\n{string.Join("\n", witness.Findings)}");
    return 1;
}

static int ShowUsage()
{
    Console.Error.WriteLine($"""
        autoplay [--data FOLDER] [--seed NUMBER] [--size 540x960] [--goals] SCRIPT
        Plays the game by a script, without a window. "-" reads it from standard input. Without a data folder it plays as a new player.
        "--goals": one feature opens after the other, as for a real player. Without it everything is open at once.

        autoplay --hour [--minutes 60] [--leisure SECONDS] [--data FOLDER] [--seed NUMBER] [--screens FILE.json]
        Plays as a sensible new player would, and prints when what came, how far he was at some minutes, and how close his fights with bosses were.
        With leisure he waits so long after each touch: at 2 he is as slow as people who read everything.

        autoplay --days NUMBER [--inspect PAGES] [--table FILE.tsv] [--data FOLDER] [--seed NUMBER] [--screens FILE.json]
        Plays 90 minutes a day with the nights between, and prints a row a day, what each week had to look forward to, and where little came.

        autoplay --kills NUMBER [--data FOLDER] [--seed NUMBER]
        Plays whatever there is to play, also as a child would, with nights between. It is killed at random moments, and each next start must find the whole account as it was within the last minute.

        autoplay --storm [--minutes 60] [--data FOLDER] [--seed NUMBER]
        Taps everything while each operation of each service fails once and is slow once, and says what the player was told.

        autoplay --inspect PAGES --data FOLDER [--seed NUMBER]
        Reads "all" pages of a copy of the account, or those whose name in the album begins so, and says which of them say something else after a restart,
        and which stay behind when something changes while they are open. With days it does so after the first and each seventh.

        All but "--kills" are watched by a witness: where a screen says something else than what has happened it ends with 1, with pictures in the folder "witness" or that of [--witness FOLDER].

        {Script.Commands}
        """);
    return 2;
}
