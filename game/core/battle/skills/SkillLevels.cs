namespace Corvane.Halcyte;

/// <summary>Access to numbers by skill level.</summary>
internal static class SkillLevels
{
    /// <summary>Returns the entry of a skill level; the last entry applies to all higher levels.</summary>
    public static T At<T>(this IReadOnlyList<T> levels, int skillLevel) => levels[Math.Min(skillLevel, levels.Count - 1)];
}
