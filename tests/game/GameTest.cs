using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.FactoryTypes;
using Scenes.Game;

namespace Tests.Game;

/// <summary>Base of tests that play: the whole game with a new player, without screens and services. A test sets the prices and numbers that it looks at.</summary>
public abstract class GameTest : WorldTest, IPingReceiver
{
    protected GameTest() => Game = new Playground();

    protected Playground Game { get; private set; }

    protected static Currency Hold(string currencyId, int amount)
    {
        var currency = CurrencyFactory.Instance.Instances[currencyId];
        currency.SetAmount(amount);
        return currency;
    }

    protected static GameStage Stage(string id) => GameStageFactory.Instance.Instances[id];

    protected static GameSlot Slot(string id) => GameSlotFactory.Instance.Instances[id];

    /// <summary>Writes values into the first rows of a table.</summary>
    protected static void Fill<TRow>(IReadOnlyList<TRow> rows, Action<TRow, int> set, params int[] values)
    {
        for (int i = 0; i < values.Length; i++) set(rows[i], values[i]);
    }

    /// <summary>All messages of a kind from now on.</summary>
    protected List<T> Hear<T>()
    {
        var heard = new List<T>();
        PingSystem.Listen<T>(this, message =>
        {
            heard.Add(message);
            return false;
        });
        return heard;
    }

    /// <summary>The player closes the game and comes back.</summary>
    protected void Restart()
    {
        var data = Game.Data;
        Game.Dispose();
        Game = new Playground(data);
    }

    protected override void Dispose(bool disposing) => Game.Dispose();

    protected sealed class Playground(MemoryData? former = null) : GameScene(former);
}
