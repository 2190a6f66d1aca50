/*
 * Polls a list of conditions and saves a picture once one of them has held for a while. Look never
 * waits itself: it relies on frequent calls and drops those that come too soon after the last
 * look. Between calls, _since keeps when each condition began to hold, while _seen and _told
 * prevent a second picture or report.
 */
namespace Autoplay;

/// <summary>
/// Takes pictures of what is on the screen only for a while and is therefore missing in an album: once for each kind of moment and each
/// page. Prints what a player would stumble over there.
/// </summary>
public sealed class Moments(HeadlessHost host, string folder)
{
    private const double SecondsBetweenLooks = 0.2, SecondsToCome = 0.5;

    private static readonly (string Name, Func<bool> IsThere)[] All =
    [
        ("answer", static () => UIMessageOverlay.HasInstance && UIMessageOverlay.I!.container!.Children.Any(static o => o.IsActive)),
        ("guide", static () => UIMessageOverlay.HasInstance && UIMessageOverlay.I!.guideContainer!.Children.Any(static o => o.IsActive)),
        ("lost", static () => World.FindAll<UILaneOutcome>().Exists(static o => o.note.ActiveSelf)),
        ("help", static () => World.FindAll<UIFightHelp>().Exists(static h => h.help.ActiveSelf)),
        ("talk", static () => World.Find<UIDialogueOverlay>() is { IsActive: true }),
        ("hand", static () => UIGuideOverlay.IsValid),
        ("reward", static () => World.Find<UIFlyingReward>() != null),
        ("page", static () => Script.FindPages().Count > 0),
    ];

    private readonly Dictionary<string, double> _since = [];
    private readonly HashSet<string> _seen = [], _told = [];
    private double _next;

    public void Look()
    {
        if (Clock.RealSeconds < _next || host.HasEnded) return;
        _next = Clock.RealSeconds + SecondsBetweenLooks;
        foreach (var (name, isThere) in All)
        {
            if (!isThere())
            {
                // Forgetting the start makes the wait begin anew when the condition returns.
                _since.Remove(name);
                continue;
            }
            _since.TryAdd(name, Clock.RealSeconds);
            // The page is missing from the key of _since, so another page under a lasting
            // condition gets its picture without a new wait.
            string moment = $"{name}-{Witness.Top?.Name}";
            // What is first seen at 10.0 is pictured at the first look from 10.5 on. Time is
            // tested first, because Add already marks the moment as seen.
            if (Clock.RealSeconds < _since[name] + SecondsToCome || !_seen.Add(moment)) continue;
            Directory.CreateDirectory(folder);
            // Add has counted this moment already, so numbers start at 001.
            File.WriteAllBytes(Path.Combine(folder, $"{_seen.Count:000}-{moment}.png"), Screen.TakePicture());
            foreach (string flaw in Flaws.Find())
                if (_told.Add(flaw)) Console.WriteLine($"{_seen.Count:000}-{moment}: {flaw}");
        }
    }
}
