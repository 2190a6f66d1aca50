/*
 * Keeps one context per object while the player gains and loses characters, items and artifacts.
 * Filling creates contexts for the objects that exist already and then follows the created and
 * disposed events, which lead to CreateContext and RemoveContext. Both ping only after the list
 * has changed, so receivers see the new state.
 */
namespace Stellan.DataBind;

/// <summary>A context for each object of a kind that can be added and removed during play. Sends a message after each change.</summary>
public abstract class GrowingContextCollection<TContext, TInstance, TDefinition, TChanged> : AbstractContextCollection<TContext>, IPingSender
    where TContext : AbstractContext, IInstanceContext<TInstance>, new()
    where TInstance : IIdentifiable
    where TDefinition : IIdentifiable
    where TChanged : struct
{
    public TContext? this[TDefinition definition] => this[definition.Id];

    public TContext? this[TInstance instance] => this[instance.Id];

    /// <summary>All objects that the player has, including those that don't belong to this collection.</summary>
    protected abstract IReadOnlyDictionary<string, TInstance> Instances { get; }

    /// <summary>
    /// The id must be in Instances, since the lookup fails for an unknown key.
    /// </summary>
    public void CreateContext(string id) => CreateContext(Instances[id]);

    public void CreateContext(TInstance instance)
    {
        // Makes a repeated call harmless: no second context and no second message.
        if (this[instance] != null) return;
        var context = new TContext();
        // Added before the initialisation, which can already report that an upgrade is possible. Badges then look for the context here.
        Database.Add(context);
        context.Initialize(instance);
        PingSystem.Ping(this, new TChanged());
    }

    /// <summary>
    /// Looks the object up by id, so it must still be in Instances when the disposed event arrives.
    /// </summary>
    public void RemoveContext(string id) => RemoveContext(Instances[id]);

    public void RemoveContext(TInstance instance)
    {
        // An object without a context here is ignored, and no message is sent.
        if (this[instance] is not { } context) return;
        context.Deinitialize();
        Database.Remove(context);
        PingSystem.Ping(this, new TChanged());
    }

    protected override void Fill()
    {
        foreach (var instance in Instances.Values)
            if (Belongs(instance)) CreateContext(instance);
        // Comes after the loop, so objects that already exist are handled there and later ones by
        // events.
        Follow();
    }

    /// <summary>
    /// Filters only the first filling. CreateContext doesn't ask it, so the followed events must
    /// concern objects of this kind.
    /// </summary>
    protected virtual bool Belongs(TInstance instance) => true;

    protected abstract void Follow();

    /// <summary>
    /// The two selectors get the id from events that share no common type.
    /// </summary>
    protected void Follow<TCreated, TDisposed>(Func<TCreated, string> idOfCreated, Func<TDisposed, string> idOfDisposed)
    {
        Subscriptions.Listen<TCreated>(e =>
        {
            CreateContext(idOfCreated(e));
            return true;
        });
        Subscriptions.Listen<TDisposed>(e =>
        {
            RemoveContext(idOfDisposed(e));
            return true;
        });
    }

    protected override void Deinitialize(TContext context) => context.Deinitialize();
}

public sealed class CharacterContextCollection : GrowingContextCollection<CharacterContext, Character, CharacterDefinition, CharacterContextCollectionPropertyChanged>
{
    protected override IReadOnlyDictionary<string, Character> Instances => CharacterFactory.Instance.Instances;

    protected override void Follow() => Follow<CharacterCreatedEvent, CharacterDisposedEvent>(static e => e.CharacterId, static e => e.CharacterId);
}

public sealed class ItemContextCollection : GrowingContextCollection<ItemContext, Item, ItemDefinition, ItemContextCollectionPropertyChanged>
{
    protected override IReadOnlyDictionary<string, Item> Instances => ItemFactory.Instance.Instances;

    /// <summary>
    /// The exact opposite of the condition in ArtifactContextCollection. Both read the same
    /// factory, so on filling each item goes to one of the two.
    /// </summary>
    protected override bool Belongs(Item item) => item.Category != ItemCategory.Artifact;

    protected override void Follow() => Follow<ItemCreatedEvent, ItemDisposedEvent>(static e => e.ItemId, static e => e.ItemId);
}

public sealed class ArtifactContextCollection : GrowingContextCollection<ArtifactContext, Item, ItemDefinition, ArtifactContextCollectionPropertyChanged>
{
    protected override IReadOnlyDictionary<string, Item> Instances => ItemFactory.Instance.Instances;

    protected override bool Belongs(Item item) => item.Category == ItemCategory.Artifact;

    /// <summary>
    /// Artifacts have their own events, which keeps them out of the item collection after filling
    /// too.
    /// </summary>
    protected override void Follow() => Follow<ArtifactCreatedEvent, ArtifactDisposedEvent>(static e => e.ArtifactId, static e => e.ArtifactId);
}
