using Scenes.Game;

namespace Tests.Game.Contexts;

public sealed class CharacterContextTests : ContextTest
{
    private const string Levels = "Level LevelNext IsLevelMost LevelUpCost EnoughLevelUpCost CanLevelUp";

    [Theory, InlineData("Wren", "IsHeldByGrade", "IsHeldByStory"), InlineData("Bram", "IsHeldByStory", "IsHeldByGrade")]
    public void Where_the_grade_allows_no_higher_limit_it_is_the_grade_that_has_to_rise(string id, string held, string other)
    {
        var hero = GameScene.Own(id);
        var context = DataHub.CharacterContexts[hero]!;
        hero.SetLimitLevel(CharacterLimitLevelUpTools.LimitLevelMost(hero));
        Assert.Equal([false, false], ReadAll(context, $"{held} {other}"));
        hero.SetLevel(CharacterLevelUpTools.LevelMost(hero));
        Assert.Equal([true, false], ReadAll(context, $"{held} {other}"));
        hero.SetGrade(hero.Grade + 1);
        Assert.Equal([false, false], ReadAll(context, $"{held} {other}"));
    }

    [Fact]
    public void A_level_is_bought_until_the_gold_or_the_limit_ends()
    {
        Fill(CharacterLevelTable.Instance.SheetObjects, static (row, cost) => row.PromotionCost = cost, 20, 30, 40);
        var (bram, gold) = (GameScene.Own("Bram"), LevelUpCurrency());
        var context = DataHub.CharacterContexts[bram]!;
        Assert.Equal([1, 2, false, 20, false, false], ReadAll(context, Levels));
        gold.SetAmount(49);
        Assert.Equal([1, 2, false, 20, true, true], ReadAll(context, Levels));
        Do(context, "LevelUp");
        Assert.Equal([2, 3, false, 30, false, false], ReadAll(context, Levels));
        Do(context, "LevelUp");
        Assert.Equal((1, 29), (bram.Level, gold.Amount));

        gold.SetAmount(1_000_000);
        bram.SetLevel(CharacterLevelUpTools.LevelMost(bram));
        Assert.Equal([true, false], ReadAll(context, "IsLevelMost CanLevelUp"));
        Assert.Equal(Read(context, "Level"), Read(context, "LevelNext"));
        bram.SetLimitLevel(1);
        Assert.Equal([false, true, bram.Level + 2, 2], ReadAll(context, "IsLevelMost CanLevelUp LevelNext LimitLevel"));

        bram.SetLevel(CharacterLevelUpTools.LevelMost(bram));
        gold.SetAmount(0);
        Assert.Equal([true, false], ReadAll(context, "IsLevelMost EnoughLevelUpCost"));
        bram.SetLimitLevel(2);
        Assert.Equal([false, false, false], ReadAll(context, "IsLevelMost EnoughLevelUpCost CanLevelUp"));

        Hold("Gem", CharacterLevelTable.Instance.refundCost);
        bram.SetLevel(0);
        Assert.Equal([20, CharacterLevelTable.Instance.refundCost, true], ReadAll(context, "LevelUpCost LevelRefundCost EnoughLevelRefundCost"));
        gold.SetAmount(0);
        gold.SetAmount(20);
        Assert.Equal(true, Read(context, "CanLevelUp"));
    }

    /// <summary>Battles pay all the time, so badges are only updated if the new amount makes an upgrade possible.</summary>
    [Fact]
    public void Badges_hear_only_of_upgrades_that_money_made_possible()
    {
        var nyx = GameScene.Own("Nyx");
        var context = DataHub.CharacterContexts[nyx]!;
        Assert.True(CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(nyx, out var price));
        nyx.SetGrade(3);
        price.SetAmount(0);
        Assert.False(context.CanLimitLevelUp);
        var heard = Hear<CharacterPropertyChanged>();
        Hold("Gold", 5);
        price.SetAmount(CharacterLimitLevelUpTools.GetLimitLevelUpCost(nyx) - 1);
        Assert.Empty(heard);
        price.AddAmount(1);
        Assert.Equal([new(CharacterUpgradeType.LimitLevel)], heard);
        price.AddAmount(10);
        Assert.True(context.CanLimitLevelUp);
        Assert.Single(heard);
        price.SetAmount(0);
        Assert.False(context.CanLimitLevelUp);
    }

    [Fact]
    public void It_shows_where_someone_fights_and_for_how_long()
    {
        var bram = GameScene.Own("Bram");
        var context = DataHub.CharacterContexts[bram]!;
        Assert.Equal([false, "", "", ""], ReadAll(context, "HasSlot SlotId SlotName SlotDescription"));
        Slot("Lane0").SetCharacter(0, bram);
        Assert.Equal([true, "Lane0", "GameSlot.Lane0.Name", false], ReadAll(context, "HasSlot SlotId SlotName HasArenaSlot"));
        Slot("Lane0").SetCharacter(0, null);
        Assert.Equal([false, ""], ReadAll(context, "HasSlot SlotId"));
        Do(context, "ToggleIsFaved");
        Assert.Equal(true, Read(context, "IsFaved"));
    }

    [Fact]
    public void Skills_and_stats_follow_levels_and_grades()
    {
        var bram = GameScene.Own("Bram", grade: 1);
        var context = DataHub.CharacterContexts[bram]!;
        var skill = context.GetSkillContext(0);
        Assert.Equal(2, context.SkillCount);
        Assert.True(CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(bram, out var price));
        price.SetAmount(100_000);
        bram.SetSkillLevel(0, CharacterSkillLevelTable.Instance.GetLevelMost(bram));
        Assert.Equal([true, false], ReadAll(skill, "IsLevelMost CanLevelUp"));
        Assert.Equal(ReadAll(skill, "Level DescriptionKey"), ReadAll(skill, "LevelNext NextDescriptionKey"));
        // The price is also kept up to date while the grade allows no level.
        price.SetAmount(0);
        Assert.Equal(false, Read(skill, "EnoughLevelUpCost"));
        price.SetAmount(100_000);
        bram.SetGrade(4);
        Assert.Equal([false, true], ReadAll(skill, "IsLevelMost CanLevelUp"));
        int level = (int)Read(skill, "Level")!;
        Do(skill, "LevelUp");
        Assert.Equal(level + 1, Read(skill, "Level"));

        var health = context.GetSpecContext("Health")!;
        object? before = Read(health, "Value");
        Assert.Equal($"{bram.Specs["Health"]}", $"{before}");
        Assert.NotEqual(before, Read(health, "ValueOnGradeDown"));
        bram.SetLevel(5);
        Assert.NotEqual(before, Read(health, "Value"));
    }

    [Fact]
    public void Someone_who_has_not_joined_is_shown_as_told_and_costs_nothing_afterwards()
    {
        int listeners = Corvane.EngineTools.GameEventSystem.EventSystem.Instance.SubscriptionCount;
        var holder = new CharacterContextHolder { character = CharacterFactory.Instance.Definitions["Vesper"] };
        Game.Add(holder);
        Assert.Equal([false, 1, 0], ReadAll(holder.Context!, "HasInstance Level GradeLevel"));
        holder.SetContext(holder.character, 2, 4);
        var context = holder.Context!;
        Assert.Equal([5, 2, 3, false, "Vesper", null], ReadAll(context, "Level GradeLevel GradeLevelPlusOne CanLevelUp Id LevelUpCurrencyIcon"));
        Assert.Equal((1, null), (Read(context.GetSkillContext(0), "Level"), Read(context.GetSpecContext(0), "Value")));
        Assert.Equal(listeners, Corvane.EngineTools.GameEventSystem.EventSystem.Instance.SubscriptionCount);

        // As soon as she has joined, the holder shows the hero's shared context, and doesn't destroy it with itself.
        var vesper = GameScene.Own("Vesper");
        holder.SetContext(vesper);
        Assert.Equal((0, false), (context.SkillCount, holder.isSpecificContext));
        Assert.Same(DataHub.CharacterContexts[vesper], holder.Context);
        holder.Owner.Destroy();
        Game.Step();
        Assert.Same(vesper, DataHub.CharacterContexts[vesper]!.Instance);
    }

    [Fact]
    public void A_refund_is_worked_out_when_levels_go_and_says_when_there_are_none()
    {
        var bram = GameScene.Own("Bram", level: 3);
        var context = DataHub.CharacterContexts[bram]!;
        var gold = LevelUpCurrency();
        Assert.Equal(0, Read(context, "LevelRefundAmount"));
        Assert.True(CharacterLevelUpTools.GetLevelRefundCurrency(bram, out var fee));
        fee.SetAmount(1000);
        int before = gold.Amount, back = CharacterLevelUpTools.GetLevelRefundAmount(bram);
        Do(context, "Refund");
        Assert.Equal((0, true), (bram.Level, gold.Amount > before && back > 0));
        Assert.Equal([1, false, 0], ReadAll(context, "Level HasAnyLevels LevelRefundAmount"));
    }

    /// <summary>The table of prices ends one step before the levels do.</summary>
    [Fact]
    public void Whoever_has_reached_everything_can_still_be_looked_at()
    {
        var bram = GameScene.Own("Bram", grade: CharacterGradeTable.Instance.GetGradeMax());
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["FirstBlade"].CreateSaveData(0, ItemGradeTable.Instance.GetGradeMax()), out var blade);
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(1_000_000, allowOverflow: true);
        bram.SetLimitLevel(CharacterLimitLevelUpTools.LimitLevelMax(bram));
        bram.SetLevel(CharacterLevelUpTools.LevelMax(bram));
        bram.SetElementLevel(CharacterElementLevelUpTools.ElementLevelMax(bram));
        bram.SetElementLevelTryCount(CharacterElementLevelUpTools.ElementLevelUpTryCountMax(bram));
        for (int i = 0; i < bram.Skills.Count; i++) bram.SetSkillLevel(i, CharacterSkillLevelTable.Instance.GetLevelMax());
        blade!.SetLimitLevel(ItemLimitLevelUpTools.LimitLevelMax(blade));
        blade.SetLevel(ItemLevelUpTools.LevelMax(blade));

        var (hero, item) = (DataHub.CharacterContexts[bram]!, DataHub.ItemContexts[blade]!);
        Assert.Equal([true, true, true, true, true], ReadAll(hero, "IsLevelMax IsGradeLevelMax IsSkillLevelMax IsLimitLevelMax IsElementLevelMax"));
        Assert.Equal([false, false, false, false, false], ReadAll(hero, "CanLevelUp CanGradeLevelUp CanSkillLevelUp CanLimitLevelUp CanElementLevelUp"));
        Assert.Equal([true, true, true, false, false, false], ReadAll(item, "IsLevelMax IsGradeLevelMax IsLimitLevelMax CanLevelUp CanGradeLevelUp CanLimitLevelUp"));
        Assert.Equal(Read(hero, "Level"), Read(hero, "LevelNext"));
        Assert.Equal(ReadAll(hero.GetSkillContext(0), "Level DescriptionKey"), ReadAll(hero.GetSkillContext(0), "LevelNext NextDescriptionKey"));
    }

    private static Currency LevelUpCurrency()
    {
        Assert.True(CharacterLevelUpTools.GetLevelUpCurrency(null, out var currency));
        currency.SetAmount(0);
        return currency;
    }
}
