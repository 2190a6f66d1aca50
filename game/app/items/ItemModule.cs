namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Marks the menus when items can be upgraded.</summary>
    public sealed class ItemModule(ProjectManager owner) : AbstractModule(owner)
    {
        public Action? onPropertyChanged;

        public ItemManagerContext Context { get; } = new();

        public bool HasGradeLevelUpAlert { get; private set; }
        public bool HasLimitLevelUpAlert { get; private set; }
        public bool HasOptionChangeAlert { get; private set; }

        /// <summary>Whether any of the three marks is set.</summary>
        public bool HasAnyAlert => HasGradeLevelUpAlert || HasLimitLevelUpAlert || HasOptionChangeAlert;

        public bool IsUpgradeDisplayActive => UIItemUpgradeDisplay.HasInstance && UIItemUpgradeDisplay.I!.IsActive;

        public override void Initialize()
        {
            Context.Bind(this);
            Listen<ItemPropertyChanged>(OnPropertyChanged);
        }

        /// <summary>Whether a mark says that this kind of upgrade is possible, and the player hasn't looked since.</summary>
        public bool HasAlert(ItemUpgradeType type) => type switch
        {
            ItemUpgradeType.GradeLevel => HasGradeLevelUpAlert,
            ItemUpgradeType.LimitLevel => HasLimitLevelUpAlert,
            _ => HasOptionChangeAlert,
        };

        /// <summary>Removes the mark, because the player has seen it.</summary>
        public void ToggleAlert(ItemUpgradeType upgradeType)
        {
            SetAlert(upgradeType, false);
            onPropertyChanged?.Invoke();
        }

        /// <summary>Returns whether the player has the hero who wears the item.</summary>
        public static bool IsWorn(Item item) => FindWearer(item) != null;

        /// <summary>Returns whether the item's hero fights in a lane.</summary>
        public static bool IsWornInLane(Item item) => FindWearer(item)?.Slot is { } lane && GameSlotExtensions.IsTourSlot(lane);

        /// <summary>Returns all items. Those of heroes in lanes come first, and among them those of the strongest heroes.</summary>
        public static IEnumerable<Item> InOrder() => ItemFactory.Instance.Instances.Values
            .OrderByDescending(IsWornInLane).ThenByDescending(static i => FindWearer(i)?.BattleScore ?? 0);

        /// <summary>
        /// Returns whether the item can be upgraded in this way now, and one of the player's heroes certainly gains by it: for a higher
        /// limit, the item has reached the current one and the player can also pay for the next level, and new options replace no existing
        /// ones.
        /// </summary>
        public static bool IsDue(Item item, ItemUpgradeType type) => IsWorn(item) && type switch
        {
            ItemUpgradeType.GradeLevel => ItemGradeUpTools.CanUpgrade(item),
            ItemUpgradeType.LimitLevel => ItemLimitLevelUpTools.IsWorthRaising(item),
            _ => ItemOptionChangeTools.CanFillOptions(item),
        };

        /// <summary>
        /// Returns the wearer's score before and after the item's next upgrade of this kind: a grade, all levels that the next limit opens,
        /// or the likely result of new options. Null if there is none.
        /// </summary>
        public static (int Before, int After)? FindRise(Character wearer, Item item, ItemUpgradeType type)
        {
            return type switch
            {
                ItemUpgradeType.GradeLevel => ItemGradeUpTools.IsGradeMax(item) ? null : (wearer.BattleScore, ScoreAt(item.Level, 1)),
                ItemUpgradeType.LimitLevel => ItemLimitLevelUpTools.IsLimitLevelMax(item) ? null
                    : (ScoreAt(ItemLevelUpTools.LevelMost(item), 0), ScoreAt(ItemLevelUpTools.LevelMost(item, item.LimitLevel + 1), 0)),
                _ => OptionDraws.FindGain(wearer, item) is { } gain ? (wearer.BattleScore, wearer.BattleScore + gain) : null,
            };

            int ScoreAt(int level, int grades) =>
                ((FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator).GetBattleScore(wearer, item, level - item.Level, grades);
        }

        /// <summary>
        /// Returns how urgently the item should be upgraded in this way, for comparisons. Items that are worn in lanes with something to
        /// win come first, among them those that make the lane stronger at once, and among those the ones that bring most. Items that none
        /// of the player's heroes wears come last.
        /// </summary>
        public static (int Need, int Gain) GetNeed(Item item, ItemUpgradeType type)
        {
            if (FindWearer(item) is not { } wearer) return default;
            bool isDue = IsDue(item, type);
            return (1 + LaneProgress.GetNeed(wearer) * 2 + (isDue ? 1 : 0), isDue ? CharacterModule.FindLaneGain(wearer, FindRise(wearer, item, type)) : 0);
        }

        /// <summary>
        /// Returns what the mark on the way to upgrades stands for: the kind of upgrade, and the item that should get it first. The item is
        /// null if nothing is marked, or if the player has already spent what it takes.
        /// </summary>
        public (ItemUpgradeType Way, Item? Item) FindMarked() => Enum.GetValues<ItemUpgradeType>().Where(HasAlert)
            .Select(static w => (Way: w, Item: DataHub.ItemContexts.Where(c => CanRise(c, w)).Select(static c => c.Instance).MaxBy(i => GetNeed(i!, w))))
            .OrderByDescending(static r => r.Item != null).ThenByDescending(static r => r.Item == null ? default : GetNeed(r.Item, r.Way)).FirstOrDefault();

        public static Character? FindWearer(Item item) => item.Owner is { } owner ? CharacterFactory.Instance.Instances.GetValueOrDefault(owner.Id) : null;

        private static bool CanRise(ItemContext item, ItemUpgradeType type) => type switch
        {
            ItemUpgradeType.GradeLevel => item.CanGradeLevelUp,
            ItemUpgradeType.LimitLevel => item.CanLimitLevelUp,
            _ => item.CanOptionChange,
        };

        private static bool CanAny(ItemUpgradeType type)
        {
            foreach (var item in DataHub.ItemContexts)
                if (CanRise(item, type)) return true;
            return false;
        }

        private void SetAlert(ItemUpgradeType type, bool value)
        {
            switch (type)
            {
                case ItemUpgradeType.GradeLevel: HasGradeLevelUpAlert = value; break;
                case ItemUpgradeType.LimitLevel: HasLimitLevelUpAlert = value; break;
                case ItemUpgradeType.Option: HasOptionChangeAlert = value; break;
            }
        }

        private bool OnPropertyChanged(ItemPropertyChanged message)
        {
            bool isSeen = IsUpgradeDisplayActive && UIItemUpgradeDisplay.I!.UpgradeType == message.type;
            if (!isSeen && !HasAlert(message.type)) SetAlert(message.type, CanAny(message.type));
            onPropertyChanged?.Invoke();
            return true;
        }
    }
}
