/*
 * Fills the shared collections whose objects are all known when the game is ready. The account has
 * a single context without an instance behind it. The other collections differ only in the factory
 * that supplies their objects, and FixedContextCollection creates one context per id from it.
 */
namespace Stellan.DataBind;

public sealed class AccountContextCollection : AbstractContextCollection<AccountContext>
{
    protected override void Fill()
    {
        var context = new AccountContext();
        context.Initialize();
        Database.Add(context);
    }

    protected override void Deinitialize(AccountContext context) => context.Deinitialize();
}

/// <summary>A context for each object of a kind. The objects don't change during play.</summary>
public abstract class FixedContextCollection<TContext, TInstance> : AbstractContextCollection<TContext>
    where TContext : AbstractContext, IInstanceContext<TInstance>, new()
    where TInstance : IIdentifiable
{
    /// <summary>
    /// Read at the time of filling, so the factory must have its objects by then.
    /// </summary>
    protected abstract IEnumerable<TInstance> Instances { get; }

    protected override void Fill()
    {
        // Starts with the ids already present, so filling again adds only objects that are new.
        var known = Database.Select(static c => c.ID).ToHashSet(StringComparer.Ordinal);
        foreach (var instance in Instances)
        {
            // Add returns false for a known id, which also skips a second object with the same id
            // within Instances.
            if (!known.Add(instance.Id)) continue;
            var context = new TContext();
            context.Initialize(instance);
            Database.Add(context);
        }
    }

    /// <summary>
    /// The base class calls this for each context before it clears the list.
    /// </summary>
    protected override void Deinitialize(TContext context) => context.Deinitialize();
}

public sealed class CurrencyContextCollection : FixedContextCollection<CurrencyContext, Currency>
{
    protected override IEnumerable<Currency> Instances => CurrencyFactory.Instance.Instances.Values;
}

public sealed class CollectibleContextCollection : FixedContextCollection<CollectibleContext, Collectible>
{
    protected override IEnumerable<Collectible> Instances => CollectibleFactory.Instance.Instances.Values;
}

public sealed class GameSlotContextCollection : FixedContextCollection<GameSlotContext, GameSlot>
{
    protected override IEnumerable<GameSlot> Instances => GameSlotFactory.Instance.Instances.Values;
}

public sealed class GameStageContextCollection : FixedContextCollection<GameStageContext, GameStage>
{
    protected override IEnumerable<GameStage> Instances => GameStageFactory.Instance.Instances.Values;
}

public sealed class LoadoutContextCollection : FixedContextCollection<LoadoutContext, Loadout>
{
    protected override IEnumerable<Loadout> Instances => LoadoutFactory.Instance.Instances.Values;
}

public sealed class NodeContextCollection : FixedContextCollection<NodeContext, Node>
{
    protected override IEnumerable<Node> Instances => NodeFactory.Instance.Instances.Values;
}
