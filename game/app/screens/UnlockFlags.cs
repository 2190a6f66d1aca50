/*
 * Keeps the player's unlock flags in saved storage and gives each one a property on the module. A
 * property passes its type to UIManagerData, which finds the storage key in a table and reads or
 * writes the active storage directly. Writing alone doesn't tell anyone; SetUnlock and SetAll also
 * raise onPropertyChanged so that screens follow. Before the first use, UpdateData has to bring
 * flags from earlier storage layouts into the current item, in two steps whose order matters.
 */
namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Flags of the unlocked features. They can be read from <see cref="AppReadyEvent"/> on.
    public sealed partial class UIModule
    {
        /// <summary>
        /// The property names are also the storage keys, through nameof in the table below.
        /// Renaming one makes its saved value unreachable unless the old key is kept there. The
        /// setters save without raising onPropertyChanged, so use SetUnlock when open screens have
        /// to react.
        /// </summary>
        public bool IsWorldUnlocked { get => Data[UILockType.World]; set => Data[UILockType.World] = value; }
        public bool IsKingdomUnlocked { get => Data[UILockType.Kingdom]; set => Data[UILockType.Kingdom] = value; }
        public bool IsShrineUnlocked { get => Data[UILockType.Shrine]; set => Data[UILockType.Shrine] = value; }
        public bool IsStoreUnlocked { get => Data[UILockType.Store]; set => Data[UILockType.Store] = value; }
        public bool IsFormationUnlocked { get => Data[UILockType.Formation]; set => Data[UILockType.Formation] = value; }
        public bool IsSanctumUnlocked { get => Data[UILockType.Sanctum]; set => Data[UILockType.Sanctum] = value; }
        public bool IsTowerUnlocked { get => Data[UILockType.Tower]; set => Data[UILockType.Tower] = value; }
        public bool IsHallUnlocked { get => Data[UILockType.Hall]; set => Data[UILockType.Hall] = value; }
        public bool IsMineUnlocked { get => Data[UILockType.Mine]; set => Data[UILockType.Mine] = value; }
        public bool IsArenaUnlocked { get => Data[UILockType.Arena]; set => Data[UILockType.Arena] = value; }
        public bool IsGoldUnlocked { get => Data[UILockType.Gold]; set => Data[UILockType.Gold] = value; }
        public bool IsSanctum2Unlocked { get => Data[UILockType.Sanctum2]; set => Data[UILockType.Sanctum2] = value; }
        public bool IsHall2Unlocked { get => Data[UILockType.Hall2]; set => Data[UILockType.Hall2] = value; }
        public bool IsRoguelikeUnlocked { get => Data[UILockType.Roguelike]; set => Data[UILockType.Roguelike] = value; }
        public bool IsEquipmentUnlocked { get => Data[UILockType.Equipment]; set => Data[UILockType.Equipment] = value; }
        public bool IsCollectiblesUnlocked { get => Data[UILockType.Collectibles]; set => Data[UILockType.Collectibles] = value; }
        public bool IsArtifactUnlocked { get => Data[UILockType.Artifact]; set => Data[UILockType.Artifact] = value; }
        public bool IsLootUnlocked { get => Data[UILockType.Loot]; set => Data[UILockType.Loot] = value; }
        public bool IsLoftUnlocked { get => Data[UILockType.Loft]; set => Data[UILockType.Loft] = value; }
        public bool IsPubUnlocked { get => Data[UILockType.Pub]; set => Data[UILockType.Pub] = value; }
        public bool IsOreUnlocked { get => Data[UILockType.Ore]; set => Data[UILockType.Ore] = value; }
        public bool IsGradeLevelUpUnlocked { get => Data[UILockType.GradeLevelUp]; set => Data[UILockType.GradeLevelUp] = value; }
        public bool IsSkillLevelUpUnlocked { get => Data[UILockType.SkillLevelUp]; set => Data[UILockType.SkillLevelUp] = value; }
        public bool IsLimitLevelUpUnlocked { get => Data[UILockType.LimitLevelUp]; set => Data[UILockType.LimitLevelUp] = value; }
        public bool IsElementLevelUpUnlocked { get => Data[UILockType.ElementLevelUp]; set => Data[UILockType.ElementLevelUp] = value; }
        public bool IsItemGradeLevelUpUnlocked { get => Data[UILockType.ItemGradeLevelUp]; set => Data[UILockType.ItemGradeLevelUp] = value; }
        public bool IsItemLimitLevelUpUnlocked { get => Data[UILockType.ItemLimitLevelUp]; set => Data[UILockType.ItemLimitLevelUp] = value; }
        public bool IsItemOptionChangeUnlocked { get => Data[UILockType.ItemOptionChange]; set => Data[UILockType.ItemOptionChange] = value; }
        public bool IsItemWeaponCraftUnlocked { get => Data[UILockType.ItemWeaponCraft]; set => Data[UILockType.ItemWeaponCraft] = value; }
        public bool IsItemArmorCraftUnlocked { get => Data[UILockType.ItemArmorCraft]; set => Data[UILockType.ItemArmorCraft] = value; }
        public bool IsNicknameUnlocked { get => Data[UILockType.Nickname]; set => Data[UILockType.Nickname] = value; }
        public bool IsMarkSummonX1Unlocked { get => Data[UILockType.Mark_Summon_x1]; set => Data[UILockType.Mark_Summon_x1] = value; }

        public void UnlockAll() => SetAll(true);

        public void LockAll() => SetAll(false);

        /// <summary>Sets a flag. Types without a flag are ignored.</summary>
        public void SetUnlock(UILockType lockType, bool value)
        {
            // The indexer looks the type up in a dictionary and would throw for a type that isn't
            // in the table.
            if (!UIManagerData.Has(lockType)) return;
            Data[lockType] = value;
            onPropertyChanged?.Invoke();
        }

        /// <summary>
        /// Raises the event once after all flags are written, so screens don't refresh for each
        /// flag.
        /// </summary>
        private void SetAll(bool value)
        {
            Data.SetAll(value);
            onPropertyChanged?.Invoke();
        }

        /// <summary>Reads and writes the flags in the player's storage, without a copy of its own.</summary>
        public sealed class UIManagerData(UIModule instance)
        {
            /// <summary>Name of the item that contains the flags.</summary>
            public const string Id = "Locks";

            /// <summary>
            /// Item used by both earlier layouts: with short keys in the older storage, and with
            /// the property names in the active one. Update0000 fills the second from the first.
            /// </summary>
            private const string FormerId = "ui";

            /// <summary>A saved flag. The legacy key is its name in the oldest saves.</summary>
            private sealed record Flag(UILockType Type, string Key, string? LegacyKey = null, bool IsOpenAtFirst = false);

            /// <summary>
            /// Each feature needs exactly one row. Without a legacy key, as for Sanctum2, the flag
            /// isn't looked for in the older storage. The last argument opens a feature for players
            /// who have no saved value, and a saved false still locks it. The order of the rows has
            /// no effect.
            /// </summary>
            private static readonly Flag[] Flags =
            [
                new(UILockType.World, nameof(UIModule.IsWorldUnlocked), "iwou"),
                new(UILockType.Kingdom, nameof(UIModule.IsKingdomUnlocked), "ikiu"),
                new(UILockType.Shrine, nameof(UIModule.IsShrineUnlocked), "ishu"),
                new(UILockType.Store, nameof(UIModule.IsStoreUnlocked), "istu"),
                new(UILockType.Formation, nameof(UIModule.IsFormationUnlocked), "ifou"),
                new(UILockType.Sanctum, nameof(UIModule.IsSanctumUnlocked), "isau"),
                new(UILockType.Tower, nameof(UIModule.IsTowerUnlocked), "itou"),
                new(UILockType.Hall, nameof(UIModule.IsHallUnlocked), "ihau"),
                new(UILockType.Mine, nameof(UIModule.IsMineUnlocked), "imiu"),
                new(UILockType.Arena, nameof(UIModule.IsArenaUnlocked), "iaru"),
                new(UILockType.Gold, nameof(UIModule.IsGoldUnlocked), "igou"),
                new(UILockType.Sanctum2, nameof(UIModule.IsSanctum2Unlocked)),
                new(UILockType.Hall2, nameof(UIModule.IsHall2Unlocked)),
                new(UILockType.Roguelike, nameof(UIModule.IsRoguelikeUnlocked)),
                new(UILockType.Equipment, nameof(UIModule.IsEquipmentUnlocked)),
                new(UILockType.Collectibles, nameof(UIModule.IsCollectiblesUnlocked), "icou"),
                new(UILockType.Artifact, nameof(UIModule.IsArtifactUnlocked)),
                new(UILockType.Loot, nameof(UIModule.IsLootUnlocked), "ilou"),
                new(UILockType.Loft, nameof(UIModule.IsLoftUnlocked), "ilfu"),
                new(UILockType.Pub, nameof(UIModule.IsPubUnlocked), "ipuu"),
                new(UILockType.Ore, nameof(UIModule.IsOreUnlocked), "ioru"),
                new(UILockType.GradeLevelUp, nameof(UIModule.IsGradeLevelUpUnlocked), "iglu"),
                new(UILockType.SkillLevelUp, nameof(UIModule.IsSkillLevelUpUnlocked), "islu"),
                new(UILockType.LimitLevelUp, nameof(UIModule.IsLimitLevelUpUnlocked), "illu"),
                new(UILockType.ElementLevelUp, nameof(UIModule.IsElementLevelUpUnlocked), "ielu"),
                new(UILockType.ItemGradeLevelUp, nameof(UIModule.IsItemGradeLevelUpUnlocked), null, true),
                new(UILockType.ItemLimitLevelUp, nameof(UIModule.IsItemLimitLevelUpUnlocked), null, true),
                new(UILockType.ItemOptionChange, nameof(UIModule.IsItemOptionChangeUnlocked), null, true),
                new(UILockType.ItemWeaponCraft, nameof(UIModule.IsItemWeaponCraftUnlocked), null, true),
                new(UILockType.ItemArmorCraft, nameof(UIModule.IsItemArmorCraftUnlocked)),
                new(UILockType.Nickname, nameof(UIModule.IsNicknameUnlocked), "iniu"),
                new(UILockType.Mark_Summon_x1, nameof(UIModule.IsMarkSummonX1Unlocked), "imsu", true),
            ];

            /// <summary>
            /// Has to stay below Flags, because static fields are initialised from top to bottom
            /// and Flags would still be null. Two rows with the same type would make ToDictionary
            /// throw when the class is first used.
            /// </summary>
            private static readonly Dictionary<UILockType, Flag> ByType = Flags.ToDictionary(static f => f.Type);

            public UserData FallbackData => instance.FallbackBackendData;

            public UserData ActiveData => instance.ActiveBackendData;

            /// <summary>
            /// Throws for types that aren't in the table, so callers with an arbitrary type have to
            /// ask Has first.
            /// </summary>
            public bool this[UILockType type]
            {
                // The last argument only counts if nothing is saved under the key. With guides on,
                // an unsaved World flag is false and an unsaved ItemGradeLevelUp is true. With
                // guides off, World becomes true as well, while Gold waits for the second world.
                // The default is worked out at each read and isn't stored, so it can change during
                // play.
                get => ActiveData.GetItemBool(Id, ByType[type].Key, ByType[type].IsOpenAtFirst || IsOpenWithoutGuides(type));
                // From the first write on, the saved value decides, even if the feature would be
                // open by default.
                set => ActiveData.SetItemBool(Id, ByType[type].Key, value);
            }

            public static bool Has(UILockType type) => ByType.ContainsKey(type);

            /// <summary>
            /// Returns whether a feature is unlocked because there are no guides that could unlock it. The gold cave still needs the second
            /// world, because a new player would earn more there than in a whole day.
            /// </summary>
            private static bool IsOpenWithoutGuides(UILockType type) =>
                GuideSettings.IsOff && (type != UILockType.Gold || ProjectManager.I.GameStage.IsSecondWorldOpen());

            /// <summary>Sets all flags except for the one that shows a button for single summons.</summary>
            public void SetAll(bool value)
            {
                // Writes through the indexer, so each flag gets a saved value, including those
                // that were still following their default.
                foreach (var flag in Flags)
                    if (flag.Type != UILockType.Mark_Summon_x1) this[flag.Type] = value;
            }

            /// <summary>
            /// Runs at each start, right after Data is created and before a flag can be set. The
            /// order is fixed, because the second step reads what the first has written. A legacy
            /// "iwou" in the older storage becomes "IsWorldUnlocked" in the active "ui" item, and
            /// from there "IsWorldUnlocked" in "Locks".
            /// </summary>
            public void UpdateData()
            {
                Update0000();
                Update0001();
            }

            /// <summary>Copies the flags from the older storage, where they have short keys.</summary>
            private void Update0000()
            {
                // If the active storage already has this item, its values may be newer than the
                // older storage and must not be overwritten.
                if (ActiveData.HasItem(FormerId)) return;
                // Only keys that exist are copied. A flag that was never saved stays unsaved, so
                // it goes on following its default instead of being fixed at false.
                foreach (var flag in Flags)
                    if (flag.LegacyKey is { } key && FallbackData.HasItemKey(FormerId, key))
                        ActiveData.SetItemBool(FormerId, flag.Key, FallbackData.GetItemBool(FormerId, key, flag.IsOpenAtFirst));
            }

            /// <summary>Copies the flags to an item of their own.</summary>
            private void Update0001()
            {
                // The item exists as soon as one flag has been saved in it. A flag set before this
                // step would therefore stop the others from being copied.
                if (ActiveData.HasItem(Id)) return;
                // Roguelike and Artifact are left behind even if the former item contains them, so
                // they begin with their default: locked while guides are on. The former item isn't
                // removed, and its presence keeps Update0000 from running again.
                foreach (var flag in Flags)
                    if (flag.Type is not (UILockType.Roguelike or UILockType.Artifact) && ActiveData.HasItemKey(FormerId, flag.Key))
                        ActiveData.SetItemBool(Id, flag.Key, ActiveData.GetItemBool(FormerId, flag.Key, flag.IsOpenAtFirst));
            }
        }
    }
}
