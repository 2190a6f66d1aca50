namespace Autoplay;

// The workshop and the codex.
public sealed partial class Player
{
    private const int GemsForArms = 100, GoodOption = 3, LevelsAtOnce = 3;

    /// <summary>Weapons or armour, whichever is behind, for the other half of the gems.</summary>
    private void Craft()
    {
        if (!CanCraft()) return;
        Touch("Buttons/Kingdom");
        while (CanCraft())
        {
            bool isWeapon = !Locks.IsItemArmorCraftUnlocked || CountGrades(ItemCategory.Weapon) <= CountGrades(ItemCategory.Armor);
            Touch("Workshop/House");
            Touch("Tabs/CraftTab");
            Touch(isWeapon ? "Kinds/WeaponTab" : "Kinds/ArmourTab");
            Touch(isWeapon ? "Weapon/Buttons/One" : "Armour/Buttons/One");
            CloseAll();
            _gemsForArms += GemsForArms;
        }
        Touch("Buttons/Tours");
    }

    private static int CountGrades(ItemCategory category) => ItemFactory.Instance.Instances.Values.Where(i => i.Category == category).Sum(static i => i.Grade + 1);

    private bool CanCraft() => Locks.IsEquipmentUnlocked && _gemsForArms < _gemsForHeroes && Pace.Amount("Gem") >= GemsForArms;

    /// <summary>Raises every entry of the codex that can rise, page by page.</summary>
    private void Study()
    {
        if (!Locks.IsCollectiblesUnlocked || !ProjectManager.I.Collectible.CanLevelUp) return;
        Touch("Buttons/Kingdom");
        foreach (var tab in new[] { "Human", "Elf", "DarkElf", "Orc", "Undead" })
        {
            if (!ProjectManager.I.Collectible.GetCollectibleCollection(RaceFactory.Instance.Definitions[tab])!.CanLevelUp) continue;
            Touch("Codex/House");
            Touch($"Tabs/{tab}Tab");
            Touch("Page/All");
            Receive();
            CloseAll();
        }
        Touch("Buttons/Tours");
    }

    /// <summary>Follows all maps, and raises the artifacts.</summary>
    private void Dig()
    {
        if (!Locks.IsArtifactUnlocked) return;
        while (Pace.Amount("RelicMap") > 0) Do("Collect/One");
        if (ProjectManager.I.Artifact.CanLevelUp) Do("Raise/All");

        void Do(string button)
        {
            Touch("Buttons/Kingdom");
            Touch("Artifacts/House");
            Touch(button);
            CloseAll();
            Touch("Buttons/Tours");
        }
    }

    /// <summary>Upgrades all arms at once, then levels up those that come first.</summary>
    private void Forge()
    {
        var arms = ItemFactory.Instance.Instances.Values.Where(static i => i.Category != ItemCategory.Artifact).ToArray();
        if (!Locks.IsEquipmentUnlocked || !Array.Exists(arms, static i => ItemLevelUpTools.CanLevelUp(i, out _))) return;
        Touch("Buttons/Kingdom");
        Touch("Workshop/House");
        Touch("Tabs/ListTab");
        Touch("List/Upgrade");
        foreach (string tab in new[] { "GradeTab", "LimitTab" })
        {
            Touch($"Tabs/{tab}");
            if (!Script.Sees("Tools/Raise/All")) continue;
            Touch("Tools/Raise/All");
            Touch("Confirm");
        }
        while (Cells().Where(static c => ItemLevelUpTools.CanLevelUp(c.contextHolder!.Item!, out _)).MinBy(static c => c.contextHolder!.Item!.Level) is { } lowest)
        {
            Touch("Item", lowest.Owner);
            for (int i = 0; i < LevelsAtOnce && ItemLevelUpTools.CanLevelUp(UIItemUpgradeDisplay.I!.Item!, out _); i++) _script.Tap("Chosen/LevelUp");
        }
        Touch("Tabs/OptionsTab");
        foreach (var cell in Cells())
        {
            if (!ItemOptionChangeTools.CanOptionChange(cell.contextHolder!.Item!) || cell.contextHolder.Item!.Options.Any(static o => o.Tier!.level >= GoodOption)) continue;
            Touch("Item", cell.Owner);
            Touch("Body/Draw");
        }
        CloseAll();
        Touch("Buttons/Tours");
    }

    /// <summary>Those in sight whose owners fight.</summary>
    private static UIItemUpgradeDisplayGroupItem[] Cells() =>
        [.. World.FindAll<UIItemUpgradeDisplayGroupItem>().Where(static c => c.contextHolder!.Item is { } item && CharacterFactory.Instance.Instances.GetValueOrDefault(item.Definition.owner?.Id ?? "") is { HasSlot: true } && Pointer.FindPoint(c.Owner) != null)];
}
