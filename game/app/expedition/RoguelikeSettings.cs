namespace Stellan.Beta;

/// <summary>A room of a run: three to enter, four that end it.</summary>
public enum RoguelikeRoomType
{
    Battle = 0,
    Restoration = 1,
    Resurrection = 2,
    Defeat = 3,
    Abort = 4,
    Escape = 5,
    Victory = 6,
}

public sealed partial class SettingHub
{
    [Authored] public RoguelikeSettings roguelike = new();
}

/// <summary>Runs from room to room with one party.</summary>
public sealed partial class RoguelikeSettings : AbstractAsset
{
    /// <summary>What may lie behind the doors of one floor.</summary>
    public sealed class ProgressSettings
    {
        /// <summary>Which rooms may lie there, each with its weight.</summary>
        [Authored] public ProgressRoomTypeTable[] roomTypes = [];
    }

    public sealed class ProgressRoomTypeTable
    {
        /// <summary>The room that may lie there.</summary>
        [Authored] public RoguelikeRoomType type;

        /// <summary>How likely it is beside the others.</summary>
        [Authored] public int weight;
    }

    public sealed class RewardTable
    {
        /// <summary>What may be found.</summary>
        [Authored(Required = true)] public CurrencyDefinition currency;

        /// <summary>How much on the first floor.</summary>
        [Authored] public int amountBase;

        /// <summary>How much more on each further one.</summary>
        [Authored] public float factor;

        /// <summary>How likely it is beside the others.</summary>
        [Authored] public int weight;
    }

    public sealed class RoomCountPickupTable
    {
        /// <summary>Doors to choose from.</summary>
        [Authored] public int count;

        /// <summary>How likely that is beside the others.</summary>
        [Authored] public int weight;
    }

    /// <summary>Floors that the next run begins below the highest one.</summary>
    [Authored] public int floorRollbackAmount;

    /// <summary>Where its battles are fought.</summary>
    [Authored(Required = true)] public GameSlotDefinition slot;

    /// <summary>What its battles are made from.</summary>
    [Authored(Required = true)] public GameStageDefinition stage;

    /// <summary>The saved party from which those are taken who come along.</summary>
    [Authored(Required = true)] public LoadoutDefinition loadout;

    /// <summary>Pays for a run, and what an advert gives instead.</summary>
    [Authored] public CurrencyDefinition? currency, advertisementCurrency;

    /// <summary>So many of these come back every day.</summary>
    [Authored] public int currencyRechargeAmount, advertisementCurrencyRechargeAmount;

    /// <summary>Names the run in the cloud save.</summary>
    [Authored] public string tableName = "Roguelike";

    /// <summary>Keeps the highest floor.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDataDefinition;

    /// <summary>The run is saved when a room is entered, and when new doors are seen.</summary>
    [Authored] public bool uploadSaveDataOnSetLastRoom, uploadSaveDataOnSetNextRooms;

    /// <summary>The ranking that each run is uploaded to.</summary>
    [Authored(Required = true)] public RoguelikeLeaderboardAsset leaderboard;

    /// <summary>One entry a floor of a run. The first floor has only battles, the last one only the way out: both entries are never read.</summary>
    [Authored] public ProgressSettings[] progressTables = [];

    /// <summary>What battles may bring, drawn by weight.</summary>
    [Authored] public RewardTable[] rewardTables = [];

    /// <summary>How many doors there are.</summary>
    [Authored] public RoomCountPickupTable[] roomCountPickupTables = [];

    /// <summary>The battles behind doors.</summary>
    [Authored] public BattleSettings battle = new();

    /// <summary>What rooms look like and do that heal.</summary>
    [Authored] public RestorationSettings restoration = new();

    /// <summary>Rooms that wake the fallen.</summary>
    [Authored] public ResurrectionSettings resurrection = new();

    /// <summary>The ways in which a run ends: everyone has fallen, the player gives up, leaves by a door, or has come to the last one.</summary>
    [Authored] public EndSessionSettings defeat = new(), abort = new(), escape = new(), victory = new();

    /// <summary>Text keys of refusals: no connection, an empty bench, an empty party, one that can't fight, a full one.</summary>
    [Authored, TextKey] public string connectErrorMessageKey = "", benchEmptyMessageKey = "", partyEmptyMessageKey = "", partyUnavailableMessageKey = "", partyFullMessageKey = "";

    /// <summary>Text keys of the question after a failed save, and before a new run.</summary>
    [Authored, TextKey] public string uploadErrorTitleKey = "", uploadErrorMessageKey = "", restartConfirmTitleKey = "", restartConfirmMessageKey = "";

    public override string ID => Id;

    public ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    public int PickNextRoomCount() => SimpleCollectionTools.Pick(roomCountPickupTables.Select(static t => (t, t.weight)))!.count;
}
