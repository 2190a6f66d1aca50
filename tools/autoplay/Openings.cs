using Corvane.EngineTools.GameEventSystem;

namespace Autoplay;

/// <summary>Opens and closes each screen repeatedly, and reports what stays in memory.</summary>
public sealed class Openings(HeadlessHost host, Script script)
{
    private const double SecondsOpen = 0.4, SecondsToClose = 0.5;
    private const int ToWarmUp = 2, MostClosings = 10;

    /// <summary>
    /// Counts what is in memory: objects, subscriptions to the message bus, routines, pictures loaded from files, and closed screens that
    /// are still referenced.
    /// </summary>
    public readonly record struct Life(int Objects, int Listeners, int Routines, int Pictures, int Ghosts)
    {
        public static Life operator -(Life after, Life before) =>
            new(after.Objects - before.Objects, after.Listeners - before.Listeners, after.Routines - before.Routines, after.Pictures - before.Pictures, after.Ghosts - before.Ghosts);
    }

    /// <summary>
    /// Returns what a number of openings of each screen have left in memory. The lanes are stopped meanwhile, because their fights create
    /// and remove objects all the time.
    /// </summary>
    public IEnumerable<(string Screen, Life Left, long Bytes)> Count(int times, string name = "")
    {
        foreach (var lane in GameSlotFactory.Instance.Instances.Values.Where(static s => s.HasManager)) lane.Stop();
        host.Step(5);
        foreach (var (screen, open) in Album.FindScreens(name))
        {
            var seen = new List<WeakReference<AbstractUICanvas>>();
            Repeat(screen, open, ToWarmUp, seen);
            var (before, bytes) = Measure(seen);
            Repeat(screen, open, times, seen);
            var (after, bytesAfter) = Measure(seen);
            if (after != before)
            {
                // A pool of objects may just have grown during the first count. A real leak grows again during the second one.
                (before, bytes) = (after, bytesAfter);
                Repeat(screen, open, times, seen);
                (after, bytesAfter) = Measure(seen);
            }
            yield return (screen, after - before, bytesAfter - bytes);
        }
    }

    private void Repeat(string screen, Action open, int times, List<WeakReference<AbstractUICanvas>> seen)
    {
        for (int i = 0; i < times; i++)
        {
            script.Open(open, SecondsOpen);
            foreach (string page in Album.FindPages(screen))
            {
                script.Tap(page);
                host.Step(SecondsOpen);
            }
            for (int closings = 0; Script.FindPages() is { Count: > 0 } pages; closings++)
            {
                if (closings == MostClosings) throw new ScriptException($"{pages[0].Name} can't be closed");
                foreach (var page in pages)
                {
                    seen.Add(new(page));
                    page.OnExitClick();
                }
                host.Step(SecondsToClose);
            }
        }
    }

    private static (Life Life, long Bytes) Measure(List<WeakReference<AbstractUICanvas>> seen)
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        int ghosts = seen.Count(static s => s.TryGetTarget(out var page) && !page.Exists);
        return (new(World.ObjectCount, EventSystem.Instance.SubscriptionCount, Routine.Count, LoadedTexture.Count, ghosts), GC.GetTotalMemory(false));
    }
}
