using Corvane.Halcyte.FactoryInterfaces;

namespace Stellan.Beta;

/// <summary>Shows the party of a lane, a saved party or a place.</summary>
public abstract class PartySetter<TContext, TInstance> : HolderContextSetter<TContext>, IPingReceiver
    where TContext : InstanceContext<TContext, TInstance> where TInstance : class, IIdentifiable, IRosterContainer
{
    /// <summary>The holders, one for each position in the party. Holders of empty positions stay empty.</summary>
    [Authored] public CharacterContextHolder[] contextHolders = [];

    private TInstance? instance;
    private bool isDirty;

    /// <summary>The party may have changed while the object was hidden.</summary>
    protected override void OnEnable() => isDirty = true;

    protected override void OnFrame()
    {
        if (isDirty) Refresh();
    }

    protected override bool Set(TContext context)
    {
        instance = context.Instance;
        return isDirty = true;
    }

    protected override void Clear()
    {
        Array.ForEach(contextHolders, static h => h.RemoveContext());
        instance = null;
    }

    /// <summary>
    /// Marks the party as changed. When a whole party changes, there is a message for each position, but it is shown only once, in the next
    /// frame.
    /// </summary>
    protected bool OnChanged(string id) => instance?.Id == id && (isDirty = true);

    protected void Refresh()
    {
        isDirty = false;
        for (int i = 0; i < instance?.CharacterIds.Count; i++)
        {
            if (RosterContainerExtensions.FindCharacter(instance.CharacterIds[i]) is { } character) contextHolders[i].SetContext(character);
            else contextHolders[i].RemoveContext();
        }
    }
}

/// <summary>Shows a lane's party.</summary>
public sealed class GameSlotCharactersSetter : PartySetter<GameSlotContext, GameSlot>
{
    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<GameSlotSetCharacterEvent>(OnSetCharacter);
    }

    private bool OnSetCharacter(GameSlotSetCharacterEvent e) => OnChanged(e.GameSlotId);
}

/// <summary>Shows a saved party.</summary>
public sealed class LoadoutCharactersSetter : PartySetter<LoadoutContext, Loadout>
{
    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<LoadoutSetCharacterEvent>(OnSetCharacter);
    }

    private bool OnSetCharacter(LoadoutSetCharacterEvent e) => OnChanged(e.LoadoutId);
}

/// <summary>Shows the heroes who stay at a place on the world map.</summary>
public sealed class NodeCharactersSetter : PartySetter<NodeContext, Node>
{
    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<NodeSaveDataChangedEvent>(OnNodeChanged);
    }

    protected override bool Set(NodeContext context)
    {
        base.Set(context);
        Refresh();
        return true;
    }

    private bool OnNodeChanged(NodeSaveDataChangedEvent e)
    {
        if (!OnChanged(e.NodeId)) return false;
        Refresh();
        return true;
    }
}
