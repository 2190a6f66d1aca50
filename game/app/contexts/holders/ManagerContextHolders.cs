namespace Stellan.DataBind;

/// <summary>Provides which features are unlocked, and the actions that open them.</summary>
public sealed class UIManagerContextHolder : ContextHolder<UIManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.UI.Context;
}

/// <summary>Provides whether the player gets rewards without watching adverts.</summary>
public sealed class AdvertisementManagerContextHolder : ContextHolder<AdvertisementManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Advertisement.Context;
}

/// <summary>Provides which upgrades are possible for any hero.</summary>
public sealed class CharacterManagerContextHolder : ContextHolder<CharacterManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Character.Context;
}

/// <summary>Provides which upgrades are possible for any item.</summary>
public sealed class ItemManagerContextHolder : ContextHolder<ItemManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Item.Context;
}

/// <summary>Provides whether any artifact can be upgraded or bought.</summary>
public sealed class ArtifactManagerContextHolder : ContextHolder<ArtifactManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Artifact.Context;
}

/// <summary>Provides the progress of the codex, and whether any entry can rise.</summary>
public sealed class CollectibleManagerContextHolder : ContextHolder<CollectibleManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Collectible.Context;
}

/// <summary>Provides which special places have something for the player.</summary>
public sealed class GameStageManagerContextHolder : ContextHolder<GameStageManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.GameStage.Context;
}

/// <summary>Provides whether the player has mail.</summary>
public sealed class MailboxManagerContextHolder : ContextHolder<MailboxManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Mailbox.Context;
}
