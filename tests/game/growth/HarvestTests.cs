/*
 * Sets up one place with a gold harvest every 2 seconds and follows its payments as it is
 * unlocked, conquered and given a character. Time passes through Run, and the held gold is
 * compared after each stage.
 */
using Scenes.Game;

namespace Tests.Game.Growth;

public sealed class HarvestTests : PlaygroundTest
{
    [Fact]
    public void A_held_place_pays_at_its_times_and_more_with_company()
    {
        var factory = NodeFactory.Instance;
        factory.definitions = [new NodeDefinition { Id = "Mill", rosterLimit = 2 }];
        factory.LoadDefinitions_Pass01().MoveNext();
        factory.CreateInstance(factory.Definitions["Mill"].CreateSaveData(), out var mill);
        var gold = CurrencyFactory.Instance.Definitions["Gold"];
        var monitor = NodeHarvestMonitor.Instance;
        monitor.intervalInSeconds = 2;
        monitor.table = [new NodeData { node = mill!.Definition, table = [new HarvestData { currency = gold, valueBase = 100 }, new HarvestData { currency = gold, valueBase = 5 }] }];
        PingSystem.Ping(null, new AppReadyEvent());
        var held = Hold("Gold", 0);
        Run(5);
        mill.SetIsUnlocked(true);
        Run(5);
        // Neither the locked nor the merely unlocked place pays, though each time 5 seconds pass,
        // more than two intervals.
        Assert.Equal(0, held.Amount);
        mill.SetIsConquered(true);
        Run(2.1);
        Assert.Equal(100, held.Amount);

        // The hero adds 0.1 for each tier above 1, and 1 for each grade above 2, to the base factor of 1.
        var character = CharacterFactory.Instance.Definitions.Values.First(static d => d.isPlayer && d.tier!.level == 3);
        mill.SetCharacter(0, GameScene.Own(character.Id, 0, 4));
        NodeHarvestMonitor.Instance.Harvest("Mill");
        // Tier 3 and grade 4 give 1 + 0.2 + 2 = 3.2, hence 320 from a base of 100. The two plain
        // hundreds were paid without the hero.
        Assert.Equal(100 + 100 + 320, held.Amount);
    }
}
