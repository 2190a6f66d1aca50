using System.Collections;

namespace Stellan.DataBind;

public interface IContextCollection
{
    void Initialize();

    void Deinitialize();
}

/// <summary>One shared context for each object of a kind, used by all screens. Filled when the game is ready.</summary>
public abstract class AbstractContextCollection<T> : IContextCollection, IListBacked<T>, IPingReceiver where T : AbstractContext
{
    protected List<T> Database { get; } = [];

    public int Count => Database.Count;

    public T this[int index] => Database[index];

    /// <summary>Returns the first context with this id, or null. Called in every frame, so it must not allocate memory.</summary>
    public T? this[string? id]
    {
        get
        {
            foreach (var context in Database)
                if (context.Is(id)) return context;
            return null;
        }
    }

    List<T> IListBacked<T>.Items => Database;

    protected PingSubscriptions Subscriptions => field ??= new(this);

    public virtual void Initialize() => Subscriptions.Listen<AppReadyEvent>(OnAppReady, StartOrder.Contexts);

    public virtual void Deinitialize()
    {
        Subscriptions.End();
        foreach (var context in Database) Deinitialize(context);
        Database.Clear();
    }

    public IEnumerator<T> GetEnumerator() => Database.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected abstract void Fill();

    protected abstract void Deinitialize(T context);

    private bool OnAppReady(AppReadyEvent _)
    {
        Fill();
        return true;
    }
}
