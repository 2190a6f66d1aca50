/*
 * Checks that display contexts report the right values for game data and follow it when it
 * changes. Each test builds data through the factories or the inherited helpers, reads context
 * properties by name as a space-separated list, changes the data, then reads again. Contexts come
 * from DataHub, from a holder component or, for the saved party, from direct construction. The
 * factories and their definitions are shared between tests, so a changed definition must be put
 * back in Dispose.
 */
using Scenes.Game;

namespace Tests.Game.Contexts;

/// <summary>Currencies, items, collectibles and saved parties.</summary>
public sealed class PossessionContextTests : ContextTest
{
    /// <summary>Restores authored values, because all tests share them.</summary>
    protected override void Dispose(bool disposing)
    {
        // xUnit disposes the test object after each test, even one that failed, so the warning
        // limit of 1500 and the grades (1, 2) set below do not reach the next test.
        CurrencyFactory.Instance.Definitions["Gem"].amountLimitWarning = 0;
        var blade = ItemFactory.Instance.Definitions["FirstBlade"];
        (blade.gradeForMainOptions, blade.gradeForSubOptions) = (0, 1);
        base.Dispose(disposing);
    }

    [Fact]
    public void A_purse_is_followed_and_a_price_is_not()
    {
        var gem = Hold("Gem", 0);
        gem.Definition.amountLimitWarning = 1500;
        var shared = DataHub.CurrencyContexts["Gem"]!;
        var rows = new[] { Game.Add(new CurrencyContextHolder()), Game.Add(new CurrencyContextHolder()), Game.Add(new CurrencyContextHolder()) };
        // Two expressions fill three rows, so the third row is switched off. These contexts keep
        // the amount they were given: row 0 still reads 1200 after the purse moves to 2000.
        rows.Set([new CurrencyExpression("Gem", 1200), new CurrencyExpression("Gold", 5)]);
        Assert.Equal([0, "0", true, false], ReadAll(shared, "Amount AbbreviatedAmount IsEmpty IsMaxWarning"));
        // 2000 passes the warning limit of 1500, while the 1200 in row 0 stays under it.
        gem.SetAmount(2000);
        Assert.Equal([2000, false, true, false], ReadAll(shared, "Amount IsEmpty IsMaxWarning IsMaxSoft"));
        Assert.Equal([1200, false, false, "Currency.Gem.Hint.Gather"], ReadAll(rows[0].Context!, "Amount IsEmpty IsMaxWarning GatheringHintKey"));
        Assert.Equal([true, true, false], rows.Select(static r => r.Owner.ActiveSelf));
        rows.Set(null);
        Assert.DoesNotContain(rows, static r => r.Owner.ActiveSelf);
    }

    [Fact]
    public void Items_and_artifacts_come_and_go_with_their_contexts()
    {
        var heard = Hear<ItemContextCollectionPropertyChanged>();
        var (blade, eye) = (Get("FirstBlade"), Get("EmberEye"));
        Assert.Equal((blade, null), (DataHub.ItemContexts[blade]!.Instance, DataHub.ItemContexts[eye]));
        Assert.Equal((eye, null), (DataHub.ArtifactContexts[eye]!.Instance, DataHub.ArtifactContexts[blade]));
        // The blade already has a context, so this second request must raise no further event; the
        // one heard so far came from creating the blade.
        DataHub.ItemContexts.CreateContext(blade);
        Assert.Single(heard);
        ItemFactory.Instance.DisposeInstance(blade);
        Assert.Equal((0, 2), (DataHub.ItemContexts.Count, heard.Count));

        var holder = Game.Add(new ItemContextHolder { item = ItemFactory.Instance.Definitions["FirstBlade"] });
        var former = holder.Context;
        // An artifact is refused by an item holder: the earlier context stays and one error is
        // logged.
        holder.SetContext(eye);
        Assert.Same(former, holder.Context);
        Assert.Contains("EmberEye is not an item", Assert.Single(TakeErrors()).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void An_item_shows_its_upgrades_and_whether_its_owner_can_use_it()
    {
        var item = Get("FirstBlade");
        var (context, reward) = (DataHub.ItemContexts[item]!, Game.Add(new ItemContextHolder()));
        // A reward has only a definition, a grade and a level. Level 4 is counted from zero and
        // shows as 5, while grade 2 shows unchanged beside its plus-one form, 3.
        reward.SetContext(item.Definition, 2, 4);
        (item.Definition.gradeForMainOptions, item.Definition.gradeForSubOptions) = (1, 2);
        Assert.Equal([2, 3, 5, false, false], ReadAll(reward.Context!, "GradeLevel GradeLevelPlusOne Level CanLevelUp IsMainOptionsApplied"));
        // Grade 1 meets the main threshold of 1 but not the sub threshold of 2, which SetGrade(2)
        // then reaches.
        var owner = GameScene.Own("Bram", grade: 1);
        Assert.Equal([true, false, true], [.. ReadAll(context, "IsMainOptionsApplied IsSubOptionsApplied"), Read(reward.Context!, "IsMainOptionsApplied")]);
        owner.SetGrade(2);
        Assert.Equal([true], ReadAll(context, "IsSubOptionsApplied"));

        // The single & runs both calls, so both out variables are assigned; && could skip the
        // second and would not compile.
        Assert.True(ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var common) & ItemLevelUpTools.GetCategoryLevelUpCurrency(item, out var own));
        (common!.Definition.amountLimitHard, own!.Definition.amountLimitHard) = (0, 0);
        common.SetAmount(100_000);
        own.SetAmount(0);
        // Both currencies must cover their cost: 100,000 of one does not make up for 0 of the
        // other.
        Assert.Equal([true, false, false], ReadAll(context, "EnoughLevelUpStaticCost EnoughLevelUpCategoryCost CanLevelUp"));
        var (costs, ownCosts) = (ItemLevelTable.Instance.SheetObjects[0], ItemLevelTable.Instance.CategoryTables[item.Category].SheetObjects[0]);
        Assert.Equal([costs.StaticCost, ownCosts.CategoryCost], ReadAll(context, "LevelUpStaticCost LevelUpCategoryCost"));
        own.SetAmount(100_000);
        Assert.True(context.CanLevelUp);
        Do(context, "LevelUp");
        Assert.Equal([2, true], ReadAll(context, "Level HasAnyLevels"));
        // Both sides are compared as text, so a difference in numeric type does not matter.
        Assert.Equal($"{item.Specs[item.Definition.specBase[0].PropertyId]}", $"{Read(context.GetSpecContext(0), "Value")}");
    }

    [Fact]
    public void A_bonus_keeps_its_place_when_it_is_locked()
    {
        var item = Get("FirstBlade");
        item.SetOptions(["Health10", null]);
        var holder = Game.Add(new ItemOptionContextHolder());
        holder.SetContext(item, 0);
        Assert.Equal(["ItemOption.Health10.Name", 10f, false, false], ReadAll(holder.Context!, "NameKey Value IsEmpty IsFaved"));
        // The toggle must reach the item's own OptionData, not just the context.
        Do(holder.Context!, "ToggleFaved");
        Assert.Equal([true, true], [Read(holder.Context!, "IsFaved"), item.OptionData[0].isFaved]);
        // Index 7 lies past the two options, yet the holder still gives a context, with empty
        // values.
        holder.SetContext(item, 7);
        Assert.Equal(["", 0f, true, false], ReadAll(holder.Context!, "NameKey Value IsEmpty IsFaved"));
    }

    [Fact]
    public void A_saved_party_sums_up_those_who_are_still_there()
    {
        var factory = LoadoutFactory.Instance;
        factory.definitions = [new LoadoutDefinition { Id = "Kept", rosterLimit = 4, isUnlocked = true }];
        // One step of the enumerator is enough to make "Kept" available in Definitions.
        factory.LoadDefinitions_Pass01().MoveNext();
        factory.CreateInstance(factory.Definitions["Kept"].CreateSaveData(), out var loadout);
        var (bram, odile, context, heard) = (GameScene.Own("Bram"), GameScene.Own("Odile"), new LoadoutContext(), Hear<LoadoutContextPropertyChanged>());
        context.Initialize(loadout!);
        Assert.Equal([false, 0], ReadAll(context, "HasCharacters BattleScore"));
        // Slot 2 is left out and "Nobody" matches no owned character, so the score is the sum of
        // Bram and Odile alone.
        loadout!.SetCharacterIds(new Dictionary<int, string> { [0] = "Bram", [1] = "Nobody", [3] = "Odile" });
        Assert.Equal([true, bram.BattleScore + odile.BattleScore], ReadAll(context, "HasCharacters BattleScore"));
        bram.SetLevel(9);
        Assert.Equal(bram.BattleScore + odile.BattleScore, context.BattleScore);
        // Drops the events raised so far, so the check shows that Nyx, who is outside the party,
        // causes none.
        heard.Clear();
        GameScene.Own("Nyx").SetLevel(3);
        Assert.Empty(heard);
        Do(context, "Clear");
        Assert.Equal([false, 0], ReadAll(context, "HasCharacters BattleScore"));
    }

    /// <summary>
    /// Every call creates a new instance, so a test must keep the returned one to refer to the same
    /// item.
    /// </summary>
    private static Item Get(string id)
    {
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions[id].CreateSaveData(0, 0), out var item);
        return item!;
    }
}
