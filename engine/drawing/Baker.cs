using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Draws on threads of its own what takes long, so that no frame of the game waits for it. What is finished is handed
/// over when the next picture begins.
/// </summary>
internal static class Baker
{
    /// <summary>A page that opens has its pictures so much sooner; more threads would win little.</summary>
    private const int MostThreads = 3;

    private static readonly Queue<Action> Orders = [];
    private static readonly ConcurrentQueue<Action> Finished = [];
    private static int _atWork;

    static Baker()
    {
        // The drawing library must not lose its ground while it draws.
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => Forget();
        for (int i = Math.Clamp(Environment.ProcessorCount - 1, 1, MostThreads); i > 0; i--) new Thread(Work) { Name = nameof(Baker), IsBackground = true }.Start();
    }

    /// <param name="bake">Runs beside the game, whose objects it must not touch.</param>
    /// <param name="take">Gets what was made, on the game's own thread; nothing when that failed.</param>
    public static void Order<T>(Func<T> bake, Action<T?> take)
    {
        lock (Orders)
        {
            Orders.Enqueue(() => Bake(bake, take));
            Monitor.PulseAll(Orders);
        }
    }

    public static void HandOver()
    {
        while (Finished.TryDequeue(out var take)) take();
    }

    /// <summary>Waits until all that was ordered is finished.</summary>
    public static void Finish()
    {
        lock (Orders)
            while (_atWork > 0 || Orders.Count > 0) Monitor.Wait(Orders);
    }

    /// <summary>Nothing of what was ordered is drawn or handed over any more.</summary>
    public static void Forget()
    {
        lock (Orders) Orders.Clear();
        Finish();
        Finished.Clear();
    }

    private static void Bake<T>(Func<T> bake, Action<T?> take)
    {
        T? made = default;
        try
        {
            made = bake();
        }
        catch (Exception e)
        {
            Log.Exception(e, "drawing an image");
        }
        Finished.Enqueue(() => take(made));
    }

    private static void Work()
    {
        while (true)
        {
            Take()();
            lock (Orders)
            {
                _atWork--;
                Monitor.PulseAll(Orders);
            }
        }
    }

    private static Action Take()
    {
        lock (Orders)
        {
            Action? order;
            while (!Orders.TryDequeue(out order))
            {
                BakedImage.ClearBench();
                Monitor.Wait(Orders);
            }
            _atWork++;
            return order;
        }
    }
}
