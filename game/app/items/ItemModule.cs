namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Tells the menus when items could be upgraded.</summary>
    public sealed class ItemModule(ProjectManager owner) : AbstractModule(owner)
    {
        public Action? onPropertyChanged;

        public ItemManagerContext Context { get; } = new();

        public bool HasGradeLevelUpAlert { get; private set; }
        public bool HasLimitLevelUpAlert { get; private set; }
        public bool HasOptionChangeAlert { get; private set; }

        /// <summary>Any of the three.</summary>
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

        /// <summary>The player has seen it.</summary>
        public void ToggleAlert(ItemUpgradeType upgradeType)
        {
            SetAlert(upgradeType, false);
            onPropertyChanged?.Invoke();
        }

        /// <summary>Its hero fights in a lane.</summary>
        public static bool IsWornInLane(Item item) => FindWearer(item)?.Slot is { } lane && GameSlotExtensions.IsTourSlot(lane);

        /// <summary>Its hero's lane still has something to win.</summary>
        public static bool HelpsLane(Item item) => IsWornInLane(item) && LaneProgress.Of(FindWearer(item)!.Slot!) is { IsLandDone: false };

        /// <summary>Those of heroes in lanes first, and of the strongest.</summary>
        public static IEnumerable<Item> InOrder() => ItemFactory.Instance.Instances.Values
            .OrderByDescending(IsWornInLane).ThenByDescending(static i => FindWearer(i)?.BattleScore ?? 0);

        /// <summary>It can rise in that way now, and somebody owned surely gains by it: a limit is reached and the next level can be paid, too, and a draw replaces no option.</summary>
        public static bool IsDue(Item item, ItemUpgradeType type) => FindWearer(item) != null && type switch
        {
            ItemUpgradeType.GradeLevel => ItemGradeUpTools.CanUpgrade(item),
            ItemUpgradeType.LimitLevel => ItemLimitLevelUpTools.IsWorthRaising(item),
            _ => ItemOptionChangeTools.CanFillOptions(item),
        };

        /// <summary>Its wearer's score before and after the item's next step of that kind: a grade, all levels that the next limit opens, or new options as they are likely. Null where there is none.</summary>
        public static (int Before, int After)? FindRise(Character wearer, Item item, ItemUpgradeType type)
        {
            return type switch
            {
                ItemUpgradeType.GradeLevel => ItemGradeUpTools.IsGradeMax(item) ? null : (wearer.BattleScore, ScoreAt(item.Level, 1)),
                ItemUpgradeType.LimitLevel => ItemLimitLevelUpTools.IsLimitLevelMax(item) ? null : (ScoreAt(ItemLevelUpTools.LevelMost(item), 0), ScoreAt(ItemLevelUpTools.LevelMost(item, item.LimitLevel + 1), 0)),
                _ => OptionDraws.FindGain(wearer, item) is { } gain ? (wearer.BattleScore, wearer.BattleScore + gain) : null,
            };

            int ScoreAt(int level, int grades) => ((FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator).GetBattleScore(wearer, item, level - item.Level, grades);
        }

        /// <summary>How soon the item should rise in that way, to be compared: what is worn in lanes that have something to win comes first, of that what makes them stronger at once, and of that what brings them most; what nobody owned wears last.</summary>
        public static (int Need, int Gain) GetNeed(Item item, ItemUpgradeType type)
        {
            if (FindWearer(item) is not { } wearer) return default;
            bool isDue = IsDue(item, type);
            return (1 + LaneProgress.GetNeed(wearer) * 2 + (isDue ? 1 : 0), isDue ? CharacterModule.FindLaneGain(wearer, FindRise(wearer, item, type)) : 0);
        }

        /// <summary>What the mark on the way to upgrades stands for: the first way in which an item could rise, with the one that should do so first. No item where nothing is marked, or the means are spent.</summary>
        public (ItemUpgradeType Way, Item? Item) FindCall() => Enum.GetValues<ItemUpgradeType>().Where(HasAlert)
            .Select(static w => (Way: w, Item: DataHub.ItemContexts.Where(c => CanRise(c, w)).Select(static c => c.Instance).MaxBy(i => GetNeed(i!, w)))).FirstOrDefault();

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
