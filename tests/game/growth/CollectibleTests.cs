/*
 * Checks how copies of characters turn into collectible stacks, and stacks into levels, rewards
 * and battle scores. Owning or summoning a character adds to its own collectible and to those of
 * its kinds. Levels are bought through the character's collectible, which passes them on to its
 * kinds. The constructor adds a BackEndTransactionManager to the game, whose flush the level test
 * observes.
 */
using Scenes.Game;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Game.Growth;

public sealed class CollectibleTests : PlaygroundTest
{
    public CollectibleTests() => Game.Root.Add(new BackEndTransactionManager());

    /// <summary>
    /// An unknown id throws with its name, so a wrong id does not surface later as a null
    /// reference.
    /// </summary>
    private static Collectible Of(string targetId) => CollectibleExtensions.TryFindCollectible(targetId, out var found) ? found! : throw new KeyNotFoundException(targetId);

    [Fact]
    public void Each_character_obtained_counts_for_itself_and_its_kind()
    {
        GameScene.Own("Bram");
        string[] ids = CollectibleExtensions.GetCharacterMetaIds("Bram")!;
        Assert.Equal(["Bram", "Human", "Fighter", "Fire", "Common"], ids);
        Assert.All(ids, static id => Assert.Equal(1, Of(id).Stack));
        CharacterPickUpTools.Summon(CharacterFactory.Instance.Definitions["Bram"].CreateSaveData(0, 0), out _);
        Assert.All(ids, static id => Assert.Equal((2, true), (Of(id).Stack, Of(id).IsUnlocked)));
    }

    [Fact]
    public void Stacks_buy_levels_that_raise_the_whole_kind()
    {
        // Reaching level 1 costs 3 stacks and level 2 costs 5. The reward grows by half of its
        // base per level, so it is 10 for the first level and 15 for the second.
        var table = CollectibleMonitor.Instance.levelTable = new CollectibleLevelTable { stackTable = [3, 5, 10] };
        table.reward = new() { currency = CurrencyFactory.Instance.Definitions["Gem"], amountBase = 10, levelingFactor = 0.5f };
        var (bram, odile, gem) = (GameScene.Own("Bram"), GameScene.Own("Odile"), Hold("Gem", 0));
        var (first, second, race) = (Of("Bram"), Of("Odile"), Of(bram.Race!.Id));
        // Owning Bram already gave one stack, so there are now 4 of the 3 required. StackNormal is
        // not capped at 1.
        first.AddStack(3);
        Assert.Equal((3, 4 / 3f), (CollectibleExtensions.RequiredStack(first), CollectibleExtensions.StackNormal(first)));
        int power = odile.Specs["Health"];
        int saves = 0;
        BackEndTransactionManager.PreFlushOneShot += () => saves++;
        Assert.True(CollectibleExtensions.TryCollectibleLevelUp(first, out _));
        // No frame has passed since the call, so the flush happened within the level-up itself.
        Assert.Equal(1, saves);
        // The level-up used 3 of the 4 stacks; the one left is a fifth of the 5 needed next.
        // Bram's race rose along with him.
        Assert.Equal((1, 1, 1, 10, 0.2f), (first.Level, first.Stack, race.Level, gem.Amount, CollectibleExtensions.StackNormal(first)));
        Assert.True(odile.Specs["Health"] >= power);
        Assert.False(CollectibleExtensions.TryCollectibleLevelUp(first, out string message));
        Assert.Equal("System.Collectible.NotEnough", message);
        // A kind can't be levelled directly, it follows its characters.
        Assert.False(CollectibleExtensions.TryCollectibleLevelUp(race, out message));
        Assert.Equal("System.Collectible.CharacterCollectibleNotFound", message);

        // One more of the first, two of the second: rewards 15, 10 and 15 in one.
        first.AddStack(4);
        // With the stack from owning her, Odile has 8, exactly 3 + 5 for two levels in one call.
        // The gems go from 10 to 10 + 15 + 10 + 15 = 50.
        second.AddStack(7);
        Assert.True(CollectibleExtensions.TryCollectiblesLevelUp([first, second], out _));
        Assert.Equal((2, 2, 50), (first.Level, second.Level, gem.Amount));
        // Level 2 is the top with this table of three entries, so the 10 is never asked for. At
        // the top, nothing is required and the bar counts as full.
        Assert.Equal((true, 0, 1f), (CollectibleExtensions.IsLevelMax(first), CollectibleExtensions.RequiredStack(first), CollectibleExtensions.StackNormal(first)));
        Assert.False(CollectibleExtensions.TryCollectiblesLevelUp([first, second], out message));
        Assert.Equal("System.Collectible.PromotablesNotFound", message);
    }

    [Fact]
    public void Levels_also_raise_the_score_of_an_arena_party()
    {
        var (odile, party) = (GameScene.Own("Odile"), Slot("ArenaLane0"));
        party.SetCharacter(0, odile);
        int before = party.BattleScore;
        // Kinds are filtered out because they can't be levelled directly.
        var heroes = CollectibleFactory.Instance.Instances.Values.Where(CollectibleExtensions.IsCharacterCollectible).ToArray();
        foreach (var hero in heroes) hero.AddStack(100);
        Assert.True(CollectibleExtensions.TryCollectiblesLevelUp(heroes, out _));
        Assert.InRange(odile.BattleScore, before + 1, int.MaxValue);
        // Odile is the party's sole member, so the scores must match. The party has to follow her
        // new score without her being placed again.
        Assert.Equal(odile.BattleScore, party.BattleScore);
    }
}
