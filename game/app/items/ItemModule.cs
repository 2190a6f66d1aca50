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

        /// <summary>The player has seen it.</summary>
        public void ToggleAlert(ItemUpgradeType upgradeType)
        {
            SetAlert(upgradeType, false);
            onPropertyChanged?.Invoke();
        }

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
