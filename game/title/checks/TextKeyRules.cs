/*
 * Text keys are collected from assets and components by reflection, and those without a text are
 * reported through TextRules. Check runs the getters that GettersOf finds for an item's type and
 * keeps them in Keys for the next item of that type. Player characters have a rule of their own,
 * because their skill texts are formatted for a level and not just read from a member.
 */
using System.Reflection;
using Wendmoor.Fablewick.Checks;

[assembly: ContentSetup(typeof(TextKeyRules))]

namespace Wendmoor.Fablewick.Checks;

/// <summary>The content check's rule that each text key of a name, a description or a message has a text.</summary>
internal static class TextKeyRules
{
    private static readonly Dictionary<Type, List<Func<object, string?>>> Keys = [];

    static TextKeyRules()
    {
        ContentRules.Add<Asset>(static (asset, tell) => Check(asset, tell));
        ContentRules.Add<Component>(static (component, tell) => Check(component, tell));
        ContentRules.Add<CharacterDefinition>(static (character, tell) =>
        {
            // Only characters that the player can have are checked for attack and skill texts.
            if (!character.isPlayer) return;
            if (character.attack is { } attack) TextRules.TellMissing(attack.FormatDescription(0), tell);
            foreach (var skill in character.skills) TextRules.TellMissing(skill.FormatLevelUpName(), tell);
            int levels = SheetRules.Rows<CharacterSkillLevelTableRow>().Count();
            // Levels count from 0 here: with 3 rows in the level table, each skill is formatted
            // for 0, 1 and 2.
            for (int i = 0; i < levels; i++)
            {
                foreach (var skill in character.skills)
                {
                    TextRules.TellMissing(skill.FormatDescription(i), tell);
                    TextRules.TellMissing(skill.FormatLevelUpDescription(i), tell);
                }
            }
        });
    }

    private static void Check(object item, Action<string> tell)
    {
        // The spread runs the lazy iterator to its end, so reflection searches each type's members
        // only once. The runtime type is the key, so a derived type gets its own list.
        if (!Keys.TryGetValue(item.GetType(), out var getters)) Keys.Add(item.GetType(), getters = [.. GettersOf(item.GetType())]);
        // A key with a brace still has a placeholder to be filled in and can't be looked up as it
        // stands. Null means that there is nothing to check.
        foreach (var get in getters)
            if (get(item) is { } key && !key.Contains('{')) TextRules.TellMissing(key, tell);
    }

    private static IEnumerable<Func<object, string?>> GettersOf(Type type)
    {
        const BindingFlags members = BindingFlags.Public | BindingFlags.Instance;
        // Only these fields contain text keys. All others, and the keys of types without a name, are for storage.
        foreach (var field in type.GetFields(members))
            if (field.Name.EndsWith("MessageKey", StringComparison.Ordinal) || field.Name.EndsWith("TitleKey", StringComparison.Ordinal)) yield return item => field.GetValue(item) as string;
        if (type.GetProperty("NameKey") == null) yield break;
        foreach (var property in type.GetProperties(members))
            if (property.Name.EndsWith("Key", StringComparison.Ordinal) && property.PropertyType == typeof(string)) yield return item => GetKey(item, property);
    }

    /// <summary>
    /// A skill whose balloon chance is 0 or less needs no war cry text, so its key is left out.
    /// </summary>
    private static string? GetKey(object item, PropertyInfo property) =>
        item is Skill { chatBalloonChance: <= 0 } && property.Name == nameof(Skill.WarCryKey) ? null : (string?)property.GetValue(item);
}
