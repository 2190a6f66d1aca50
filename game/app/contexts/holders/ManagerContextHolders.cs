namespace Stellan.DataBind;

/// <summary>Shows a service's flags and commands, for menus and marks. Its context never changes.</summary>
public abstract class ManagerContextHolder<TContext> : ContextHolder<TContext> where TContext : AbstractContext
{
    protected abstract TContext Find();

    protected sealed override void OnCreate() => Context = Find();
}

/// <summary>Which features are open, and the ways to them.</summary>
public sealed class UIManagerContextHolder : ManagerContextHolder<UIManagerContext>
{
    protected override UIManagerContext Find() => ProjectManager.I.UI.Context;
}

/// <summary>Whether adverts are skipped.</summary>
public sealed class AdvertisementManagerContextHolder : ManagerContextHolder<AdvertisementManagerContext>
{
    protected override AdvertisementManagerContext Find() => ProjectManager.I.Advertisement.Context;
}

/// <summary>Which upgrades some hero could take.</summary>
public sealed class CharacterManagerContextHolder : ManagerContextHolder<CharacterManagerContext>
{
    protected override CharacterManagerContext Find() => ProjectManager.I.Character.Context;
}

/// <summary>Which upgrades some item could take.</summary>
public sealed class ItemManagerContextHolder : ManagerContextHolder<ItemManagerContext>
{
    protected override ItemManagerContext Find() => ProjectManager.I.Item.Context;
}

/// <summary>Whether an artifact could rise or be bought.</summary>
public sealed class ArtifactManagerContextHolder : ManagerContextHolder<ArtifactManagerContext>
{
    protected override ArtifactManagerContext Find() => ProjectManager.I.Artifact.Context;
}

/// <summary>How far the codex is, and whether an entry could rise.</summary>
public sealed class CollectibleManagerContextHolder : ManagerContextHolder<CollectibleManagerContext>
{
    protected override CollectibleManagerContext Find() => ProjectManager.I.Collectible.Context;
}

/// <summary>Which special places wait.</summary>
public sealed class GameStageManagerContextHolder : ManagerContextHolder<GameStageManagerContext>
{
    protected override GameStageManagerContext Find() => ProjectManager.I.GameStage.Context;
}

/// <summary>Whether there is mail.</summary>
public sealed class MailboxManagerContextHolder : ManagerContextHolder<MailboxManagerContext>
{
    protected override MailboxManagerContext Find() => ProjectManager.I.Mailbox.Context;
}
