using Corvane.Halcyte.FormationValidators;

namespace Stellan.Beta;

/// <summary>Helps the views of formations to draw names, bonuses and icons in the same way.</summary>
internal static class FormationViews
{
    public static string TitleKeyOf(Formation? formation) => formation?.NameKey ?? "Formation.Message.NotFound";

    /// <summary>Shows each bonus in a row of its own, with the stat's name and a percentage.</summary>
    public static void SetBuffs(UIKeyValueItem[] rows, Formation? formation)
    {
        for (int i = 0; i < rows.Length; i++)
        {
            if (formation == null || i >= formation.buffs.Length)
            {
                rows[i].Set("", "");
                continue;
            }
            string name = formation.buffs[i].property.NameKey;
            rows[i].Set(name, $"{formation.buffs[i].Value}%");
            rows[i].key.SetKey(name);
        }
    }

    /// <summary>
    /// Shows what the character contributes to the formation: the element if the formation goes by elements, or else the job or the race.
    /// Hides the icon if there is no character.
    /// </summary>
    public static void SetIcon(Image icon, CharacterDefinition? character, Formation? formation, FormationCategory category)
    {
        icon.Owner.ActiveSelf = character != null;
        if (character == null) return;
        bool isOfElements = formation?.validators is [ElementFormationValidator, ..];
        icon.Sprite = isOfElements ? character.element?.Icon : category == FormationCategory.Job ? character.job?.Icon : character.race?.Icon;
    }

    public static CharacterDefinition? Find(string? id) => string.IsNullOrEmpty(id) ? null : CharacterFactory.Instance.Definitions.GetValueOrDefault(id);

    /// <summary>Returns the character's definition, but only if the player has the character.</summary>
    public static CharacterDefinition? FindOwned(string? id) => string.IsNullOrEmpty(id) ? null : CharacterFactory.Instance.Instances.GetValueOrDefault(id)?.Definition;
}
