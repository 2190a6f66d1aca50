namespace Corvane.Halcyte;

/// <summary>Numbers by skill level.</summary>
internal static class SkillLevels
{
    /// <summary>The last entry serves all higher levels.</summary>
    public static T At<T>(this IReadOnlyList<T> levels, int skillLevel) => levels[Math.Min(skillLevel, levels.Count - 1)];
}
