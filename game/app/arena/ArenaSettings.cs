namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ArenaSettings arena = new();
}

/// <summary>Battles against other players' parties.</summary>
public sealed class ArenaSettings : AbstractAsset
{
    /// <summary>The rivals of one group of players.</summary>
    public sealed class MatchmakingTableData
    {
        /// <summary>The group whose players meet these rivals.</summary>
        [Authored] public string groupName = "";

        /// <summary>The server's table of its rivals.</summary>
        [Authored] public string tableUuid = "";

        public override string ToString() => $"groupName = {groupName}\ntableUuid = {tableUuid}";
    }

    /// <summary>Keeps the season.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>What a duel costs.</summary>
    [Authored(Required = true)] public CurrencyDefinition invitationFeeDefinition;

    /// <summary>So many of these come back every day.</summary>
    [Authored] public int invitationRechargeAmount;

    /// <summary>Pays for a battle when no ticket is left.</summary>
    [Authored(Required = true)] public CurrencyDefinition alternateFeeDefinition;

    /// <summary>What that costs, by how often it was paid since the tickets were refilled; the last price stays.</summary>
    [Authored] public int[] alternateCosts = [];

    /// <summary>Text key of a season's name.</summary>
    [Authored, TextKey] public string seasonNameFormatKey = "";

    /// <summary>Title-data key of the season's number.</summary>
    [Authored] public string seasonIndexKey = "";

    /// <summary>The ranking of all seasons together, and that of this one.</summary>
    [Authored(Required = true)] public ArenaLeaderboardAsset allTimeLeaderboard, seasonLeaderboard;

    /// <summary>All tiers, the lowest first.</summary>
    [Authored] public ArenaTier[] tiers = [];

    /// <summary>Where scores start in the next season, the lowest first. Scores above them all stay.</summary>
    [Authored] public ArenaTierFallbackData[] tierFallbacks = [];

    /// <summary>The lanes of a battle, and the stage of each.</summary>
    [Authored] public GameSlotDefinition[] slots = [];

    /// <summary>The stage of each lane.</summary>
    [Authored] public GameStageDefinition[] stages = [];

    /// <summary>Text keys: a place is empty in the party editor and in the lobby.</summary>
    [Authored, TextKey] public string rosterVacantMessageKey = "", lobbyVacantMessageKey = "";

    /// <summary>Text keys of the question before a battle is given up.</summary>
    [Authored, TextKey] public string expeditionAbortPopupTitleKey = "", expeditionAbortPopupBodyKey = "";

    /// <summary>The server's table of rivals' parties.</summary>
    [Authored] public string rivalTableName = "ArenaRival";

    /// <summary>The tables of the groups; the first serves everybody else.</summary>
    [Authored] public MatchmakingTableData[] matchmakingTables = [];

    /// <summary>How far a rival's score may lie away, how many are asked for, and how often.</summary>
    [Authored] public int matchmakingRange, matchmakingCount, matchmakingTrialCount;

    /// <summary>Text key: no rival was found.</summary>
    [Authored, TextKey] public string matchmakingFailedMessageKey = "";

    /// <summary>Seconds between the starts of two lanes.</summary>
    [Authored] public float slotPlayInterval;

    /// <summary>Seconds after which a duel is over.</summary>
    [Authored] public int timeLimit;

    /// <summary>Text keys of the question before the arena is left.</summary>
    [Authored, TextKey] public string exitTitleMessageKey = "", exitBodyMessageKey = "";

    public override string ID => Id;

    public ProjectManager.ArenaModule Module => ProjectManager.I.Arena;

    /// <summary>The table of the player's group.</summary>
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

    /// <summary>What a battle costs now without a ticket.</summary>
    public int GetAlternateCost() => alternateCosts[Math.Min(Module.AlternateCount, alternateCosts.Length - 1)];
}
