using Corvane.EngineTools;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;
using Wendmoor.Fablewick;

namespace Stellan.DataBind;

/// <summary>A context for each thing of a kind that comes and goes during play.</summary>
public abstract class GrowingContextCollection<TContext, TInstance, TDefinition> : AbstractContextCollection<TContext>, IPingSender
    where TContext : AbstractContext, IInstanceContext<TInstance>, new()
    where TInstance : IIdentifiable
    where TDefinition : IIdentifiable
{
    public TContext? this[TDefinition definition] => this[definition.Id];

    public TContext? this[TInstance instance] => this[instance.Id];

    public void CreateContext(string id) => CreateContext(Find(id));

    public void CreateContext(TInstance instance)
    {
        if (this[instance.Id] != null) return;
        var context = new TContext();
        context.Initialize(instance);
        Database.Add(context);
        TellChanged();
    }

    public void RemoveContext(string id) => RemoveContext(Find(id));

    public void RemoveContext(TInstance instance)
    {
        if (this[instance.Id] is not { } context) return;
        context.Deinitialize();
        Database.Remove(context);
        TellChanged();
    }

    public override void Deinitialize()
    {
        Unlisten();
        base.Deinitialize();
    }

    protected abstract IEnumerable<TInstance> Instances { get; }

    protected abstract TInstance Find(string id);

    protected abstract void Listen();

    protected abstract void Unlisten();

    protected abstract void TellChanged();

    protected override void Fill()
    {
        foreach (var instance in Instances) CreateContext(instance);
        Listen();
    }

    protected override void Deinitialize(TContext context) => context.Deinitialize();

    protected bool OnCreated(string id)
    {
        CreateContext(id);
        return true;
    }

    protected bool OnDisposed(string id)
    {
        RemoveContext(id);
        return true;
    }
}

public sealed class CharacterContextCollection : GrowingContextCollection<CharacterContext, Character, CharacterDefinition>
{
    protected override IEnumerable<Character> Instances => CharacterFactory.Instance.Instances.Values;

    protected override Character Find(string id) => CharacterFactory.Instance.Instances[id];

    protected override void Listen()
    {
        PingSystem.Listen<CharacterCreatedEvent>(this, OnCreated);
        PingSystem.Listen<CharacterDisposedEvent>(this, OnDisposed);
    }

    protected override void Unlisten()
    {
        PingSystem.Unlisten<CharacterCreatedEvent>(this, OnCreated);
        PingSystem.Unlisten<CharacterDisposedEvent>(this, OnDisposed);
    }

    protected override void TellChanged() => PingSystem.Ping(this, new CharacterContextCollectionPropertyChanged());

    private bool OnCreated(CharacterCreatedEvent e) => OnCreated(e.CharacterId);

    private bool OnDisposed(CharacterDisposedEvent e) => OnDisposed(e.CharacterId);
}

public sealed class ItemContextCollection : GrowingContextCollection<ItemContext, Item, ItemDefinition>
{
    protected override IEnumerable<Item> Instances => ItemFactory.Instance.Instances.Values.Where(static i => i.Category != ItemCategory.Artifact);

    protected override Item Find(string id) => ItemFactory.Instance.Instances[id];

    protected override void Listen()
    {
        PingSystem.Listen<ItemCreatedEvent>(this, OnCreated);
        PingSystem.Listen<ItemDisposedEvent>(this, OnDisposed);
    }

    protected override void Unlisten()
    {
        PingSystem.Unlisten<ItemCreatedEvent>(this, OnCreated);
        PingSystem.Unlisten<ItemDisposedEvent>(this, OnDisposed);
    }

    protected override void TellChanged() => PingSystem.Ping(this, new ItemContextCollectionPropertyChanged());

    private bool OnCreated(ItemCreatedEvent e) => OnCreated(e.ItemId);

    private bool OnDisposed(ItemDisposedEvent e) => OnDisposed(e.ItemId);
}

public sealed class ArtifactContextCollection : GrowingContextCollection<ArtifactContext, Item, ItemDefinition>
{
    protected override IEnumerable<Item> Instances => ItemFactory.Instance.Instances.Values.Where(static i => i.Category == ItemCategory.Artifact);

    protected override Item Find(string id) => ItemFactory.Instance.Instances[id];

    protected override void Listen()
    {
        PingSystem.Listen<ArtifactCreatedEvent>(this, OnCreated);
        PingSystem.Listen<ArtifactDisposedEvent>(this, OnDisposed);
    }

    protected override void Unlisten()
    {
        PingSystem.Unlisten<ArtifactCreatedEvent>(this, OnCreated);
        PingSystem.Unlisten<ArtifactDisposedEvent>(this, OnDisposed);
    }

    protected override void TellChanged() => PingSystem.Ping(this, new ArtifactContextCollectionPropertyChanged());

    private bool OnCreated(ArtifactCreatedEvent e) => OnCreated(e.ArtifactId);

    private bool OnDisposed(ArtifactDisposedEvent e) => OnDisposed(e.ArtifactId);
}
