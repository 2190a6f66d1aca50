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

        private UpgradeCalls Calling => field ??= new(Enum.GetValues<ItemUpgradeType>().Length, i => HasAlert((ItemUpgradeType)i) ? FindRisers((ItemUpgradeType)i).Count() : 0, () => onPropertyChanged?.Invoke());

        public override void Initialize()
        {
            Context.Bind(this);
            Listen<ItemPropertyChanged>(OnPropertyChanged);
            Owner.updateAction += Calling.Update;
        }

        public override void Deinitialize()
        {
            Owner.updateAction -= Calling.Update;
            base.Deinitialize();
        }

        /// <summary>The player has seen it.</summary>
        public void ToggleAlert(ItemUpgradeType upgradeType)
        {
            SetAlert(upgradeType, false);
            onPropertyChanged?.Invoke();
        }

        /// <summary>Weapons and armour in lanes with something to win that can rise in that way and gain by it.</summary>
        public static IEnumerable<Item> FindRisers(ItemUpgradeType type) => DataHub.ItemContexts
            .Where(c => c.Instance is { } item && HelpsLane(item) && IsDue(item, type)).Select(static c => c.Instance!);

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

        /// <summary>Nobody has seen it yet, and somebody who fights gains by it.</summary>
        public bool Calls(ItemUpgradeType type) => HasAlert(type) && Calling[(int)type] > 0;

        public bool CallsAny => Calls(ItemUpgradeType.GradeLevel) || Calls(ItemUpgradeType.LimitLevel) || Calls(ItemUpgradeType.Option);

        /// <summary>What the mark on the way to upgrades stands for: the first way that calls, with the item that should rise in it first. No item while nothing calls.</summary>
        public (ItemUpgradeType Way, Item? Item) FindCall() => Enum.GetValues<ItemUpgradeType>().Where(Calls)
            .Select(static w => (Way: w, Item: FindRisers(w).MaxBy(i => GetNeed(i, w)))).FirstOrDefault(static c => c.Item != null);

        public static Character? FindWearer(Item item) => item.Owner is { } owner ? CharacterFactory.Instance.Instances.GetValueOrDefault(owner.Id) : null;

        private static bool CanAny(ItemUpgradeType type)
        {
            foreach (var item in DataHub.ItemContexts)
                if (type switch
                {
                    ItemUpgradeType.GradeLevel => item.CanGradeLevelUp,
                    ItemUpgradeType.LimitLevel => item.CanLimitLevelUp,
                    _ => item.CanOptionChange,
                }) return true;
            return false;
        }

        private bool HasAlert(ItemUpgradeType type) => type switch
        {
            ItemUpgradeType.GradeLevel => HasGradeLevelUpAlert,
            ItemUpgradeType.LimitLevel => HasLimitLevelUpAlert,
            _ => HasOptionChangeAlert,
        };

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
