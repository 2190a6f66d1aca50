namespace Stellan.DataBind;

/// <summary>Which features are open, and the ways to them.</summary>
public sealed class UIManagerContextHolder : ContextHolder<UIManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.UI.Context;
}

/// <summary>Whether adverts are skipped.</summary>
public sealed class AdvertisementManagerContextHolder : ContextHolder<AdvertisementManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Advertisement.Context;
}

/// <summary>Which upgrades some hero could take.</summary>
public sealed class CharacterManagerContextHolder : ContextHolder<CharacterManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Character.Context;
}

/// <summary>Which upgrades some item could take.</summary>
public sealed class ItemManagerContextHolder : ContextHolder<ItemManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Item.Context;
}

/// <summary>Whether an artifact could rise or be bought.</summary>
public sealed class ArtifactManagerContextHolder : ContextHolder<ArtifactManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Artifact.Context;
}

/// <summary>How far the codex is, and whether an entry could rise.</summary>
public sealed class CollectibleManagerContextHolder : ContextHolder<CollectibleManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Collectible.Context;
}

/// <summary>Which special places wait.</summary>
public sealed class GameStageManagerContextHolder : ContextHolder<GameStageManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.GameStage.Context;
}

/// <summary>Whether there is mail.</summary>
public sealed class MailboxManagerContextHolder : ContextHolder<MailboxManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Mailbox.Context;
}
