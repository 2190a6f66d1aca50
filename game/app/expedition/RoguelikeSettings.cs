namespace Stellan.Beta;

/// <summary>Types of rooms: three to enter, and four that end the expedition.</summary>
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

/// <summary>Settings of expeditions, on which one group of heroes fights its way from room to room.</summary>
public sealed partial class RoguelikeSettings : AbstractAsset
{
    /// <summary>The rooms that one floor can offer.</summary>
    public sealed class ProgressSettings
    {
        /// <summary>The types of rooms and their weights.</summary>
        [Authored] public ProgressRoomTypeTable[] roomTypes = [];
    }

    public sealed class ProgressRoomTypeTable
    {
        /// <summary>Type of the room.</summary>
        [Authored] public RoguelikeRoomType type;

        /// <summary>Weight with which it is drawn.</summary>
        [Authored] public int weight;
    }

    public sealed class RewardTable
    {
        /// <summary>The currency.</summary>
        [Authored(Required = true)] public CurrencyDefinition currency;

        /// <summary>Amount on the first floor.</summary>
        [Authored] public int amountBase;

        /// <summary>Increase on each further floor, as a fraction of <see cref="amountBase"/>.</summary>
        [Authored] public float factor;

        /// <summary>Weight with which it is drawn.</summary>
        [Authored] public int weight;
    }

    public sealed class RoomCountPickupTable
    {
        /// <summary>Number of doors.</summary>
        [Authored] public int count;

        /// <summary>Weight with which it is drawn.</summary>
        [Authored] public int weight;
    }

    /// <summary>Number of floors by which the next expedition starts below the highest floor reached.</summary>
    [Authored] public int floorRollbackAmount;

    /// <summary>The lane in which the battles take place.</summary>
    [Authored(Required = true)] public GameSlotDefinition slot;

    /// <summary>The stage from whose levels the battles are made.</summary>
    [Authored(Required = true)] public GameStageDefinition stage;

    /// <summary>The saved party that contains the heroes chosen for the expedition.</summary>
    [Authored(Required = true)] public LoadoutDefinition loadout;

    /// <summary>The key that pays for an expedition, and the currency that an advert gives instead.</summary>
    [Authored] public CurrencyDefinition? currency, advertisementCurrency;

    /// <summary>Amounts to which both are refilled every day.</summary>
    [Authored] public int currencyRechargeAmount, advertisementCurrencyRechargeAmount;

    /// <summary>Name of the expedition's table on the server.</summary>
    [Authored] public string tableName = "Roguelike";

    /// <summary>The storage in which the highest floor is saved.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDataDefinition;

    /// <summary>Whether the expedition is saved when a room is entered, and when new rooms are offered.</summary>
    [Authored] public bool uploadSaveDataOnSetLastRoom, uploadSaveDataOnSetNextRooms;

    /// <summary>The ranking to which the highest floor is uploaded.</summary>
    [Authored(Required = true)] public RoguelikeLeaderboardAsset leaderboard;

    /// <summary>
    /// One entry for each floor of an expedition. The first floor offers only battles and the last one only the exit, so those two entries
    /// are never read.
    /// </summary>
    [Authored] public ProgressSettings[] progressTables = [];

    /// <summary>The rewards that battles can have, drawn by weight.</summary>
    [Authored] public RewardTable[] rewardTables = [];

    /// <summary>Number of doors on a floor, drawn by weight.</summary>
    [Authored] public RoomCountPickupTable[] roomCountPickupTables = [];

    /// <summary>Settings of the battles.</summary>
    [Authored] public BattleSettings battle = new();

    /// <summary>Settings of the rooms that heal heroes.</summary>
    [Authored] public RestorationSettings restoration = new();

    /// <summary>Settings of the rooms that resurrect fallen heroes.</summary>
    [Authored] public ResurrectionSettings resurrection = new();

    /// <summary>
    /// Settings of the ways in which an expedition ends: all heroes have fallen, the player gives up, leaves through a door, or reaches the
    /// last floor.
    /// </summary>
    [Authored] public EndSessionSettings defeat = new(), abort = new(), escape = new(), victory = new();

    /// <summary>
    /// Text keys of the messages that there is no connection, that no heroes are chosen, and that the party is empty, unable to fight or
    /// full.
    /// </summary>
    [Authored, TextKey] public string connectErrorMessageKey = "", benchEmptyMessageKey = "", partyEmptyMessageKey = "", partyUnavailableMessageKey = "", partyFullMessageKey = "";

    /// <summary>Text keys of the questions after a failed save and before a new expedition.</summary>
    [Authored, TextKey] public string uploadErrorTitleKey = "", uploadErrorMessageKey = "", restartConfirmTitleKey = "", restartConfirmMessageKey = "";

    public override string ID => Id;

    public ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    public int PickNextRoomCount() => SimpleCollectionTools.Pick(roomCountPickupTables.Select(static t => (t, t.weight)))!.count;
}
