using Corvane.Halcyte.Components.Characters;

namespace Wendmoor.Fablewick;

/// <summary>The service host.</summary>
public sealed class ProjectManager
{
    public static ProjectManager I { get; } = new();

    public RoguelikeModule Roguelike { get; } = new();
}

/// <summary>The player's run.</summary>
public sealed class RoguelikeModule
{
    /// <summary>Those who fight, with the health that they have left.</summary>
    public IReadOnlyList<ICharacterGameObjectSnapshot> Party => [];
}
