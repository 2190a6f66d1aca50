namespace Stellan.Beta;

/// <summary>Describes in words what a lane earns per hour in a land while the player is away.</summary>
internal static class LandPay
{
    /// <summary>Whether lanes earn while the game is closed. They do from a certain account level on.</summary>
    public static bool IsOpen => AccountLevelMonitor.Instance.Level >= SettingHub.I.OfflineReward.requiredAccountLevel;

    public static string Write(GameStageLevel? level) => CurrencyFactory.Instance.ToAbbreviatedString(FreeLands.PayOf(level));

    /// <summary>Returns a text that says what the lane earns per hour now, and what it would earn in the given land.</summary>
    public static string Compare(string textKey, GameSlot lane, GameStage land) => Localization.Get(textKey, Write(lane.GetStageLevel()), Write(LevelOf(land)));

    /// <summary>
    /// Returns how much more per hour the lane would earn in the given land than now. Negative if it would earn less, 0 if both amounts
    /// are written alike.
    /// </summary>
    public static int GetGain(GameSlot lane, GameStage land)
    {
        var (there, here) = (LevelOf(land), lane.GetStageLevel());
        return Write(there) == Write(here) ? 0 : FreeLands.PayOf(there) - FreeLands.PayOf(here);
    }

    private static GameStageLevel LevelOf(GameStage land) => land.Definition.GetLevel(land.LevelIndex);
}
