using Corvane.Halcyte.FormationValidators;

namespace Stellan.Beta;

/// <summary>What all views of formations draw alike.</summary>
internal static class FormationViews
{
    public static string TitleKeyOf(Formation? formation) => formation?.NameKey ?? "Formation.Message.NotFound";

    /// <summary>Where there is room for a name only, a party without a formation has none.</summary>
    public static string NameOf(Formation? formation) => formation is { buffs.Length: > 0 } ? Localization.Get(formation.NameKey) : "";

    /// <summary>A row for each bonus: the stat's name and a percentage.</summary>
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
            rows[i].Set(name, $"+{formation.buffs[i].Value}%");
            rows[i].key.SetKey(name);
        }
    }

    /// <summary>Shows what the character brings into the formation: its element where that counts, else its job or race. Without a character the picture hides.</summary>
    public static void SetIcon(Image icon, CharacterDefinition? character, Formation? formation, FormationCategory category)
    {
        icon.Owner.ActiveSelf = character != null;
        if (character == null) return;
        bool isOfElements = formation?.validators is [ElementFormationValidator, ..];
        icon.Sprite = isOfElements ? character.element?.Icon : category == FormationCategory.Job ? character.job?.Icon : character.race?.Icon;
    }

    public static CharacterDefinition? Find(string? id) => string.IsNullOrEmpty(id) ? null : CharacterFactory.Instance.Definitions.GetValueOrDefault(id);

    /// <summary>Only when the player has it.</summary>
    public static CharacterDefinition? FindOwned(string? id) => string.IsNullOrEmpty(id) ? null : CharacterFactory.Instance.Instances.GetValueOrDefault(id)?.Definition;
}
