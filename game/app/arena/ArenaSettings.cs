namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ArenaSettings arena = new();
}

/// <summary>Settings of the battles against other players' parties.</summary>
public sealed class ArenaSettings : AbstractAsset
{
    /// <summary>The matchmaking table of one group of players.</summary>
    public sealed class MatchmakingTableData
    {
        /// <summary>The group whose players find their rivals in this table.</summary>
        [Authored] public string groupName = "";

        /// <summary>Id of the table on the server.</summary>
        [Authored] public string tableUuid = "";

        public override string ToString() => $"groupName = {groupName}\ntableUuid = {tableUuid}";
    }

    /// <summary>The storage in which the season is saved.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>The ticket that a battle costs.</summary>
    [Authored(Required = true)] public CurrencyDefinition invitationFeeDefinition;

    /// <summary>Number of tickets to which the player's are refilled every day.</summary>
    [Authored] public int invitationRechargeAmount;

    /// <summary>The currency that pays for a battle when the player has no ticket.</summary>
    [Authored(Required = true)] public CurrencyDefinition alternateFeeDefinition;

    /// <summary>
    /// Prices of a battle without a ticket: the first one after a refill of the tickets costs the first price, and so on. The last price is
    /// valid for all further battles.
    /// </summary>
    [Authored] public int[] alternateCosts = [];

    /// <summary>Text key of a season's name.</summary>
    [Authored, TextKey] public string seasonNameFormatKey = "";

    /// <summary>Title-data key of the season's number.</summary>
    [Authored] public string seasonIndexKey = "";

    /// <summary>The ranking over all seasons, and the ranking of the running season.</summary>
    [Authored(Required = true)] public ArenaLeaderboardAsset allTimeLeaderboard, seasonLeaderboard;

    /// <summary>All tiers, the lowest first.</summary>
    [Authored] public ArenaTier[] tiers = [];

    /// <summary>
    /// Scores with which players start the next season, the lowest first. Players with scores above all of these keep them.
    /// </summary>
    [Authored] public ArenaTierFallbackData[] tierFallbacks = [];

    /// <summary>The lanes of a battle.</summary>
    [Authored] public GameSlotDefinition[] slots = [];

    /// <summary>The stage of each lane.</summary>
    [Authored] public GameStageDefinition[] stages = [];

    /// <summary>Text keys of the messages for an empty place in the party editor and in the lobby.</summary>
    [Authored, TextKey] public string rosterVacantMessageKey = "", lobbyVacantMessageKey = "";

    /// <summary>Text keys of the question before a battle is given up.</summary>
    [Authored, TextKey] public string expeditionAbortPopupTitleKey = "", expeditionAbortPopupBodyKey = "";

    /// <summary>Name of the server's table of rivals' parties.</summary>
    [Authored] public string rivalTableName = "ArenaRival";

    /// <summary>The matchmaking tables of the groups. The first one serves all players whose group has none.</summary>
    [Authored] public MatchmakingTableData[] matchmakingTables = [];

    /// <summary>Largest difference between the scores of player and rival, number of rivals per search, and number of searches.</summary>
    [Authored] public int matchmakingRange, matchmakingCount, matchmakingTrialCount;

    /// <summary>Text key of the message that no rival was found.</summary>
    [Authored, TextKey] public string matchmakingFailedMessageKey = "";

    /// <summary>Seconds between the starts of two lanes.</summary>
    [Authored] public float slotPlayInterval;

    /// <summary>Time limit of a duel in seconds.</summary>
    [Authored] public int timeLimit;

    /// <summary>Text keys of the question before the arena is left.</summary>
    [Authored, TextKey] public string exitTitleMessageKey = "", exitBodyMessageKey = "";

    public override string ID => Id;

    public ProjectManager.ArenaModule Module => ProjectManager.I.Arena;

    /// <summary>Returns the id of the matchmaking table for the player's group.</summary>
    public string GetMatchmakingTableUuid()
    {
        if (Application.IsEditor || !ProjectManager.I.Groups.HasMyGroup) return matchmakingTables[0].tableUuid;
        var group = ProjectManager.I.Groups.MyGroup!;
        Log.Info($"[{nameof(ArenaSettings)}.{nameof(GetMatchmakingTableUuid)}] my group = {group}");
        foreach (var table in matchmakingTables)
        {
            Log.Info($"[{nameof(ArenaSettings)}.{nameof(GetMatchmakingTableUuid)}] matchmaking table = {table}");
            if (table.groupName.Length > 0 && table.groupName == group.Name) return table.tableUuid;
        }
        return matchmakingTables[0].tableUuid;
    }

    /// <summary>Returns the price of the next battle without a ticket.</summary>
    public int GetAlternateCost() => alternateCosts[Math.Min(Module.AlternateCount, alternateCosts.Length - 1)];
}
