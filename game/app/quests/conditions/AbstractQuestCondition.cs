namespace Stellan.Alpha;

/// <summary>What a quest without a counter waits for, as it is authored.</summary>
public abstract class AbstractQuestConditionData
{
    public abstract AbstractQuestCondition GetScript();
}

/// <summary>
/// Watches for something in the game. It tells when that is so, silently also at the beginning of play, and when
/// something of its kind has just happened, whether or not that was enough.
/// </summary>
public abstract class AbstractQuestCondition : IPingReceiver
{
    /// <summary>What is watched for is so.</summary>
    public Action? onValidate;

    /// <summary>Something of its kind has happened. Comes after <see cref="onValidate"/>.</summary>
    public Action? onSettle;

    /// <summary>The number to reach; 0 where there is none.</summary>
    public virtual int Value => 0;

    private PingSubscriptions Subscriptions => field ??= new(this);

    public abstract void Initialize();

    public void Deinitialize() => Subscriptions.End();

    public void Validate() => Check(() => onValidate?.Invoke());

    public void Settle() => onSettle?.Invoke();

    /// <summary>Runs the action when what is watched for is so.</summary>
    public abstract void Check(Action onSuccess);

    protected void ValidateAtBeginning() => Listen<AppPlayingEvent>(_ =>
    {
        Validate();
        return true;
    }, StartOrder.Conditions);

    /// <summary>Messages of the watched kind.</summary>
    protected void Watch<TMessage>(Func<TMessage, bool> isMeant) => Listen<TMessage>(message =>
    {
        if (!isMeant(message)) return false;
        Answer();
        return true;
    });

    protected void Listen<TMessage>(MessageAction<TMessage> action, long order = 0) => Subscriptions.Listen(action, order);

    protected void Answer()
    {
        Validate();
        Settle();
    }
}
