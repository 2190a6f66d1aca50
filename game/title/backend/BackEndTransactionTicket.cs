using Services;

namespace Wendmoor.Fablewick.BackEndSingletons;

/// <summary>A batch of at most ten rows that are written together or not at all.</summary>
public sealed class BackEndTransactionTicket
{
    public const int MaxCount = 10;

    private const int MostTries = 10;
    private const double SecondsBetweenTries = 1;

    private readonly OrderedDictionary<string, Entry> _transactions = [];

    /// <summary>Repeats the write that was refused; null while it is being sent.</summary>
    private Action? _sendAgain;

    private Action? _giveUp;

    /// <summary>Creates the write of one row. Called when the batch is sent.</summary>
    public delegate RowWrite GetTransactionValue();

    /// <summary>Raised with this batch's reply, for callers that requested a flush during another one.</summary>
    public event Action<BackendReturnObject?>? ExtraCallback;

    /// <summary>Identifies the batch in the log.</summary>
    public string Id { get; } = Guid.NewGuid().ToString();

    public int Count => _transactions.Count;

    /// <summary>Whether the batch is being sent or has failed for good.</summary>
    public bool IsFlushing { get; private set; }

    /// <summary>Whether a caller that requested a flush during another one is waiting for this batch.</summary>
    public bool IsAwaited => ExtraCallback != null;

    /// <summary>Reply to the last attempt, if it failed; null otherwise.</summary>
    public BackendReturnObject? Refusal { get; private set; }

    /// <summary>
    /// Adds a row. Returns false if the batch is full or being sent. If it already contains the key, only the callback is added.
    /// </summary>
    public bool TryEnqueue(string key, GetTransactionValue value, Action<BackendReturnObject?>? enqueueCallback)
    {
        if (IsFlushing) return false;
        if (!_transactions.TryGetValue(key, out var entry))
        {
            if (Count >= MaxCount) return false;
            _transactions.Add(key, entry = new Entry(value));
        }
        entry.Callback += enqueueCallback;
        return true;
    }

    /// <summary>
    /// Sends the batch; can be called only once. If the write fails, an alert opens that ends the game, and no callback is called.
    /// </summary>
    public void Flush(DataHandlerSetContentMethod method, Action<BackendReturnObject?>? flushCallback)
    {
        if (IsFlushing) throw new InvalidOperationException("This ticket has been sent");
        IsFlushing = true;
        if (Count == 0)
        {
            Log.Info($"{Place(method)} passthrough; data empty.");
            Answer(null, flushCallback);
            return;
        }
        BackendCall? call = null;
        int tries = 0;
        try
        {
            call = GameServices.Backend.Tables.WriteTransaction([.. _transactions.Values.Select(static e => e.GetValue())]);
        }
        catch (Exception e)
        {
            // Without a reply, all saving would stop unnoticed.
            Log.Exception(e, Place(method));
            OnReply(new BackendReturnObject { StatusCode = "400", ErrorCode = e.GetType().Name, Message = e.Message });
            return;
        }
        switch (method)
        {
            case DataHandlerSetContentMethod.Async: call.Send(OnReply); break;
            case DataHandlerSetContentMethod.Sync: OnReply(call.SendNow()); break;
            case DataHandlerSetContentMethod.Queue: call.Enqueue(OnReply); break;
            default:
                Log.Warning($"{Place(method)} invalid method; {method}");
                Answer(null, flushCallback);
                break;
        }

        void OnReply(BackendReturnObject reply)
        {
            Refusal = reply.IsSuccess ? null : reply;
            if (!reply.IsSuccess && _giveUp != null)
            {
                _giveUp();
                return;
            }
            _sendAgain = reply.IsSuccess ? null : () => call?.Enqueue(OnReply);
            // A full disk or a file in use may be available again after a moment.
            if (reply.StatusCode.StartsWith('5') && tries++ < MostTries)
            {
                Log.Warning($"{Place(method)} failed, tried again; {reply}");
                BackEndTransactionManager.Instance.StartRoutine(SendLater());
                return;
            }
            if (reply.IsSuccess)
            {
                Log.Info($"{Place(method)} success; {Count} keys\n{string.Join(",", _transactions.Keys)}");
                Answer(reply, flushCallback);
                return;
            }
            Log.Error($"{Place(method)} error;\n{reply}");
            SettingHub.Essential.ServerError.OpenAlert(reply, App.Instance.Quit);
        }

        IEnumerator<Wait?> SendLater()
        {
            yield return Wait.RealSeconds(SecondsBetweenTries);
            SendAgain();
        }
    }

    /// <summary>Repeats the refused write a last time. The callback is called if it is refused again.</summary>
    public void TryOnceMore(Action onRefused)
    {
        _giveUp = onRefused;
        SendAgain();
    }

    /// <summary>Removes and returns all rows, to form new batches.</summary>
    internal List<KeyValuePair<string, Entry>> TakeAll()
    {
        var all = _transactions.ToList();
        _transactions.Clear();
        return all;
    }

    internal void Put(string key, Entry entry) => _transactions.Add(key, entry);

    /// <summary>Moves the callbacks that wait until everything is saved to the last batch.</summary>
    internal void PassOn(BackEndTransactionTicket last) => (last.ExtraCallback, ExtraCallback) = (last.ExtraCallback + ExtraCallback, null);

    /// <summary>Runs an action and logs its exception, so that an error in one callback doesn't end the flush for the others.</summary>
    internal static void Run(Action action, string place)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Exception(e, place);
        }
    }

    private void SendAgain()
    {
        var send = _sendAgain;
        _sendAgain = null;
        send?.Invoke();
    }

    private string Place(DataHandlerSetContentMethod method) => $"[{nameof(BackEndTransactionTicket)}.{nameof(Flush)}][{Id}][{method}]";

    private void Answer(BackendReturnObject? reply, Action<BackendReturnObject?>? flushCallback)
    {
        var callbacks = _transactions.Values.Select(static e => e.Callback).Append(ExtraCallback).Append(flushCallback);
        foreach (var callback in callbacks.SelectMany(static c => c?.GetInvocationList() ?? []).ToArray())
            Run(() => ((Action<BackendReturnObject?>)callback)(reply), nameof(BackEndTransactionTicket));
    }

    internal sealed class Entry(GetTransactionValue getValue)
    {
        public GetTransactionValue GetValue => getValue;

        public Action<BackendReturnObject?>? Callback { get; set; }
    }
}
