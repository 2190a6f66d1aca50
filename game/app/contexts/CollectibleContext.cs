namespace Stellan.DataBind;

/// <summary>An entry of the codex: the copies gathered and the level reached with them.</summary>
public sealed class CollectibleContext() : InstanceContext<CollectibleContext, Collectible>(Table)
{
    private static readonly ContextTable<CollectibleContext> Table = new()
    {
        Constants =
        {
            { "NameKey", static c => c.Owned.Definition.NameKey },
            { "DescriptionKey", static c => c.Owned.Definition.DescKey },
        },
        Values =
        {
            { "Stack", static c => c.Owned.Stack },
            { "StackTotal", static c => c.Owned.StackTotal },
            { "StackRequired", static c => CollectibleExtensions.RequiredStack(c.Owned) },
            { "StackNormal", static c => CollectibleExtensions.StackNormal(c.Owned) },
            { "StackNormalString", static c => $"{c.Owned.Stack}/{CollectibleExtensions.RequiredStack(c.Owned)}" },
            { "Level", static c => c.Owned.Level },
            { "LevelPlusOne", static c => c.Owned.Level + 1 },
            { "IsLevelMax", static c => CollectibleExtensions.IsLevelMax(c.Owned) },
            { "HasLevel", static c => c.Owned.Level > 0 },
            { "LevelUpReward", static c => CollectibleExtensions.IsLevelMax(c.Owned) ? 0 : CollectibleExtensions.GetCollectibleLevelUpReward(c.Owned).ValueFiltered },
            { "CanLevelUp", static c => !CollectibleExtensions.IsLevelMax(c.Owned) && c.Owned.Stack >= CollectibleExtensions.RequiredStack(c.Owned) },
        },
        Actions =
        {
            { "OpenCollectibleDetail", static c => SettingHub.I.UI.OpenCollectibleDetailPopup(c.Owned) },
            { "LevelUp", static c => c.LevelUp() },
        },
    };

    public override void Initialize(Collectible collectible)
    {
        Instance = collectible;
        Refresh();
        Follow<CollectibleSaveDataChangedEvent>(ID, static e => e.CollectibleId);
    }

    private void LevelUp()
    {
        if (!CollectibleExtensions.TryCollectibleLevelUp(Owned, out string key)) UIMessageOverlay.ShowRefusal(key);
    }
}
