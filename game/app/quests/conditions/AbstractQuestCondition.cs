namespace Stellan.Alpha;

/// <summary>Data of the condition of a quest that doesn't count anything.</summary>
public abstract class AbstractQuestConditionData
{
    public abstract AbstractQuestCondition GetScript();
}

/// <summary>
/// Watches the game for a condition. Reports when it is met, also at the beginning of play, and whenever an event of the watched kind has
/// happened.
/// </summary>
public abstract class AbstractQuestCondition : IPingReceiver
{
    /// <summary>Called when the condition is met.</summary>
    public Action? onValidate;

    /// <summary>
    /// Called when an event of the watched kind has happened, even if the condition isn't met. Called after <see cref="onValidate"/>.
    /// </summary>
    public Action? onSettle;

    /// <summary>The number that has to be reached; 0 if there is none.</summary>
    public virtual int Value => 0;

    private PingSubscriptions Subscriptions => field ??= new(this);

    public abstract void Initialize();

    public void Deinitialize() => Subscriptions.End();

    public void Validate() => Check(() => onValidate?.Invoke());

    public void Settle() => onSettle?.Invoke();

    /// <summary>Calls the action if the condition is met.</summary>
    public abstract void Check(Action onSuccess);

    protected void ValidateAtBeginning() => Listen<AppPlayingEvent>(_ =>
    {
        Validate();
        return true;
    }, StartOrder.Conditions);

    /// <summary>Checks the condition after each message that is meant.</summary>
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
