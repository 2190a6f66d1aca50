namespace Stellan.Beta;

/// <summary>Provides a stage to all objects below it.</summary>
public sealed class GameStageContextHolder : EntityContextHolder<GameStageContext>
{
    /// <summary>The stage that is shown from the start.</summary>
    [Authored] public GameStageDefinition? gameStage;

    public GameStageDefinition? Definition { get; private set; }

    public GameStage? GameStage { get; private set; }

    public override void SetContext() => SetContext(gameStage);

    public void SetContext(GameStageDefinition? definition)
    {
        if (definition != null) SetContext(GameStageFactory.Instance.Instances[definition.Id]);
    }

    public void SetContext(GameStage? value)
    {
        if (value == null) return;
        RemoveContext();
        (Definition, GameStage) = (value.Definition, value);
        Attach(DataHub.GameStageContexts[value.Id], false);
    }

    public void SetContext(GameStageDefinition? definition, int level)
    {
        if (definition != null) SetContext(GameStageFactory.Instance.Instances[definition.Id], level);
    }

    /// <summary>Shows the stage at one of its levels.</summary>
    public void SetContext(GameStage? value, int level)
    {
        if (value == null) return;
        RemoveContext();
        (Definition, GameStage) = (value.Definition, value);
        var context = new GameStageContext();
        context.Initialize(value, level);
        Attach(context, true);
    }

    protected override void Deinitialize(GameStageContext context) => context.Deinitialize();

    protected override void Forget() => (Definition, GameStage) = (null, null);
}
