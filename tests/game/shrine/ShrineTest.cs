using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Scenes.Game;
using Services;
using Stellan.Beta;
using Wendmoor.Fablewick;

namespace Tests.Shrine;

/// <summary>Base of tests that summon: the game with its screens and its server, whose draws repeat.</summary>
public abstract class ShrineTest : WorldTest, IPingReceiver
{
    protected ShrineTest() => Game = new Hall();

    protected GameScene Game { get; private set; }

    protected static EmbeddedServices Server => (EmbeddedServices)GameServices.Current;

    protected static UISettings Screens => SettingHub.I.UI;

    protected static Currency Hold(string currencyId, int amount)
    {
        var currency = CurrencyFactory.Instance.Instances[currencyId];
        currency.SetAmount(amount);
        return currency;
    }

    protected void OpenShrine(int tab)
    {
        Screens.OpenShrineWindow(tab);
        Game.Step();
    }

    protected static CharacterSummonWrapper Hero(string id, bool isDuplicate = false) => new(id, 0) { isDuplicate = isDuplicate };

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

    /// <summary>The game dies as it is, and the player comes back.</summary>
    protected void Restart()
    {
        var data = Game.Data;
        Game.Dispose();
        Game = new Hall(data);
    }

    protected override void Dispose(bool disposing) => Game.Dispose();

    private sealed class Hall : GameScene
    {
        public Hall(MemoryData? former = null) : base(former)
        {
            SignIn();
            Step(1);
        }

        protected override bool HasHost => true;
    }
}
