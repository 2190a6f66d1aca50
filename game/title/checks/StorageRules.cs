/*
 * Two content rules are registered by the static constructor. One reports assets whose ids clash
 * in the shared storage, with KeepsValues deciding on both sides of the comparison which assets
 * count. The other reports stages that the defaults don't list.
 */
using Wendmoor.Fablewick.Checks;

[assembly: ContentSetup(typeof(StorageRules))]

namespace Wendmoor.Fablewick.Checks;

/// <summary>The content check's rules for the player's storages.</summary>
internal static class StorageRules
{
    static StorageRules()
    {
        ContentRules.Add<AbstractAsset>(static (asset, tell) =>
        {
            // These assets store their values under their own ids, all in one storage.
            if (KeepsValues(asset) && Content.All<AbstractAsset>().FirstOrDefault(a => a != asset && KeepsValues(a) && a.ID == asset.ID) is { } other)
                tell($"{other.GetType().Name} has a {asset.ID}, too: both would keep their values in the same place");
        });
        ContentRules.Add<FablewickDefaults>(static (defaults, tell) =>
        {
            // A stage without a mode isn't a Tour either, so it has to be listed, too.
            var lacking = Content.All<GameStageDefinition>().Where(s => s.mode is not Corvane.Halcyte.GameModes.Tour && !defaults.stagesToStop.Contains(s)).Select(static s => s.Id).ToList();
            if (lacking.Count > 0) tell($"A battle that was left there would never end; stagesToStop lacks {string.Join(" ", lacking)}");
        });
    }

    private static bool KeepsValues(AbstractAsset asset)
    {
        if (asset is AbstractQuestAsset or ProductAsset or PopupAsset) return true;
        // GetGenericTypeDefinition throws for a type that isn't generic, so IsGenericType is
        // tested first. Comparing open definitions matches the base class whatever its type
        // argument.
        for (var type = asset.GetType(); type != null; type = type.BaseType)
            if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ProjectManager.AbstractWritableModuleItem<>)) return true;
        return false;
    }
}
