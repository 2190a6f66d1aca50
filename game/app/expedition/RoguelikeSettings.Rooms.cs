namespace Stellan.Beta;

// Settings of the rooms.
public sealed partial class RoguelikeSettings
{
    /// <summary>Settings that all types of rooms have.</summary>
    public abstract class RoomSettings
    {
        /// <summary>The card that shows such a room to the player.</summary>
        [Authored(Required = true)] public Lazy<SceneObject?> view;

        /// <summary>Text key of the room's name.</summary>
        [Authored, TextKey] public string titleKey = "";
    }

    /// <summary>Settings of a room with a description.</summary>
    public abstract class DescribedRoomSettings : RoomSettings
    {
        /// <summary>Text key of the description; {0} is the room's number or percentage.</summary>
        [Authored, TextKey] public string descriptionKey = "";
    }

    public sealed class BattleVariationTable
    {
        /// <summary>The kind of battle.</summary>
        [Authored(Required = true)] public RoguelikeBattleVariationAsset variation;

        /// <summary>Weight with which it is drawn.</summary>
        [Authored] public int weight;
    }

    public sealed class BattleSettings : RoomSettings
    {
        /// <summary>The kinds of battles and their weights.</summary>
        [Authored] public BattleVariationTable[] variationTables = [];

        /// <summary>Number of special rules of a battle: increases by one every few floors, from a minimum to a maximum.</summary>
        [Authored] public int modifierCountStep = 1, modifierCountMin, modifierCountMax;

        /// <summary>Number of different rewards of a battle: increases by one every few floors, from a minimum to a maximum.</summary>
        [Authored] public int rewardCountStep = 1, rewardCountMin, rewardCountMax;

        public RoguelikeBattleVariationAsset? Find(string variationId) => Array.Find(variationTables, t => t.variation.Id == variationId)?.variation;
    }

    public abstract class ValueTable
    {
        /// <summary>The number that can be drawn.</summary>
        [Authored] public int value;

        /// <summary>Weight with which it is drawn.</summary>
        [Authored] public int weight;
    }

    public sealed class RestorationValueTable : ValueTable;

    public sealed class ResurrectionValueTable : ValueTable;

    public sealed class RestorationSettings : DescribedRoomSettings
    {
        /// <summary>Number of heroes that are healed, drawn by weight.</summary>
        [Authored] public RestorationValueTable[] countTables = [];

        /// <summary>Part of their health that the heroes get, drawn by weight: 1 is all of it.</summary>
        [Authored] public RestorationValueTable[] amountTables = [];

        /// <summary>Text key of the message with the number of healed heroes.</summary>
        [Authored, TextKey] public string informationKey = "";
    }

    public sealed class ResurrectionSettings : DescribedRoomSettings
    {
        /// <summary>Number of fallen heroes that are resurrected, drawn by weight.</summary>
        [Authored] public ResurrectionValueTable[] countTables = [];

        /// <summary>Text key of the message with the number of resurrected heroes.</summary>
        [Authored, TextKey] public string informationKey = "";
    }

    public sealed class EndSessionSettings : DescribedRoomSettings
    {
        /// <summary>Part of the rewards found that is paid.</summary>
        [Authored] public float rewardFactor;

        /// <summary>The same part in percent, rounded up.</summary>
        public int Percent => (int)MathF.Ceiling(rewardFactor * 100);
    }

    /// <exception cref="NotImplementedException">The type is unknown.</exception>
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
