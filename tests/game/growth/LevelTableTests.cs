/*
 * Checks what levels, grades, element levels and item options cost, what a refund returns, and
 * which message a refusal gives. Each test overwrites the first rows of a shared table with small
 * numbers through Fill or direct assignment, sets the purses with Hold, and then calls the tool or
 * table under test. The expected amounts follow from those numbers alone. A refused purchase must
 * leave level and purses as they were, so many checks compare them together.
 */
using Scenes.Game;

namespace Tests.Game.Growth;

public sealed class LevelTableTests : PlaygroundTest
{
    private readonly Character _bram;

    public LevelTableTests() => _bram = GameScene.Own("Bram");

    [Fact]
    public void Levels_of_characters_are_bought_as_far_as_the_money_goes()
    {
        var gold = Hold("Gold", 0);
        // Row by row these are the prices of the next level: 30 from level 0, 40 from level 1, 50
        // from level 2.
        Fill(CharacterLevelTable.Instance.SheetObjects, static (r, v) => r.PromotionCost = v, 30, 40, 50);
        Fill(CharacterLimitLevelTable.Instance.SheetObjects, static (r, v) => r.CharacterLevelLimit = v, 3, 4);
        // 100 gold buys 30 + 40 and leaves 30, too little for 50. With 1000 gold the limit of 3
        // stops it after 120, leaving 880.
        foreach (var (held, max, bought, left) in new[] { (100, 10, 2, 30), (100, 1, 1, 70), (29, 10, 0, 29), (100, 0, 0, 100), (1000, 10, 3, 880) })
        {
            gold.SetAmount(held);
            _bram.SetLevel(0);
            // Succeeds even if nothing was bought, as with 29 gold or a maximum of 0. Callers must
            // read the amount to learn whether anything changed.
            Assert.True(CharacterLevelUpTools.TryLevelUpAsMuch(_bram, max, out int amount));
            Assert.Equal((bought, bought, left), (amount, _bram.Level, gold.Amount));
        }
        // The last case left Bram at level 3, the limit of his grade, so this is refused for the
        // level and not for the money.
        Assert.False(CharacterLevelUpTools.TryLevelUp(_bram, out string message));
        Assert.Equal("System.Character.LevelMost", message);
        int last = CharacterLimitLevelTable.Instance.SheetObjects[^1].CharacterLevelLimit;
        // A number below the first row or beyond the last takes the nearest row, so -1 gives 3 and
        // 99 gives the limit of the last one.
        Assert.Equal((3, 4, last), (CharacterLevelUpTools.LevelMost(_bram, -1), CharacterLevelUpTools.LevelMost(_bram, 1), CharacterLevelUpTools.LevelMost(_bram, 99)));
    }

    [Fact]
    public void Taking_levels_back_returns_what_they_cost()
    {
        // A refund costs 50 gems, so 49 is one too few.
        var (gold, gem) = (Hold("Gold", 0), Hold("Gem", 49));
        Fill(CharacterLevelTable.Instance.SheetObjects, static (r, v) => r.PromotionCost = v, 10, 20, 30);
        Assert.False(CharacterLevelUpTools.TryLevelRefund(_bram, out string message));
        Assert.Equal("System.Character.HasNoLevel", message);

        _bram.SetLevel(3);
        Assert.False(CharacterLevelUpTools.TryLevelRefund(_bram, out message));
        // Without the fee nothing moves: the levels stay and no gold is returned.
        Assert.Equal(("Currency.Gem.NotEnough", 3, 0, 49), (message, _bram.Level, gold.Amount, gem.Amount));

        gem.SetAmount(60);
        Assert.True(CharacterLevelUpTools.TryLevelRefund(_bram, out message));
        // The three levels return 10 + 20 + 30 = 60 gold, and the fee leaves 60 - 50 = 10 gems.
        Assert.Equal(("", 0, 60, 10), (message, _bram.Level, gold.Amount, gem.Amount));
    }

    [Fact]
    public void Sums_beyond_a_currency_never_wrap()
    {
        var gold = Hold("Gold", Currency.AmountMax);
        // Two of these prices together already exceed the range of int. A wrapped sum would be
        // negative and look affordable.
        Fill(CharacterLevelTable.Instance.SheetObjects, static (r, v) => r.PromotionCost = v, 1_500_000_000, 1_500_000_000, 1_500_000_000);
        CharacterLevelUpTools.TryLevelUpAsMuch(_bram, 10, out int amount);
        // Only one level fits into the full purse, and 500,000,000 is left.
        Assert.Equal((1, 500_000_000), (amount, gold.Amount));
        _bram.SetLevel(3);
        // Three levels cost 4,500,000,000, which the refund cuts to the most a currency can hold.
        Assert.Equal(Currency.AmountMax, CharacterLevelUpTools.GetLevelRefundAmount(_bram));
    }

    [Fact]
    public void An_item_takes_both_of_its_costs_or_none()
    {
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["FirstBlade"].CreateSaveData(0, 0), out var created);
        var (blade, ore, parts, gem) = (created!, Hold("Ore", 0), Hold("WeaponParts", 0), Hold("Gem", 500));
        // Each level costs 10 ore, the same for all items, and 3 parts for the category of
        // weapons. Six rows are enough for the levels reached below.
        Fill(ItemLevelTable.Instance.SheetObjects, static (r, v) => r.StaticCost = v, 10, 10, 10, 10, 10, 10);
        Fill(ItemLevelTable.Instance.CategoryTables[ItemCategory.Weapon].SheetObjects, static (r, v) => r.CategoryCost = v, 3, 3, 3, 3, 3, 3);

        (int, int) Held() => (ore.Amount, parts.Amount);
        // Replaces both amounts rather than adding to them, so that each case starts from known
        // purses.
        void Give(int oreAmount, int partsAmount)
        {
            ore.SetAmount(oreAmount);
            parts.SetAmount(partsAmount);
        }

        Give(100, 2);
        Assert.False(ItemLevelUpTools.TryLevelUp(blade, out string message));
        // The ore would be enough, but 2 parts are one too few, so the ore must not be taken
        // either.
        Assert.Equal(("Currency.WeaponParts.NotEnough", 0, (100, 2)), (message, blade.Level, Held()));
        // The scarcer currency decides. 35 ore pays for three levels and leaves 5, with 100 - 9 =
        // 91 parts. 7 parts pay for two and leave 1, with 100 - 20 = 80 ore.
        foreach (var (oreAmount, partsAmount, bought, left) in new[] { (35, 100, 3, (5, 91)), (100, 7, 2, (80, 1)) })
        {
            Give(oreAmount, partsAmount);
            blade.SetLevel(2);
            Assert.True(ItemLevelUpTools.TryLevelUpAsMuch(blade, 10, out int amount));
            Assert.Equal((bought, 2 + bought, left), (amount, blade.Level, Held()));
        }

        Give(0, 0);
        blade.SetLevel(2);
        Assert.True(ItemLevelUpTools.TryLevelRefund(blade, out _));
        // Two levels return 2 * 10 ore and 2 * 3 parts for a fee of 50 gems.
        Assert.Equal((0, (20, 6), 450), (blade.Level, Held(), gem.Amount));

        blade.SetLevel(ItemLevelUpTools.LevelMost(blade));
        // At the highest level the call fails, unlike a character's purchase that merely lacks
        // money.
        Assert.False(ItemLevelUpTools.TryLevelUpAsMuch(blade, 10, out int none));
        Assert.Equal(0, none);
    }

    [Fact]
    public void An_artifact_rises_as_far_as_its_own_currency_goes()
    {
        var definition = ItemFactory.Instance.Definitions.Values.First(static d => d.category == ItemCategory.Artifact);
        ItemFactory.Instance.CreateInstance(definition.CreateSaveData(0, 0), out var artifact);
        var currency = Hold(definition.CurrencyEquivalent!.Id, 0);
        var table = ArtifactLevelTable.Instance;
        Fill(table.SheetObjects, static (r, v) => r.Cost = v, 5, 10, 20, 40);
        // From level 0, 30 pays for 5 + 10 and leaves 15, less than the next 20. From level 3 the
        // price is 40, so 39 buys nothing and 40 buys exactly one level.
        foreach (var (level, held, isBought, reached, left) in new[] { (0, 30, true, 2, 15), (3, 39, false, 3, 39), (3, 40, true, 4, 0) })
        {
            currency.SetAmount(held);
            artifact!.SetLevel(level);
            // Here a purchase of no level counts as a failure and brings the message of the
            // missing currency.
            Assert.Equal(isBought, table.TryPromoteAsMuch(artifact, out string message));
            Assert.Equal((reached, left, isBought ? "" : definition.CurrencyEquivalent.NotEnoughMessageKey), (artifact.Level, currency.Amount, message));
        }
    }

    [Fact]
    public void A_grade_costs_the_same_for_all_and_something_by_the_group_of_the_tier()
    {
        var (essence, soul) = (Hold("Essence", 500), Hold("BramSoul", 19));
        var rows = CharacterGradeTable.Instance.SheetObjects;
        (rows[0].TierGroupName, rows[0].ContextualCost, rows[0].StaticCost, rows[0].SalvageAmount) = ("Other", 10, 100, 5);
        (rows[1].TierGroupName, rows[1].ContextualCost, rows[1].StaticCost, rows[1].SalvageAmount) = (_bram.Tier!.groupId, 20, 200, 7);
        // The worth comes from the row of Bram's tier group, 7, and not from the first row, 5.
        Assert.Equal(7, CharacterGradeUpTools.GetSalvageAmount(_bram));
        Assert.False(CharacterGradeUpTools.TryUpgrade(_bram, out string message));
        // One soul is missing, so the essence stays untouched too.
        Assert.Equal(("Currency.BramSoul.NotEnough", 500, 19), (message, essence.Amount, soul.Amount));
        soul.SetAmount(20);
        Assert.True(CharacterGradeUpTools.TryUpgrade(_bram, out _));
        // The two costs come from different rows: 100 essence from the first row, shared by all
        // groups, and 20 souls from the row of Bram's group. The 200 in his own row isn't charged.
        Assert.Equal((1, 400, 0), (_bram.Grade, essence.Amount, soul.Amount));

        _bram.SetGrade(CharacterGradeTable.Instance.GetGradeMax());
        Assert.False(CharacterGradeUpTools.TryUpgrade(_bram, out message));
        Assert.Equal("System.Character.GradeMax", message);
    }

    [Fact]
    public void An_items_grade_takes_the_items_own_currency_and_its_owners()
    {
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["FirstBlade"].CreateSaveData(0, 0), out var created);
        var blade = created!;
        // The row is found by the grade and by the tier group of Bram, who owns the blade.
        var row = ItemGradeTable.Instance.SheetObjects.First(r => r.Grade == 0 && r.TierGroupName == _bram.Tier!.groupId);
        (row.ContextualCost_00, row.ContextualCost_01) = (3, 7);
        Currency[] purse = [Hold(ItemGradeTable.Instance.promotionCurrency.Id, 100_000), Hold(blade.Definition.CurrencyEquivalent!.Id, 10), Hold("BramSoul", 10)];
        Assert.True(ItemGradeTable.Instance.TryPromote(blade, out _));
        // The blade's own currency pays 3 of 10, and Bram's souls pay 7 of 10. The static cost is
        // read from the row because this test doesn't set it.
        Assert.Equal([100_000 - row.StaticCost, 7, 3], purse.Select(static c => c.Amount));
    }

    [Fact]
    public void An_attempt_at_the_element_counts_whatever_it_brings()
    {
        var table = CharacterElementLevelTable.Instance;
        var shards = Hold("FireShard", 100);
        // The entries are the prices of the first and second attempt. The first is certain to
        // bring 9 levels, and the second names no chances.
        table.costs = [new() { PromotionCost = 5, Chances = [new() { LevelUpAmount = 9, Chance = 1 }] }, new() { PromotionCost = 7 }];
        Assert.True(CharacterElementLevelUpTools.TryElementLevelUp(_bram, out _));
        // Of the 9 levels only 5 arrive, and no further attempt is allowed until the grade rises.
        // The attempt is counted and paid in full all the same.
        Assert.Equal((5, 1, 95), (_bram.ElementLevel, _bram.ElementLevelUpTryCount, shards.Amount));
        Assert.False(CharacterElementLevelUpTools.TryElementLevelUp(_bram, out string message));
        Assert.Equal("System.Character.GradeByStory", message);

        _bram.SetGrade(1);
        Assert.True(CharacterElementLevelUpTools.TryElementLevelUp(_bram, out _));
        // An attempt without chances brings one level, from 5 to 6. Once both entries are used,
        // the cost shown stays at the last one, 7.
        Assert.Equal((6, 88, 7), (_bram.ElementLevel, shards.Amount, CharacterElementLevelUpTools.GetElementLevelUpCost(_bram)));
        Assert.False(CharacterElementLevelUpTools.TryElementLevelUp(_bram, out message));
        Assert.Equal("System.Character.ElementLevelUpTryCountMax", message);
        // A higher grade wouldn't help any more.
        _bram.SetElementLevel(table.GetLevelMax());
        Assert.False(CharacterElementLevelUpTools.TryElementLevelUp(_bram, out message));
        Assert.Equal("System.Character.ElementLevelMax", message);

        table.hasResetCost = false;
        Assert.True(table.TryReset(_bram, out _));
        // The reset also clears the number of attempts. Otherwise the two already made would still
        // block new ones.
        Assert.Equal((0, 0), (_bram.ElementLevel, _bram.ElementLevelUpTryCount));
    }

    [Fact]
    public void Options_of_locked_places_stay_and_make_the_draw_dearer()
    {
        var table = ItemOptionTable.Instance;
        // Out of order on purpose: the entry with the highest grade already reached must count,
        // wherever it stands in the list.
        table.conditions = [new() { grade = 1, count = 1 }, new() { grade = 4, count = 3 }, new() { grade = 2, count = 2 }];
        // The position in the list is the number of locked options: 100 with none locked, 300 with
        // one.
        table.costs = [new() { Cost = 100 }, new() { Cost = 300 }];
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["FirstBlade"].CreateSaveData(0, 0), out var created);
        var (blade, runes) = (created!, Hold("Rune", 1000));
        Assert.False(ItemOptionChangeTools.TryOptionChange(blade, out string message));
        Assert.Equal(("System.Item.OptionsClosed", 0, 3), (message, ItemOptionChangeTools.GetOptionChangeCost(blade), table.MaxOptionCount));

        blade.SetGrade(3);
        Assert.True(ItemOptionChangeTools.TryOptionChange(blade, out _));
        // Grade 3 has passed the conditions for 1 and 2 but not for 4, so two options are open.
        Assert.Equal((900, 2, 2), (runes.Amount, blade.Options.Count, ItemOptionChangeTools.ChangeableOptionCount(blade)));
        string? kept = blade.OptionData[0].id;
        blade.SetOptionFav(0, true);
        // Three draws at 300 use up the remaining 900 runes, and the option in the locked place
        // must outlast them all.
        for (int i = 0; i < 3; i++) Assert.True(ItemOptionChangeTools.TryOptionChange(blade, out _));
        Assert.Equal((0, kept), (runes.Amount, blade.OptionData[0].id));
        blade.SetOptionFav(1, true);
        Assert.False(ItemOptionChangeTools.TryOptionChange(blade, out message));
        Assert.Equal("System.Item.OptionsLocked", message);

        // There is no price for three options, two of which are locked.
        blade.SetGrade(5);
        // The highest possible price makes the draw unaffordable, so the refusal comes as a lack
        // of runes.
        Assert.Equal(int.MaxValue, ItemOptionChangeTools.GetOptionChangeCost(blade));
        Assert.False(ItemOptionChangeTools.TryOptionChange(blade, out message));
        Assert.Equal("Currency.Rune.NotEnough", message);
    }
}
