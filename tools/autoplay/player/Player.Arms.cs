namespace Autoplay;

// The workshop and the codex.
public sealed partial class Player
{
    private static readonly string[] OptionPlaces = ["First", "Second", "Third"];

    private const int GemsForArms = 100, GoodOption = 3, LevelsAtOnce = 3, DrawsAtOnce = 5, ItemsInRow = 4;

    /// <summary>
    /// Crafts weapons or armour: the kind that the goal asks for, or else the one whose grades are behind. Spends as many gems on them as
    /// on heroes.
    /// </summary>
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

    /// <summary>Uses all relic maps, and raises the artifacts.</summary>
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

    /// <summary>
    /// Upgrades all items at once, levels up those of the fighting heroes evenly, and draws their options until all are good.
    /// </summary>
    private void Forge()
    {
        // While a lesson is about levelling up a weapon, its materials must not be spent on anything else.
        if (!Locks.IsEquipmentUnlocked || IsWanted<ItemLevelUpTutorialGuideData>()) return;
        if (FindNextToRaise() == null && !FindArms().Any(static i => ItemGradeUpTools.CanUpgrade(i) || NeedsLimit(i) || NeedsOption(i))) return;
        Touch("Buttons/Kingdom");
        Touch("Workshop/House");
        Touch("Tabs/ListTab");
        Touch("List/Upgrade");
        Touch("Tabs/GradeTab");
        // If a higher limit is the goal, grades wait, because they cost the same ore.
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

    /// <summary>
    /// Returns the item to level up next: the lowest one, with those that the goal asks for first. If a higher limit is the goal, the
    /// highest item goes on until it has reached its limit; then the ore is saved for the limit.
    /// </summary>
    private static Item? FindNextToRaise()
    {
        var ready = FindArms().Where(static i => ItemLevelUpTools.CanLevelUp(i, out _));
        var goal = ProjectManager.I.Guide.Current?.Asset.spec.data as ItemLevelUpGuideData;
        if (!IsWanted<ItemLimitLevelUpGuideData>()) return ready.MinBy(i => (i.Category != goal?.category, i.Level));
        return FindArms().Any(IsHeldBack) ? null : ready.MaxBy(static i => i.Level);
    }

    /// <summary>Returns whether only its limit keeps the item from rising.</summary>
    private static bool IsHeldBack(Item item) => ItemLevelUpTools.IsLevelMost(item) && !ItemLimitLevelUpTools.IsLimitLevelMost(item);

    /// <summary>
    /// Returns whether the item's limit is to be raised now. Heroes of its owner's race who wait for the same sigils come first, unless
    /// limits or levels of items are the goal.
    /// </summary>
    private static bool NeedsLimit(Item item) =>
        IsHeldBack(item) && ItemLimitLevelUpTools.CanLimitLevelUp(item)
        && (item.Category == ItemCategory.Weapon || IsWanted<ItemLimitLevelUpGuideData>() || IsWanted<ItemLevelUpGuideData>()
            || !CharacterFactory.Instance.Instances.Values.Any(h =>
                (h.HasSlot || IsPupil(h)) && !IsFirst(h) && h.Race == item.Definition.owner!.race && IsNearLimit(h)));

    private static bool NeedsOption(Item item) => ItemOptionChangeTools.CanOptionChange(item) && item.Options.Count(IsGood) < ItemOptionChangeTools.OptionCount(item);

    private static bool IsGood(ItemOption option) => option.Tier!.level >= GoodOption;

    private void KeepGoodOptions(Item item)
    {
        for (int i = 0; i < item.Options.Count; i++)
            if (IsGood(item.Options[i]) && !item.OptionData[i].isFaved) Touch($"{OptionPlaces[i]}/Open/Full/Keep");
    }

    /// <summary>Returns the weapons and armour of the fighting heroes.</summary>
    private static Item[] FindArms() =>
        [.. ItemFactory.Instance.Instances.Values.Where(static i => i.Category != ItemCategory.Artifact
            && CharacterFactory.Instance.Instances.GetValueOrDefault(i.Definition.owner?.Id ?? "") is { HasSlot: true })];

    /// <summary>Selects an item on the upgrade page, whose list shows only some rows at a time.</summary>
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
