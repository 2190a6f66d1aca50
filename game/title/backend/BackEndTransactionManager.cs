using Services;

namespace Wendmoor.Fablewick.BackEndSingletons;

public readonly record struct BackEndTransactionAutoFlushStartEvent;
public readonly record struct BackEndTransactionAutoFlushEndEvent;

/// <summary>
/// Gathers changed rows and sends them in batches: every few minutes of play, and whenever someone must know that all is
/// stored. What comes in while a flush runs waits for the next one.
/// </summary>
public sealed class BackEndTransactionManager : Component, IPingSender, IPingReceiver
{
    private const string DisableSaveKey = "DisableSave";

    /// <summary>How batches are sent unless a caller says otherwise.</summary>
    [Authored] public DataHandlerSetContentMethod flushMethod = DataHandlerSetContentMethod.Queue;

    /// <summary>Real seconds between automatic flushes; 0 for none.</summary>
    [Authored] public float autoFlushInterval = 300;

    /// <summary>The same while the player is away.</summary>
    [Authored] public float autoFlushIntervalOnIdle = 600;

    /// <summary>Rows that leave first and together: what is paid with and what is paid for must not be parted.</summary>
    [Authored] public string[] firstKeys = [];

    private readonly List<BackEndTransactionTicket> _waiting = [];

    /// <summary>Filled while a flush runs.</summary>
    private readonly List<BackEndTransactionTicket> _next = [];

    private Action? _heldFlushes;
    private bool _isHeld;

    static BackEndTransactionManager() => World.Resetting += static () =>
    {
        Instance = null!;
        ResetFlushOneShots();
    };

    /// <summary>Once, at the start of the next flush.</summary>
    public static event Action? PreFlushOneShot;

    /// <summary>Once, at the end of the flush that runs, or of the next one.</summary>
    public static event Action? PostFlushOneShot;

    public static BackEndTransactionManager Instance { get; private set; } = null!;

    /// <summary>A developer's switch: nothing is sent, and every flush says it is done. Survives restarts. The shipped game saves whatever a file says.</summary>
    public static bool DisableSave
    {
        get => Preferences.Has(DisableSaveKey) && SettingHub.Essential.App.environment != Environments.Production;
        set
        {
            if (value) Preferences.SetInt(DisableSaveKey, 1);
            else Preferences.Delete(DisableSaveKey);
        }
    }

    /// <summary>While the account is being deleted the server takes nothing more. Flushes wait until it is certain that the account stays.</summary>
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

    /// <summary>Why the flush that runs can't write; null while it can.</summary>
    public BackendReturnObject? Refusal => _waiting.Find(static t => t.Refusal != null)?.Refusal;

    /// <summary>The player has not touched anything for a while.</summary>
    public bool SetInputIdle { get; set; }

    /// <summary>The same screen has stayed open for a while.</summary>
    public bool SetCanvasIdle { get; set; }

    public float AutoFlushInterval => SetInputIdle || SetCanvasIdle ? autoFlushIntervalOnIdle : autoFlushInterval;

    /// <summary>Real seconds counted towards the next automatic flush.</summary>
    public float AutoFlushDelta { get; private set; }

    public static void ResetFlushOneShots() => PreFlushOneShot = PostFlushOneShot = null;

    public void Enqueue(string key, BackEndTransactionTicket.GetTransactionValue action, Action<BackendReturnObject?>? enqueueCallback)
    {
        var tickets = IsFlushing ? _next : _waiting;
        foreach (var ticket in tickets)
            if (ticket.TryEnqueue(key, action, enqueueCallback)) return;
        AddTicket(tickets).TryEnqueue(key, action, enqueueCallback);
    }

    /// <summary>Sends everything that changed. The callback gets the last batch's reply, or none when nothing was sent; after a failure it is not called.</summary>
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

    /// <summary>Tries once more what was refused, then sends what has changed since. The callback comes in the end, or when it is refused again.</summary>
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

    /// <summary>The next late frame starts an automatic flush.</summary>
    public void BoostAutoFlushDelta() => AfterFlush(() => AutoFlushDelta = AutoFlushInterval);

    /// <summary>The next automatic flush comes in so many seconds.</summary>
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
        // Who waits for an answer doesn't wait for a countdown that somebody else has set anew.
        if (AutoFlushDelta < AutoFlushInterval && !_waiting.Exists(static t => t.IsAwaited))
        {
            AutoFlushDelta += Clock.RealDelta;
            return;
        }
        PingSystem.Ping(this, new BackEndTransactionAutoFlushStartEvent());
        FlushAll(_ => PingSystem.Ping(this, new BackEndTransactionAutoFlushEndEvent()));
    }

    /// <summary>Saved at the end of the frame: what opened the stage may not be through with its rewards, marks and fees.</summary>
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

    /// <summary>With more rows than one batch holds, those that belong together go into the first.</summary>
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
            // Taken off first: what these actions add belongs to the next flush.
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
