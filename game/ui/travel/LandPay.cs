namespace Stellan.Beta;

/// <summary>What an hour in a land brings while the player is away, in words.</summary>
internal static class LandPay
{
    /// <summary>Lanes earn while the game is closed.</summary>
    public static bool IsOpen => AccountLevelMonitor.Instance.Level >= SettingHub.I.OfflineReward.requiredAccountLevel;

    public static string Write(GameStageLevel? level) => CurrencyFactory.Instance.ToAbbreviatedString(FreeLands.PayOf(level));

    /// <summary>What the lane earns now, and what it would there.</summary>
    public static string Compare(string textKey, GameSlot lane, GameStage land) => Localization.Get(textKey, Write(lane.GetStageLevel()), Write(LevelOf(land)));

    /// <summary>Below 0 where it would earn less.</summary>
    public static int GetGain(GameSlot lane, GameStage land) => FreeLands.PayOf(LevelOf(land)) - FreeLands.PayOf(lane.GetStageLevel());

    private static GameStageLevel LevelOf(GameStage land) => land.Definition.GetLevel(land.LevelIndex);
}
