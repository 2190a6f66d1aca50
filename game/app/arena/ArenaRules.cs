[assembly: ContentSetup(typeof(ArenaRules))]

namespace Stellan.Beta;

/// <summary>Checks the arena's settings in the content check.</summary>
internal static class ArenaRules
{
    static ArenaRules() => ContentRules.Add<ArenaSettings>(static (arena, tell) =>
    {
        // A score in a gap between two tiers would count for the highest tier.
        for (int i = 1; i < arena.tiers.Length; i++)
            if (arena.tiers[i].scoreMin != arena.tiers[i - 1].scoreMax + 1) tell($"{arena.tiers[i].Id} doesn't begin where {arena.tiers[i - 1].Id} ends");
    });
}
