/*
 * Fills an account with contexts up to a fixed number, then times single changes that send
 * messages to them. Run first owns each player character and each item that isn't an artifact, and
 * then adds contexts over the same instances. A party is sent out before the changes are measured,
 * since two of them concern a running battle or one of its members.
 */
using System.Diagnostics;
using Corvane.Halcyte.FactoryTypes;
using Scenes.Game;
using Stellan.DataBind;

namespace Bench;

/// <summary>Measures how screens are kept up to date on a long-played account, where every context receives every message.</summary>
public static class ContextBench
{
    private const int Characters = 300, Items = 600;

    private sealed class Field : GameScene;

    [Bench("contexts")]
    public static void Run()
    {
        using var field = new Field();
        var heroes = CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Select(static d => GameScene.Own(d.Id)).ToArray();
        var items = ItemFactory.Instance.Definitions.Values.Where(static d => d.category != ItemCategory.Artifact).Select(Own).ToArray();
        long start = Stopwatch.GetTimestamp();
        // Goes round the owned characters until the total is reached. With 20 of them, for
        // example, 280 contexts are added, and number 20 shows the first character again.
        for (int i = heroes.Length; i < Characters; i++) new CharacterContext().Initialize(heroes[i % heroes.Length]);
        for (int i = items.Length; i < Items; i++) new ItemContext().Initialize(items[i % items.Length]);
        Figures.Print($"{Characters - heroes.Length} characters and {Items - items.Length} items get their contexts", Stopwatch.GetElapsedTime(start).TotalMilliseconds, 200);

        var slot = GameScene.Send("Lane0", "WhisperMeadow", 3, [.. heroes.Take(4).Select(static h => h.Id)]);
        field.StepUntil(() => slot.Manager!.IsPlaying);
        var currencies = CurrencyFactory.Instance.Instances;
        Currency gold = currencies["Gold"], gem = currencies["Gem"];
        gold.SetAmount(0);
        // Alternates between 0 and 1, so each call is a real change while the amount stays tiny.
        Figures.Measure("gold that is too little for anybody", () => gold.SetAmount(gold.Amount == 0 ? 1 : 0), 0.2, warmUp: 2000);
        // Raised so far that the additions below don't alter what can be afforded.
        gold.SetAmount(1_000_000_000);
        Figures.Measure("gold when there is plenty", () => gold.AddAmount(1), 0.2, warmUp: 2000);
        Figures.Measure("a currency that no upgrade takes", () => gem.AddAmount(1), 0.2, warmUp: 2000);
        // Alternates between levels 5 and 6, so the level changes on every call. The first hero is
        // one of the four sent to the lane.
        Figures.Measure("a level of one character in a party", () => heroes[0].SetLevel(heroes[0].Level == 5 ? 6 : 5), 0.5, warmUp: 500);
        Figures.Measure("a wave of one lane", () => slot.BossEncounterDirectionsCompleted = true, 0.2, warmUp: 2000);
    }

    private static Item Own(ItemDefinition definition)
    {
        ItemFactory.Instance.CreateInstance(definition.CreateSaveData(0, 0), out var item);
        return item!;
    }
}
