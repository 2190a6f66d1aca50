namespace Stellan.Beta;

/// <summary>Provides a lane to all objects below it.</summary>
public sealed class GameSlotContextHolder : EntityContextHolder<GameSlotContext>
{
    /// <summary>The lane that is shown from the start.</summary>
    [Authored] public GameSlotDefinition? gameSlot;

    public GameSlotDefinition? Definition { get; private set; }

    public GameSlot? GameSlot { get; private set; }

    public override void SetContext() => SetContext(gameSlot);

    public void SetContext(GameSlotDefinition? definition)
    {
        if (definition != null) SetContext(GameSlotFactory.Instance.Instances[definition.Id]);
    }

    public void SetContext(GameSlot? value)
    {
        if (value == null) return;
        RemoveContext();
        (Definition, GameSlot) = (value.Definition, value);
        Attach(DataHub.GameSlotContexts[value.Id], false);
    }

    protected override void Deinitialize(GameSlotContext context) => context.Deinitialize();

    protected override void Forget() => (Definition, GameSlot) = (null, null);
}
