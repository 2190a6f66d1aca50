using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Draws on background threads what takes long, so that no frame of the game waits for it. Finished images are handed over when the next
/// frame begins.
/// </summary>
internal static class Baker
{
    /// <summary>Most threads that draw. They complete the pictures of a newly opened page sooner; more threads would gain little.</summary>
    private const int MostThreads = 3;

    private static readonly Queue<Action> Orders = [];
    private static readonly ConcurrentQueue<Action> Finished = [];
    private static int _atWork;

    static Baker()
    {
        // Waits for the threads before the process ends, because the drawing library must not be unloaded while it draws.
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => Forget();
        for (int i = Math.Clamp(Environment.ProcessorCount - 1, 1, MostThreads); i > 0; i--) new Thread(Work) { Name = nameof(Baker), IsBackground = true }.Start();
    }

    /// <param name="bake">Makes the result on a background thread. Must not access the game's objects.</param>
    /// <param name="take">Receives the result on the game's main thread; the default value if making it has failed.</param>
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

    /// <summary>Waits until all orders are finished.</summary>
    public static void Finish()
    {
        lock (Orders)
            while (_atWork > 0 || Orders.Count > 0) Monitor.Wait(Orders);
    }

    /// <summary>Cancels all orders and waits for those in progress. Their results aren't handed over.</summary>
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
