namespace Stellan.Beta;

/// <summary>A step by which a party becomes stronger.</summary>
/// <param name="Name">What would be raised.</param>
/// <param name="Picture">The hero's or the item's.</param>
/// <param name="Gain">So much the party's score rises where it fights.</param>
/// <param name="Bill">What it takes.</param>
/// <param name="Value">What part of its score the party would gain if all of the currency that it takes most of went into such steps.</param>
/// <param name="Open">Leads to where it is bought.</param>
public sealed record PartyRise(string Name, Sprite? Picture, int Gain, RiseBill Bill, double Value, Action Open)
{
    /// <summary>For less nobody gives up what he has saved before he has tried everything else.</summary>
    private const double Worthwhile = 0.005;

    public bool IsCheap => Value >= Worthwhile;

    /// <summary>What can be paid now for those who fight at that level: of what is cheap the most score first, then the rest by what it brings for its price.</summary>
    public static List<PartyRise> Find(GameStageLevel? level, Character[] party) => Find(level, party, false);

    /// <summary>All steps, also those that can't be paid.</summary>
    public static List<PartyRise> FindAll(GameStageLevel? level, Character[] party) => Find(level, party, true);

    private static List<PartyRise> Find(GameStageLevel? level, Character[] party, bool isFree)
    {
        var (worth, ui, router, rises) = (PartyWorth.At(level), ProjectManager.I.UI, SettingHub.I.UI, new List<PartyRise>());
        var calculator = (FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator;
        int now = worth.ScoreOf(party);
        foreach (var hero in party)
        {
            AddLevel(hero);
            if (ui.IsGradeLevelUpUnlocked && !CharacterGradeUpTools.IsRaisedByStory(hero) && !CharacterGradeUpTools.IsGradeMax(hero))
                AddHero(hero, "Grade", static h => h.Grade++, CharacterGradeUpTools.GetSteps(hero).First(), () => router.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel, hero));
            for (int i = 0; ui.IsSkillLevelUpUnlocked && i < hero.SkillLevels.Count; i++)
            {
                int skill = i;
                if ((isFree ? !CharacterSkillLevelUpTools.IsSkillLevelMost(hero, i) : CharacterSkillLevelUpTools.CanSkillLevelUpBySkillIndex(hero, i)) && CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(hero, out var books))
                    AddHero(hero, "Skill", h => h.SkillLevels[skill]++, [(books, CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillIndex(hero, i))], () => router.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, hero));
            }
            if (!ui.IsEquipmentUnlocked) continue;
            foreach (var item in hero.GetItems(false))
            {
                if (item!.Category == ItemCategory.Artifact) continue;
                AddItemLevel(hero, item);
                if (!ItemGradeUpTools.IsGradeMax(item)) AddItem(item, "ItemGrade", 0, 1, ItemGradeUpTools.GetSteps(item).First(), () => router.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, item), hero);
            }
        }
        foreach (var (_, artifact) in ItemFactory.Instance.Instances)
        {
            if (!ui.IsArtifactUnlocked || artifact.Category != ItemCategory.Artifact || ArtifactLevelTable.Instance.IsLevelMax(artifact.Level)) continue;
            ArtifactLevelTable.Instance.GetPromotionCurrency(artifact.Definition, out var dust);
            AddItem(artifact, "Item", 1, 0, [(dust, ArtifactLevelTable.Instance.GetPromotionCost(artifact.Level))], router.OpenArtifactPopup);
        }
        return [.. rises.OrderByDescending(static r => r.IsCheap ? r.Gain : 0).ThenByDescending(static r => r.Value)];

        void AddLevel(Character hero)
        {
            if (CharacterLevelUpTools.IsLevelMax(hero)) return;
            CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold);
            bool isAtLimit = CharacterLevelUpTools.IsLevelMost(hero);
            var (sum, levels) = SumLevels(hero, isAtLimit, isFree ? int.MaxValue : gold!.Amount);
            if (levels == 0) return;
            if (!isAtLimit) AddHero(hero, levels > 1 ? "Levels" : "Level", h => h.Level += levels, [(gold, sum)], () => router.OpenCharacterDetailPopup(hero, null), levels);
            else if (ui.IsLimitLevelUpUnlocked && !CharacterLimitLevelUpTools.IsLimitLevelMost(hero) && CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils))
                AddHero(hero, levels > 1 ? "Limits" : "Limit", h => h.Level += levels, [(gold, sum), (sigils, CharacterLimitLevelUpTools.GetLimitLevelUpCost(hero))], () => router.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel, hero), levels);
        }

        void AddItemLevel(Character hero, Item item)
        {
            if (ItemLevelUpTools.IsLevelMax(item)) return;
            ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var ore);
            ItemLevelUpTools.GetCategoryLevelUpCurrency(item, out var parts);
            if (!ItemLevelUpTools.IsLevelMost(item))
            {
                int levels = 1;
                var (common, own) = isFree ? (ItemLevelUpTools.GetStaticLevelUpCost(item), ItemLevelUpTools.GetCategoryLevelUpCost(item)) : ItemLevelUpTools.GetLevelUpCostAsMuch(item, StellanManager.AutomationModule.LevelsAtOnce, out levels);
                if (levels > 0) AddItem(item, levels > 1 ? "ItemLevels" : "ItemLevel", levels, 0, [(ore, common), (parts, own)], () => router.OpenItemDetailPopup(hero), hero);
            }
            else if (!ItemLimitLevelUpTools.IsLimitLevelMost(item))
            {
                (Currency?, int)[] prices = [(ore, ItemLevelUpTools.GetStaticLevelUpCost(item)), (parts, ItemLevelUpTools.GetCategoryLevelUpCost(item))];
                AddItem(item, "ItemLimit", 1, 0, [.. prices, .. ItemLimitLevelUpTools.GetSteps(item).First()], () => router.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel, item), hero);
            }
        }

        void AddHero(Character hero, string way, Action<CharacterSnapshot> raise, (Currency? Currency, int Cost)[] prices, Action open, int levels = 1)
        {
            int score = HeroProspects.GetScoreAfter(hero, raise);
            Add(way, hero.Definition.NameKey, hero.Definition.Icon, h => h == hero ? score : h.BattleScore, prices, open, levels);
        }

        // Artifacts have no wearer: they help everybody.
        void AddItem(Item item, string way, int levels, int grades, (Currency? Currency, int Cost)[] prices, Action open, Character? wearer = null) =>
            Add(way, item.Definition.NameKey, item.Definition.Icon, h => calculator.GetBattleScore(h, item, levels, grades), prices, open, levels, wearer);

        void Add(string way, string nameKey, Sprite? picture, Func<Character, int> scoreOf, (Currency? Currency, int Cost)[] prices, Action open, int levels, Character? wearer = null)
        {
            var bill = new RiseBill();
            // One after the other: two of them may take the same currency.
            if (!Array.TrueForAll(prices, p => isFree ? bill.Add(nameKey, p) : bill.TryAdd(nameKey, p)) || worth.ScoreOf(party, scoreOf) - now is not (> 0 and var gain)) return;
            rises.Add(new PartyRise(Localization.Get($"Help.Rise.{way}", Localization.Get(nameKey), levels, Localization.Get(wearer?.Definition.NameKey)), picture, gain, bill, (double)gain / now / bill.Share, open));
        }
    }

    /// <summary>What the hero's next levels cost together, up to ten of them that the purse pays; behind a limit those that the next one opens.</summary>
    private static (int Sum, int Levels) SumLevels(Character hero, bool isAtLimit, int purse)
    {
        var risen = CharacterSnapshot.Dummy;
        risen.Import(hero);
        if (isAtLimit) risen.LimitLevel++;
        int sum = 0;
        while (risen.Level - hero.Level < StellanManager.AutomationModule.LevelsAtOnce && !CharacterLevelUpTools.IsLevelMost(risen) && CharacterLevelUpTools.GetLevelUpCost(risen) is var cost && cost <= purse - sum)
        {
            sum += cost;
            risen.Level++;
        }
        return (sum, risen.Level - hero.Level);
    }
}
