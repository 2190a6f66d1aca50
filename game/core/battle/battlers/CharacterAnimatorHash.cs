/*
 * Hashes the shared animator names once and hands them out by enum value.
 */
namespace Corvane.Halcyte.Components;

/// <summary>Names of the animator's parameters and states that all fighters share.</summary>
public static class CharacterAnimatorHash
{
    /// <summary>
    /// Order must match the numbers in SpecialNames, which index this array.
    /// </summary>
    private static readonly int[] Hashes = [.. new[] { "Speed", "IsVisible", "Reset", "Idle_0", "Walking", "Dead" }.Select(Animator.HashOf)];

    public enum SpecialNames
    {
        Speed = 0,
        IsVisible = 1,
        Reset = 2,
        Idle = 3,
        Move = 4,
        Dead = 5,
    }

    /// <summary>
    /// Undefined values fall back to Idle: 9 reads Hashes[3].
    /// </summary>
    public static int GetHashId(SpecialNames name) => Hashes[name is >= SpecialNames.Speed and <= SpecialNames.Dead ? (int)name : (int)SpecialNames.Idle];
}
