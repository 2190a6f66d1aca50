namespace Stellan.DataBind;

/// <summary>Shows which special places have something for the player.</summary>
public sealed class GameStageManagerContext() : AbstractManagerContext<GameStageManagerContext, ProjectManager.GameStageModule>(Table)
{
    private static readonly ContextTable<GameStageManagerContext> Table = new()
    {
        Values =
        {
            { "HasInvasionAlert", static c => c.Module.HasInvasionAlert },
            // The alert stays on if the invasion was repelled without the bubble on the map.
            { "HasNewInvasion", static c => c.Module.HasInvasionAlert && Locks.IsInvasionVisible },
            { "HasSanctumAlert", static c => c.Module.HasSanctumAlert },
            { "HasSanctum2Alert", static c => c.Module.HasSanctum2Alert },
            { "HasHallAlert", static c => c.Module.HasHallAlert },
            { "HasHall2Alert", static c => c.Module.HasHall2Alert },
            // The map shows a place and its deeper level as one. At the start of the game, the locks are loaded a moment later.
            { "HasAnySanctumAlert", static c => c.Module.HasSanctumAlert || (c.Module.HasSanctum2Alert && Locks is { Data: not null, IsSanctum2Unlocked: true }) },
            { "HasAnyHallAlert", static c => c.Module.HasHallAlert || (c.Module.HasHall2Alert && Locks is { Data: not null, IsHall2Unlocked: true }) },
            { "HasMineAlert", static c => c.Module.HasMineAlert },
            { "HasGoldAlert", static c => c.Module.HasGoldAlert },
        },
    };

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    protected override void Follow(ProjectManager.GameStageModule module, Action refresh)
    {
        module.onPropertyChanged += refresh;
        Locks.onPropertyChanged += refresh;
    }
}
