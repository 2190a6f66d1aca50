using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>Shows a player's scores in the lanes and in the arena.</summary>
public sealed class AccountAchievementsView : Component
{
    /// <summary>Receives the score of the lanes.</summary>
    [Authored] public BindableEvent<string> tourScoreSetter { get; } = new();

    /// <summary>Receives the score of the arena.</summary>
    [Authored] public BindableEvent<string> arenaScoreSetter { get; } = new();

    public void Set(AccountAchievementsData achievements)
    {
        tourScoreSetter.Invoke($"{achievements.TourScore:N0}");
        arenaScoreSetter.Invoke($"{achievements.ArenaScore:N0}");
    }
}
