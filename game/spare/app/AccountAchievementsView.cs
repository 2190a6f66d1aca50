using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>A player's scores.</summary>
public sealed class AccountAchievementsView : Component
{
    /// <summary>Gets the score of the lanes.</summary>
    [Authored] public BindableEvent<string> tourScoreSetter { get; } = new();

    /// <summary>Gets the score of the arena.</summary>
    [Authored] public BindableEvent<string> arenaScoreSetter { get; } = new();

    public void Set(AccountAchievementsData achievements)
    {
        tourScoreSetter.Invoke($"{achievements.TourScore:N0}");
        arenaScoreSetter.Invoke($"{achievements.ArenaScore:N0}");
    }
}
