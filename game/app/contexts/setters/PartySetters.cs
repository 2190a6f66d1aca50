using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Stellan.DataBind;

namespace Stellan.Beta;

/// <summary>Shows who stands at the places of something. Many changes in a frame are drawn once.</summary>
public abstract class AbstractCharactersSetter<TContext> : AbstractChildContextSetter<TContext>, IPingReceiver where TContext : AbstractContext
{
    /// <summary>One a place.</summary>
    [Authored] public CharacterContextHolder[] contextHolders = [];

    private bool _isDirty;

    protected abstract IReadOnlyList<string?>? CharacterIds { get; }

    protected override bool Set(TContext context) => _isDirty = true;

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());

    protected override void OnFrame()
    {
        if (!_isDirty) return;
        _isDirty = false;
        if (CharacterIds is not { } ids) return;
        for (int i = 0; i < ids.Count && i < contextHolders.Length; i++)
        {
            if (RosterContainerExtensions.FindCharacter(ids[i]) is { } character) contextHolders[i].SetContext(character);
            else contextHolders[i].RemoveContext();
        }
    }

    protected bool MarkDirty(bool isConcerned)
    {
        if (isConcerned) _isDirty = true;
        return isConcerned;
    }
}

public sealed class GameSlotCharactersSetter : AbstractCharactersSetter<GameSlotContext>
{
    protected override IReadOnlyList<string?>? CharacterIds => Parent?.Instance?.CharacterIds;

    protected override void OnEnable() => PingSystem.Listen<GameSlotSetCharacterEvent>(this, OnSetCharacter);

    protected override void OnDisable() => PingSystem.Unlisten<GameSlotSetCharacterEvent>(this, OnSetCharacter);

    private bool OnSetCharacter(GameSlotSetCharacterEvent e) => MarkDirty(Parent is { } slot && slot.ID == e.GameSlotId);
}

public sealed class LoadoutCharactersSetter : AbstractCharactersSetter<LoadoutContext>
{
    protected override IReadOnlyList<string?>? CharacterIds => Parent?.Instance?.CharacterIds;

    protected override void OnEnable() => PingSystem.Listen<LoadoutSetCharacterEvent>(this, OnSetCharacter);

    protected override void OnDisable() => PingSystem.Unlisten<LoadoutSetCharacterEvent>(this, OnSetCharacter);

    private bool OnSetCharacter(LoadoutSetCharacterEvent e) => MarkDirty(Parent is { } loadout && loadout.ID == e.LoadoutId);
}

public sealed class NodeCharactersSetter : AbstractCharactersSetter<NodeContext>
{
    protected override IReadOnlyList<string?>? CharacterIds => Parent?.Instance?.CharacterIds;

    protected override void OnEnable() => PingSystem.Listen<NodeSaveDataChangedEvent>(this, OnChanged);

    protected override void OnDisable() => PingSystem.Unlisten<NodeSaveDataChangedEvent>(this, OnChanged);

    private bool OnChanged(NodeSaveDataChangedEvent e) => MarkDirty(Parent is { } node && node.ID == e.NodeId);
}
