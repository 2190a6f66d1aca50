using Scenes.Game;

namespace Tests.Game;

/// <summary>Base of all tests that play the game, with or without screens and services.</summary>
public abstract class PlayTest : WorldTest, IPingReceiver
{
    protected static GameStage Stage(string id) => GameStageFactory.Instance.Instances[id];

    protected static GameSlot Slot(string id) => GameSlotFactory.Instance.Instances[id];

    protected static int Amount(string currencyId) => CurrencyFactory.Instance.Instances[currencyId].Amount;

    /// <summary>Sets the amount that the player has of a currency.</summary>
    protected static Currency Hold(string currencyId, int amount) => GameScene.Give(currencyId, amount);

    /// <summary>Returns a list to which all further messages of this type are added.</summary>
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
