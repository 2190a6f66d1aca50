using Services;

namespace Wendmoor.Fablewick.BackEndSingletons;

public readonly record struct BackEndTransactionAutoFlushStartEvent;
public readonly record struct BackEndTransactionAutoFlushEndEvent;

/// <summary>
/// Collects changed rows and writes them in batches: every few minutes of play, and whenever a caller needs everything to be saved. Changes
/// during a flush wait for the next one.
/// </summary>
public sealed class BackEndTransactionManager : Component, IPingSender, IPingReceiver
{
    private const string DisableSaveKey = "DisableSave";

    /// <summary>Method by which batches are sent, unless a caller chooses another one.</summary>
    [Authored] public DataHandlerSetContentMethod flushMethod = DataHandlerSetContentMethod.Queue;

    /// <summary>Seconds of real time between automatic flushes; 0 for none.</summary>
    [Authored] public float autoFlushInterval = 300;

    /// <summary>Seconds of real time between automatic flushes while the player is inactive.</summary>
    [Authored] public float autoFlushIntervalOnIdle = 600;

    /// <summary>
    /// Keys of the rows that are written first and in one batch, so that a payment is never saved without what it paid for.
    /// </summary>
    [Authored] public string[] firstKeys = [];

    private readonly List<BackEndTransactionTicket> _waiting = [];

    /// <summary>Batches for the changes that arrive during a flush.</summary>
    private readonly List<BackEndTransactionTicket> _next = [];

    private Action? _heldFlushes;
    private bool _isHeld;

    static BackEndTransactionManager() => World.Resetting += static () =>
    {
        Instance = null!;
        ResetFlushOneShots();
    };

    /// <summary>Raised once, at the start of the next flush.</summary>
    public static event Action? PreFlushOneShot;

    /// <summary>Raised once, at the end of the current flush or, if there is none, of the next one.</summary>
    public static event Action? PostFlushOneShot;

    public static BackEndTransactionManager Instance { get; private set; } = null!;

    /// <summary>
    /// Switches saving off for developers: nothing is sent, and each flush reports success. The setting survives restarts. Released games
    /// ignore it.
    /// </summary>
    public static bool DisableSave
    {
        get => Preferences.Has(DisableSaveKey) && SettingHub.Essential.App.environment != Environments.Production;
        set
        {
            if (value) Preferences.SetInt(DisableSaveKey, 1);
            else Preferences.Delete(DisableSaveKey);
        }
    }

    /// <summary>
    /// Whether flushes have to wait, because the account is being deleted and the server accepts no changes. They run when it is certain
    /// that the account stays.
    /// </summary>
    public bool IsHeld
    {
        get => _isHeld;
        set
        {
            _isHeld = value;
            if (value) return;
            var flushes = _heldFlushes;
            _heldFlushes = null;
            flushes?.Invoke();
        }
    }

    public bool IsFlushing => _waiting.Exists(static t => t.IsFlushing);

    /// <summary>Reply that prevents the current flush from writing; null for none.</summary>
    public BackendReturnObject? Refusal => _waiting.Find(static t => t.Refusal != null)?.Refusal;

    /// <summary>Whether the player hasn't touched anything for a while.</summary>
    public bool SetInputIdle { get; set; }

    /// <summary>Whether the same screen has been open for a while.</summary>
    public bool SetCanvasIdle { get; set; }

    public float AutoFlushInterval => SetInputIdle || SetCanvasIdle ? autoFlushIntervalOnIdle : autoFlushInterval;

    /// <summary>Seconds of real time counted towards the next automatic flush.</summary>
    public float AutoFlushDelta { get; private set; }

    public static void ResetFlushOneShots() => PreFlushOneShot = PostFlushOneShot = null;

    public void Enqueue(string key, BackEndTransactionTicket.GetTransactionValue action, Action<BackendReturnObject?>? enqueueCallback)
    {
        var tickets = IsFlushing ? _next : _waiting;
        foreach (var ticket in tickets)
            if (ticket.TryEnqueue(key, action, enqueueCallback)) return;
        AddTicket(tickets).TryEnqueue(key, action, enqueueCallback);
    }

    /// <summary>
    /// Writes all changes. The callback gets the last batch's reply, or null if nothing was sent. It isn't called after a failure.
    /// </summary>
    public void FlushAll(Action<BackendReturnObject?>? callback = null, DataHandlerSetContentMethod? method = null)
    {
        const string place = "[BackEndTransactionManager.FlushAllInternally]";
        if (DisableSave)
        {
            Log.Warning($"{place} flush disabled.");
            callback?.Invoke(null);
            return;
        }
        if (IsHeld)
        {
            _heldFlushes += () => FlushAll(callback, method);
            return;
        }
        if (IsFlushing)
        {
            Log.Info($"{place} already flushing; callback yielded and cooldown boosted.");
            PostFlushOneShot += () => Yield(callback, place);
            return;
        }
        PlayerDatabase.Instance.ResolveDirties();
        Regroup();
        if (_waiting.Count == 0)
        {
            Log.Info($"{place} no tickets; callback yielded to new ticket.");
            AddTicket(_waiting);
        }
        var chosen = method ?? flushMethod;
        Log.Info($"{place}[{_waiting[0].Id}][{chosen}] begin");
        RunAll(PreFlushOneShot, place);
        FlushNext(chosen, callback, place);
    }

    /// <summary>
    /// Repeats a refused write, then writes everything that has changed since. The callback runs at the end, or when the write is refused
    /// again.
    /// </summary>
    public void FlushOnceMore(Action callback)
    {
        if (!IsFlushing)
        {
            FlushAll(_ => callback());
            return;
        }
        PostFlushOneShot += () => FlushAll(_ => callback());
        _waiting.Find(static t => t.Refusal != null)?.TryOnceMore(callback);
    }

    /// <summary>Lets an automatic flush start at the end of the next frame.</summary>
    public void BoostAutoFlushDelta() => AfterFlush(() => AutoFlushDelta = AutoFlushInterval);

    /// <summary>Lets the next automatic flush start after the given number of seconds.</summary>
    public void SetAutoFlushDelta(float seconds) => AfterFlush(() => AutoFlushDelta = AutoFlushInterval - seconds);

    public void ResetAutoFlushDelta() => AutoFlushDelta = 0;

    protected override void OnCreate()
    {
        Instance = this;
        if (DisableSave) Log.Warning("[BackEndTransactionManager] saving is switched off on this device");
        this.Listen<GameStageUnlockedEvent>(OnStageUnlocked);
    }

    protected override void OnLateFrame()
    {
        if (!App.HasSingleton || !App.Instance.IsPlaying || AutoFlushInterval <= 0 || DisableSave || IsHeld || IsFlushing) return;
        // A caller that waits for an answer must not depend on the countdown, which others may restart.
        if (AutoFlushDelta < AutoFlushInterval && !_waiting.Exists(static t => t.IsAwaited))
        {
            AutoFlushDelta += Clock.RealDelta;
            return;
        }
        PingSystem.Ping(this, new BackEndTransactionAutoFlushStartEvent());
        FlushAll(_ => PingSystem.Ping(this, new BackEndTransactionAutoFlushEndEvent()));
    }

    /// <summary>Saves at the end of the frame, because the rewards, marks and fees of the same victory may still follow.</summary>
    private bool OnStageUnlocked(GameStageUnlockedEvent _)
    {
        BoostAutoFlushDelta();
        return true;
    }

    private void AfterFlush(Action action)
    {
        if (IsFlushing) PostFlushOneShot += action;
        else action();
    }

    private static void RunAll(Action? actions, string place)
    {
        foreach (var action in Delegate.EnumerateInvocationList(actions)) BackEndTransactionTicket.Run(action, place);
    }

    private static BackEndTransactionTicket AddTicket(List<BackEndTransactionTicket> tickets)
    {
        var ticket = new BackEndTransactionTicket();
        tickets.Add(ticket);
        return ticket;
    }

    /// <summary>Moves the rows of <see cref="firstKeys"/> into the first batch, if there is more than one.</summary>
    private void Regroup()
    {
        if (_waiting.Count < 2) return;
        int place = 0;
        var entries = _waiting.SelectMany(static t => t.TakeAll()).OrderBy(e => firstKeys.Contains(e.Key) ? 0 : 1).ToList();
        foreach (var (key, entry) in entries) _waiting[place++ / BackEndTransactionTicket.MaxCount].Put(key, entry);
        foreach (var ticket in _waiting.SkipLast(1)) ticket.PassOn(_waiting[^1]);
    }

    private void FlushNext(DataHandlerSetContentMethod method, Action<BackendReturnObject?>? callback, string place)
    {
        var ticket = _waiting.Find(static t => !t.IsFlushing)!;
        ticket.Flush(method, reply =>
        {
            _waiting.Remove(ticket);
            if (_waiting.Exists(static t => !t.IsFlushing))
            {
                FlushNext(method, callback, place);
                return;
            }
            Log.Info($"{place}[{ticket.Id}][{method}] done");
            AutoFlushDelta = 0;
            _waiting.AddRange(_next);
            _next.Clear();
            // The actions are removed before they run, because what they add belongs to the next flush.
            var actions = PostFlushOneShot;
            ResetFlushOneShots();
            RunAll(actions, place);
            callback?.Invoke(reply);
        });
    }

    private void Yield(Action<BackendReturnObject?>? callback, string place)
    {
        var ticket = _waiting.Find(static t => !t.IsFlushing);
        Log.Info($"{place} add callback to {(ticket == null ? "new" : "existing")} ticket({(ticket ??= AddTicket(_waiting)).Id})");
        ticket.ExtraCallback += callback;
        BoostAutoFlushDelta();
    }
}
