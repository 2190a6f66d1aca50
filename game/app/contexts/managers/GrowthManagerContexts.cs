/*
 * Exposes four gameplay modules to data binding, with one sealed context per module. Each class
 * hands its static table to the base constructor; the table pairs a string key with a delegate
 * that reads the module, or acts on it, through the context it is given. Follow then ties the
 * base's refresh callback to the module's change notification. No game state is stored here, so a
 * value is only as current as the module property behind it.
 */
namespace Stellan.DataBind;

/// <summary>Provides which kinds of upgrades are possible for any character.</summary>
public sealed class CharacterManagerContext() : AbstractManagerContext<CharacterManagerContext, ProjectManager.CharacterModule>(Table)
{
    /// <summary>
    /// Static because the base call in the class header cannot read instance members. The lambdas
    /// capture nothing and take the context as an argument, so one table serves any instance.
    /// </summary>
    private static readonly ContextTable<CharacterManagerContext> Table = new()
    {
        Values =
        {
            { "HasGradeLevelUpAlert", static c => c.Module.HasGradeLevelUpAlert },
            { "HasSkillLevelUpAlert", static c => c.Module.HasSkillLevelUpAlert },
            { "HasLimitLevelUpAlert", static c => c.Module.HasLimitLevelUpAlert },
            { "HasElementLevelUpAlert", static c => c.Module.HasElementLevelUpAlert },
        },
    };

    /// <summary>
    /// The callback takes no arguments, so it is not told which property changed.
    /// </summary>
    protected override void Follow(ProjectManager.CharacterModule module, Action refresh) => module.onPropertyChanged += refresh;
}

/// <summary>Provides which kinds of upgrades are possible for any item.</summary>
public sealed class ItemManagerContext() : AbstractManagerContext<ItemManagerContext, ProjectManager.ItemModule>(Table)
{
    /// <summary>
    /// HasAnyAlert is the module's own property, not a combination of the entries above it, so
    /// adding an alert here does not change it.
    /// </summary>
    private static readonly ContextTable<ItemManagerContext> Table = new()
    {
        Values =
        {
            { "HasGradeLevelUpAlert", static c => c.Module.HasGradeLevelUpAlert },
            { "HasLimitLevelUpAlert", static c => c.Module.HasLimitLevelUpAlert },
            { "HasOptionChangeAlert", static c => c.Module.HasOptionChangeAlert },
            { "HasAnyAlert", static c => c.Module.HasAnyAlert },
        },
    };

    protected override void Follow(ProjectManager.ItemModule module, Action refresh) => module.onPropertyChanged += refresh;
}

/// <summary>Provides whether artifacts can be levelled up or bought, and the action that levels up all of them.</summary>
public sealed class ArtifactManagerContext() : AbstractManagerContext<ArtifactManagerContext, ProjectManager.ArtifactModule>(Table)
{
    /// <summary>
    /// CompleteAll runs on the module only when the action is invoked, not when the table is built.
    /// </summary>
    private static readonly ContextTable<ArtifactManagerContext> Table = new()
    {
        Values =
        {
            { "CanLevelUp", static c => c.Module.CanLevelUp },
            { "HasStoreAlert", static c => c.Module.HasStoreAlert },
        },
        Actions =
        {
            { "CompleteAll", static c => c.Module.CompleteAll() },
        },
    };

    protected override void Follow(ProjectManager.ArtifactModule module, Action refresh) => module.onPropertyChanged += refresh;
}

/// <summary>Provides how far the codex is complete, and whether an entry can be levelled up.</summary>
public sealed class CollectibleManagerContext() : AbstractManagerContext<CollectibleManagerContext, ProjectManager.CollectibleModule>(Table)
{
    /// <summary>
    /// Keys are plain strings that the compiler does not check against their users, so renaming one
    /// means changing its bindings too.
    /// </summary>
    private static readonly ContextTable<CollectibleManagerContext> Table = new()
    {
        Values =
        {
            { "TotalLevel", static c => c.Module.TotalLevel },
            { "CanLevelUp", static c => c.Module.CanLevelUp },
        },
    };

    protected override void Follow(ProjectManager.CollectibleModule module, Action refresh) => module.onPropertyChanged += refresh;
}
