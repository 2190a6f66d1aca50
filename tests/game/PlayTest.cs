using Scenes.Game;

namespace Tests.Game;

/// <summary>What tests look at wherever a game is played, with screens and services or without.</summary>
public abstract class PlayTest : WorldTest, IPingReceiver
{
    protected static GameStage Stage(string id) => GameStageFactory.Instance.Instances[id];

    protected static GameSlot Slot(string id) => GameSlotFactory.Instance.Instances[id];

    protected static int Amount(string currencyId) => CurrencyFactory.Instance.Instances[currencyId].Amount;

    /// <summary>The player has so much of it from now on.</summary>
    protected static Currency Hold(string currencyId, int amount) => GameScene.Give(currencyId, amount);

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
}
