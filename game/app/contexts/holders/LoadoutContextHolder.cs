namespace Stellan.Beta;

/// <summary>Provides a saved party to all objects below it.</summary>
public sealed class LoadoutContextHolder : EntityContextHolder<LoadoutContext>
{
    /// <summary>The party that is shown from the start.</summary>
    [Authored] public LoadoutDefinition? loadout;

    public LoadoutDefinition? Definition { get; private set; }

    public Loadout? Loadout { get; private set; }

    public override void SetContext() => SetContext(loadout);

    public void SetContext(LoadoutDefinition? definition)
    {
        if (definition != null) SetContext(LoadoutFactory.Instance.Instances[definition.Id]);
    }

    public void SetContext(Loadout? value)
    {
        if (value == null) return;
        RemoveContext();
        (Definition, Loadout) = (value.Definition, value);
        Attach(DataHub.LoadoutContexts[value.Id], false);
    }

    protected override void Deinitialize(LoadoutContext context) => context.Deinitialize();

    protected override void Forget() => (Definition, Loadout) = (null, null);
}
