namespace Autoplay;

// The workshop and the codex.
public sealed partial class Player
{
    private static readonly string[] OptionPlaces = ["First", "Second", "Third"];

    private const int GemsForArms = 100, GoodOption = 3, LevelsAtOnce = 3, DrawsAtOnce = 5, ItemsInRow = 4;

    /// <summary>Weapons or armour, what the goal asks for or else what is behind, for the other half of the gems.</summary>
    private void Craft()
    {
        if (!CanCraft()) return;
        Touch("Buttons/Kingdom");
        while (CanCraft())
        {
            var asked = (ProjectManager.I.Guide.Current?.Asset.spec.data as CraftGuideData)?.category;
            bool isWeapon = !Locks.IsItemArmorCraftUnlocked || asked == ItemCategory.Weapon || (asked != ItemCategory.Armor && CountGrades(ItemCategory.Weapon) <= CountGrades(ItemCategory.Armor));
            Touch("Workshop/House");
            Touch("Tabs/CraftTab");
            Touch(isWeapon ? "Kinds/WeaponTab" : "Kinds/ArmourTab");
            Touch(isWeapon ? "Weapon/Buttons/One" : "Armour/Buttons/One");
            if (World.Find<UIGemQuestionToggle>() != null) Touch("Answers/Confirm");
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
        if (ProjectManager.I.Artifact.CanLevelUp) Do("Raise/Can");

        void Do(string button)
        {
            Touch("Buttons/Kingdom");
            Touch("Artifacts/House");
            Touch(button);
            CloseAll();
            Touch("Buttons/Tours");
        }
    }

    /// <summary>Upgrades all arms at once, levels up those of the fighters evenly, and draws their options until all are good.</summary>
    private void Forge()
    {
        // A lesson about one weapon needs the parts there are.
        if (!Locks.IsEquipmentUnlocked || IsWanted<ItemLevelUpTutorialGuideData>() || (FindNextToRaise() == null && !FindArms().Any(static i => ItemGradeUpTools.CanUpgrade(i) || NeedsLimit(i) || NeedsOption(i)))) return;
        Touch("Buttons/Kingdom");
        Touch("Workshop/House");
        Touch("Tabs/ListTab");
        Touch("List/Upgrade");
        Touch("Tabs/GradeTab");
        // A limit that is the goal comes first: grades cost the same ore.
        if (!IsWanted<ItemLimitLevelUpGuideData>() && Script.Sees("Tools/Raise/All"))
        {
            Touch("Tools/Raise/All");
            Touch("Confirm");
        }
        Touch("Tabs/LimitTab");
        while (Array.Find(FindArms(), NeedsLimit) is { } full)
        {
            Choose(full);
            Touch("Raise/Can");
        }
        while (FindNextToRaise() is { } next)
        {
            Choose(next);
            for (int i = 0; i < LevelsAtOnce && ItemLevelUpTools.CanLevelUp(next, out _); i++) _script.Tap("Chosen/LevelUp");
        }
        Touch("Tabs/OptionsTab");
        foreach (var item in FindArms().Where(NeedsOption))
        {
            Choose(item);
            for (int i = 0; i < DrawsAtOnce && NeedsOption(item); i++)
            {
                KeepGoodOptions(item);
                if (NeedsOption(item)) Touch("Body/Draw");
            }
        }
        CloseAll();
        Touch("Buttons/Tours");
    }

    /// <summary>All rise evenly, those that the goal asks for first. One leads while a raised limit is the goal, and then the ore is saved for that.</summary>
    private static Item? FindNextToRaise()
    {
        var ready = FindArms().Where(static i => ItemLevelUpTools.CanLevelUp(i, out _));
        var goal = ProjectManager.I.Guide.Current?.Asset.spec.data as ItemLevelUpGuideData;
        if (!IsWanted<ItemLimitLevelUpGuideData>()) return ready.MinBy(i => (i.Category != goal?.category, i.Level));
        return FindArms().Any(IsHeldBack) ? null : ready.MaxBy(static i => i.Level);
    }

    /// <summary>Only its limit keeps it from rising.</summary>
    private static bool IsHeldBack(Item item) => ItemLevelUpTools.IsLevelMost(item) && !ItemLimitLevelUpTools.IsLimitLevelMost(item);

    /// <summary>Heroes of its owner's people who wait for the same sigils come first, unless limits or levels of arms are the goal.</summary>
    private static bool NeedsLimit(Item item) =>
        IsHeldBack(item) && ItemLimitLevelUpTools.CanLimitLevelUp(item) &&
        (item.Category == ItemCategory.Weapon || IsWanted<ItemLimitLevelUpGuideData>() || IsWanted<ItemLevelUpGuideData>() || !CharacterFactory.Instance.Instances.Values.Any(h => (h.HasSlot || IsPupil(h)) && !IsFirst(h) && h.Race == item.Definition.owner!.race && IsNearLimit(h)));

    private static bool NeedsOption(Item item) => ItemOptionChangeTools.CanOptionChange(item) && item.Options.Count(IsGood) < ItemOptionChangeTools.OptionCount(item);

    private static bool IsGood(ItemOption option) => option.Tier!.level >= GoodOption;

    private void KeepGoodOptions(Item item)
    {
        for (int i = 0; i < item.Options.Count; i++)
            if (IsGood(item.Options[i]) && !item.OptionData[i].isFaved) Touch($"{OptionPlaces[i]}/Open/Full/Keep");
    }

    /// <summary>Weapons and armour of those who fight.</summary>
    private static Item[] FindArms() =>
        [.. ItemFactory.Instance.Instances.Values.Where(static i => i.Category != ItemCategory.Artifact && CharacterFactory.Instance.Instances.GetValueOrDefault(i.Definition.owner?.Id ?? "") is { HasSlot: true })];

    /// <summary>On the page of upgrades, whose list shows some rows at a time.</summary>
    private void Choose(Item item)
    {
        var page = UIItemUpgradeDisplay.I!;
        int place = Enumerable.Range(0, page.Count).FirstOrDefault(i => page.GetItem(i) == item, -1);
        if (place < 0) throw new ScriptException($"{item.Id} is not in the list");
        page.scrollView!.Move(place / ItemsInRow);
        _script.Wait(SecondsToOpen);
        Touch("Item", World.FindAll<UIItemUpgradeDisplayGroupItem>().First(c => c.contextHolder!.Item == item).Owner);
    }
}
