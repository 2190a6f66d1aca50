/*
 * Writes a character's tier, race, element and job into a dictionary of entries, so that derived
 * contexts can share the same names by calling AddKind. The values are read at that call, and a
 * null character still gets its keys, with null ids, icons and texts.
 */
using Corvane.Halcyte.FactoryTypes;

namespace Stellan.DataBind;

/// <summary>Something that is a character or belongs to one: it has that character's tier, race, element and job.</summary>
public abstract class AbstractKindContext : AbstractContext
{
    protected static void AddKind(Dictionary<string, object?> entries, CharacterDefinition? character)
    {
        // A missing character or tier counts as level 0, so IsTierNormal is then true although
        // TierId is null.
        int tier = character?.tier?.level ?? 0;
        entries["TierId"] = character?.tier?.Id;
        entries["TierLevel"] = tier;
        entries["TierIcon"] = character?.tier?.Icon;
        entries["TierNameKey"] = character?.tier?.NameKey;
        entries["TierDescriptionKey"] = character?.tier?.DescKey;
        entries["IsTierNormal"] = tier == 0;
        entries["IsTierElite"] = tier == 1;
        entries["IsTierMythic"] = tier == 2;
        // Levels 3 and up share this flag: a tier of level 5 is legendary and the three flags
        // above are false.
        entries["IsTierLegendary"] = tier > 2;
        entries["RaceId"] = character?.race?.Id;
        entries["RaceIcon"] = character?.race?.Icon;
        entries["RaceNameKey"] = character?.race?.NameKey;
        entries["RaceDescriptionKey"] = character?.race?.DescKey;
        entries["ElementId"] = character?.element?.Id;
        entries["ElementIcon"] = character?.element?.Icon;
        entries["ElementNameKey"] = character?.element?.NameKey;
        entries["ElementDescriptionKey"] = character?.element?.DescKey;
        entries["JobId"] = character?.job?.Id;
        entries["JobIcon"] = character?.job?.Icon;
        entries["JobNameKey"] = character?.job?.NameKey;
        entries["JobDescriptionKey"] = character?.job?.DescKey;
    }
}
