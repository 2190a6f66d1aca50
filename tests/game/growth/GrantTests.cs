/*
 * Grants wrappers through WrapperExtensions.Grant and checks what the player then owns, which
 * duplicates turn into currency, and how often a save and the two callbacks come. A typical test
 * prepares characters or currencies, grants, taps the result screens away with SeeAll, and
 * compares the amounts. The callbacks count into _given and _finished, and SeeAll reads the latter
 * to know when to stop. xUnit makes a new instance for each test, so these counts start at zero
 * every time. Two more tests cover the order of shown results and the fusion of characters.
 */
using Scenes.Game;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Game.Growth;

public sealed class GrantTests : PlaygroundTest
{
    /// <summary>
    /// Collects the requests heard since the constructor ran. Their count tells how often a grant
    /// has asked for a save.
    /// </summary>
    private readonly List<UILoadActivateRequest> _saves;
    private int _given, _finished;

    public GrantTests()
    {
        Game.Root.Add(new BackEndTransactionManager());
        _saves = Hear<UILoadActivateRequest>();
    }

    [Fact]
    public void A_second_character_becomes_its_currency_and_all_is_saved_once()
    {
        string[] heroes = [.. CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Take(10).Select(static d => d.Id)];
        // One of the ten heroes is owned beforehand, so exactly one of the wrappers below must
        // turn out to be a duplicate.
        var owned = GameScene.Own(heroes[3], 5);
        var soul = Hold(owned.Definition.CurrencyEquivalent!.Id, 1);
        // The worth is asked for grade 2 because the wrappers carry that grade, whatever grade the
        // owned hero has.
        int worth = CharacterGradeUpTools.GetSalvageAmount(owned, 2);
        var summons = heroes.Select(static id => new CharacterSummonWrapper(id, 2)).ToList();
        Grant([.. summons]);
        SeeAll();

        // Ten wrappers in one list still lead to one save and one call of each callback.
        Assert.Equal((1, 1, 1), (_saves.Count, _given, _finished));
        Assert.Equal(owned.Definition, Assert.Single(summons, static s => s.isDuplicate).definition);
        // The purse held 1 before, so it ends at 1 + worth. The owned hero keeps level 5, so a
        // duplicate doesn't replace or reset the instance.
        Assert.Equal((1 + worth, worth, 5), (soul.Amount, summons[3].currencyEquivalentAmount, owned.Level));
        Assert.All(heroes, static id => Assert.Contains(id, CharacterFactory.Instance.Instances));
    }

    /// <summary>Bram's grades come with the story, so his echoes are only needed for his items.</summary>
    [Fact]
    public void Echoes_that_nobody_needs_any_more_become_essence()
    {
        var bram = GameScene.Own("Bram", 5);
        var (soul, essence) = (Hold("BramSoul", 600), Hold("Essence", 0));
        Grant([new CharacterSummonWrapper("Bram", 0)]);
        SeeAll();
        // One echo at grade 0 is worth 10 souls: 600 + 10 = 610. They stay souls as long as his
        // items can still use them.
        Assert.Equal((610, 0), (soul.Amount, essence.Amount));

        // With both items owned and at their highest grade, nothing is left to spend BramSoul on.
        foreach (string id in new[] { "FirstBlade", "LeatherApron" })
        {
            Grant([new ItemCraftWrapper(id, 0)]);
            SeeAll();
            ItemFactory.Instance.Instances[id].SetGrade(ItemGradeTable.Instance.GetGradeMax());
        }
        var again = new CharacterSummonWrapper("Bram", 0);
        Grant([again]);
        SeeAll();
        // The new echo's 10 souls join the 610 already held, and all 620 become essence one for
        // one. The wrapper reports the whole 620 and the essence, not just its own 10 souls, so
        // that the screen can show what really arrived.
        Assert.Equal((0, 620, 620, essence), (soul.Amount, essence.Amount, again.currencyEquivalentAmount, again.currencyEquivalent));
        // Grade 0 shows that the exchange doesn't wait for Bram's own grade to reach its highest
        // value.
        Assert.Equal(0, bram.Grade);
    }

    [Fact]
    public void A_second_item_is_worth_its_own_grade()
    {
        Grant([new ItemCraftWrapper("FirstBlade", 0)]);
        var blade = ItemFactory.Instance.Instances["FirstBlade"];
        // Makes sure that the two grades differ in worth. Otherwise the last check would also pass
        // if the owned blade's grade 0 were used instead of the granted grade 3.
        Assert.True(ItemGradeUpTools.GetSalvageAmount(blade, 3) > ItemGradeUpTools.GetSalvageAmount(blade, 0));
        var parts = Hold(blade.Definition.CurrencyEquivalent!.Id, 0);
        Grant([new ItemCraftWrapper("FirstBlade", 3)]);
        // Nothing steps the game between the grant and this check, so the amount must be there as
        // soon as Grant returns.
        Assert.Equal(ItemGradeUpTools.GetSalvageAmount(blade, 3), parts.Amount);
    }

    /// <summary>Letters, coupons and products describe an artifact like any other item.</summary>
    [Fact]
    public void An_artifact_that_comes_as_a_gift_is_dust_the_second_time_and_loses_nothing_else()
    {
        var gem = Hold("Gem", 0);
        var dust = Hold(ItemFactory.Instance.Definitions["SunDial"].CurrencyEquivalent!.Id, 0);
        for (int i = 0; i < 2; i++)
        {
            Grant([new ItemCraftWrapper("SunDial", 2), new CurrencyWrapper(gem, 5)]);
            SeeAll();
        }
        // The overload for a single wrapper accepts null for both callbacks.
        WrapperExtensions.Grant(new ItemCraftWrapper("SunDial", 0), null, null);
        // Two rounds bring 2 * 5 gems. Each of the three grants brings one dust, the first
        // included. The grade stays 0 although two wrappers asked for 2.
        Assert.Equal((10, 3, 0), (gem.Amount, dust.Amount, ItemFactory.Instance.Instances["SunDial"].Grade));
    }

    [Fact]
    public void An_artifact_always_brings_one_of_its_own()
    {
        var artifact = ItemFactory.Instance.Definitions.Values.First(static d => d.category == ItemCategory.Artifact);
        var currency = Hold(artifact.CurrencyEquivalent!.Id, 0);
        var (first, second) = (new ArtifactCollectWrapper(artifact), new ArtifactCollectWrapper(artifact));
        Grant([first, second]);
        SeeAll();
        // The first artifact is no duplicate but still brings one piece of its currency, so two
        // wrappers make 2.
        Assert.Equal((false, true, 2, 1), (first.isDuplicate, second.isDuplicate, currency.Amount, _saves.Count));
    }

    [Fact]
    public void Currencies_alone_are_given_at_once_and_saved_later()
    {
        var (gold, gem) = (Hold("Gold", 10), Hold("Gem", 10));
        // Covers an empty entry, a zero amount, a negative amount that takes away, and one that
        // would overflow when added to the 10 already held.
        List<AbstractWrapper?> list = [null, new CurrencyWrapper(gold, 0), new CurrencyWrapper(gem, -4), new CurrencyWrapper(gold, int.MaxValue)];
        WrapperExtensions.Grant(list, () => _given++, () => _finished++);
        SeeAll();
        // Gold stops at AmountMax and gems fall to 10 - 4 = 6. The caller's own list is changed:
        // four entries become two.
        Assert.Equal((Currency.AmountMax, 6, 2), (gold.Amount, gem.Amount, list.Count));
        Assert.Equal((0, 1, 1), (_saves.Count, _given, _finished));
    }

    [Fact]
    public void What_can_not_be_given_calls_nobody_back()
    {
        var hides = Hear<UILoadDeactivateRequest>();
        // The cast picks the constructor that takes a definition, since a bare null wouldn't say
        // which one is meant.
        Grant([null, new CurrencyWrapper(Hold("Gold", 10), 0), new CharacterSummonWrapper((CharacterDefinition?)null, 0)]);
        WrapperExtensions.Grant((AbstractWrapper?)null, () => _given++, () => _finished++);
        WrapperExtensions.Grant(new CharacterDisplayWrapper(GameScene.Own("Bram")), () => _given++, () => _finished++);
        // Neither callback runs, but each of the three calls still sends one deactivate request,
        // so a loading screen can't stay open.
        Assert.Equal((0, 0, 3), (_given, _finished, hides.Count));
    }

    [Fact]
    public void Results_are_sorted_for_showing()
    {
        var bram = GameScene.Own("Bram");
        var best = CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).MaxBy(static d => d.tier!.level)!;
        List<AbstractWrapper> list =
        [
            new CurrencyWrapper("Gold", 1), new CurrencyWrapper("Gem", 1), new ItemCraftWrapper("FirstBlade", 0),
            new CharacterUpgradeWrapper(bram), new CharacterUpgradeWrapper(GameScene.Own(best.Id)), new CharacterSummonWrapper("Bram", 0),
        ];
        WrapperExtensions.SortWrappers(list);
        Assert.Equal(
            ["CharacterSummonWrapper", "CharacterUpgradeWrapper", "CharacterUpgradeWrapper", "ItemCraftWrapper", "CurrencyWrapper", "CurrencyWrapper"],
            list.Select(static w => w.GetType().Name));
        // Both upgrades have the same type, so the higher tier decides, and this one moves ahead
        // of Bram's although it was listed after it.
        Assert.Equal(best, ((CharacterUpgradeWrapper)list[1]).Definition);
    }

    [Fact]
    public void Fusion_takes_nobody_unless_it_gives_someone()
    {
        var factory = CharacterFactory.Instance;
        var (x, y) = (GameScene.Own("Bram", 4, 1), GameScene.Own("Odile"));
        // One character can't serve as both halves of a fusion.
        Assert.False(CharacterPickUpTools.TryFusion(x, x, out _));
        Assert.Contains("candidates not found", Assert.Single(TakeErrors()).Message);
        Assert.True(CharacterPickUpTools.TryFusion(x, y, out var made));
        // The new character has grade 1 like x, but starts at level 0 instead of taking over x's
        // level 4.
        Assert.Equal((1, 0), (made!.Grade, made.Level));
        Assert.Contains(made.Definition, CharacterPickUpTools.PickUpCandidates);
        // Both halves are gone and only the new character is left.
        Assert.Single(factory.Instances);

        // Once every playable character is owned, no candidate remains. The fusion must then fail
        // before it takes the two halves, which the unchanged count proves.
        foreach (var definition in factory.Definitions.Values.Where(static d => d.isPlayer)) GameScene.Own(definition.Id);
        int count = factory.Instances.Count;
        var best = factory.Instances.Values.Where(static c => c.Tier!.level > 2).Take(2).ToArray();
        Assert.False(CharacterPickUpTools.TryFusion(best[0], best[1], out _));
        Assert.Equal(count, factory.Instances.Count);
        Assert.Contains("candidates empty", Assert.Single(TakeErrors()).Message);
    }

    private void Grant(List<AbstractWrapper?> wrappers) => WrapperExtensions.Grant(wrappers, () => _given++, () => _finished++);

    /// <summary>Taps through all screens that show what the player has received.</summary>
    private void SeeAll()
    {
        // Ends when the finishing callback has run, or after 30 steps of 0.5, so a grant that
        // never finishes fails the test instead of hanging it.
        for (int i = 0; i < 30 && _finished == 0; i++)
        {
            // The step comes first so that a screen has time to appear. If none is open, the turn
            // just passes.
            Game.Step(0.5);
            (World.Find<UISummonDisplay>() as AbstractUICanvas ?? World.Find<UIGrantOverlay>())?.Escape();
        }
    }
}
