namespace Stellan.Beta;

// What lies behind the doors.
public sealed partial class RoguelikeSettings
{
    /// <summary>What all kinds of rooms have.</summary>
    public abstract class RoomSettings
    {
        /// <summary>The card that stands for such a room at the station.</summary>
        [Authored(Required = true)] public Lazy<SceneObject?> view;

        /// <summary>Text key: what such a room is called.</summary>
        [Authored, TextKey] public string titleKey = "";
    }

    /// <summary>A room that tells what it does.</summary>
    public abstract class DescribedRoomSettings : RoomSettings
    {
        /// <summary>Text key: what it does, with the number that counts as {0}.</summary>
        [Authored, TextKey] public string descriptionKey = "";
    }

    public sealed class BattleVariationTable
    {
        /// <summary>Where it is fought, and against whom.</summary>
        [Authored(Required = true)] public RoguelikeBattleVariationAsset variation;

        /// <summary>How likely it is beside the others.</summary>
        [Authored] public int weight;
    }

    public sealed class BattleSettings : RoomSettings
    {
        /// <summary>What battles there are, each with its weight.</summary>
        [Authored] public BattleVariationTable[] variationTables = [];

        /// <summary>Rules of a battle: one more every so many floors, at least and at most.</summary>
        [Authored] public int modifierCountStep = 1, modifierCountMin, modifierCountMax;

        /// <summary>Finds of a battle: one more every so many floors, at least and at most.</summary>
        [Authored] public int rewardCountStep = 1, rewardCountMin, rewardCountMax;

        public RoguelikeBattleVariationAsset? Find(string variationId) => Array.Find(variationTables, t => t.variation.Id == variationId)?.variation;
    }

    public abstract class ValueTable
    {
        /// <summary>The number that may be drawn.</summary>
        [Authored] public int value;

        /// <summary>How likely it is beside the others.</summary>
        [Authored] public int weight;
    }

    public sealed class RestorationValueTable : ValueTable;

    public sealed class ResurrectionValueTable : ValueTable;

    public sealed class RestorationSettings : DescribedRoomSettings
    {
        /// <summary>How many of the party are healed, drawn by weight.</summary>
        [Authored] public RestorationValueTable[] countTables = [];

        /// <summary>How much of their health they get: 1 is all of it.</summary>
        [Authored] public RestorationValueTable[] amountTables = [];

        /// <summary>Text key: so many were healed.</summary>
        [Authored, TextKey] public string informationKey = "";
    }

    public sealed class ResurrectionSettings : DescribedRoomSettings
    {
        /// <summary>How many of the fallen wake, drawn by weight.</summary>
        [Authored] public ResurrectionValueTable[] countTables = [];

        /// <summary>Text key: so many woke.</summary>
        [Authored, TextKey] public string informationKey = "";
    }

    public sealed class EndSessionSettings : DescribedRoomSettings
    {
        /// <summary>The part of the finds that is paid.</summary>
        [Authored] public float rewardFactor;

        /// <summary>That part in hundredths, rounded up.</summary>
        public int Percent => (int)MathF.Ceiling(rewardFactor * 100);
    }

    /// <exception cref="NotImplementedException">There is no such kind.</exception>
    public RoomSettings GetRoom(RoguelikeRoomType type) => type switch
    {
        RoguelikeRoomType.Battle => battle,
        RoguelikeRoomType.Restoration => restoration,
        RoguelikeRoomType.Resurrection => resurrection,
        RoguelikeRoomType.Defeat => defeat,
        RoguelikeRoomType.Abort => abort,
        RoguelikeRoomType.Escape => escape,
        RoguelikeRoomType.Victory => victory,
        _ => throw new NotImplementedException($"room type {type}"),
    };
}
