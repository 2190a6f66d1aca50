using Services;
using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.UI.Assets;

namespace Scenes.Game;

/// <summary>Runs the game with all its content and a new player, without screens and services. Play begins with the first frame.</summary>
public abstract class GameScene : TestScene
{
    private const double MostSeconds = 20;

    private const int MostCards = 30;

    private static readonly DateTimeOffset FirstDay = new(2026, 6, 20, 12, 0, 0, TimeSpan.Zero);

    private static readonly string[] Parts = ["Databases", "Pools", "UpgradeTables", "StageLevels", "ProgressMonitors", "BattleMonitors"];

    private readonly EmbeddedServices? _services;
    private readonly string? _folder;

    /// <param name="former">Data of an earlier game, which this one continues.</param>
    protected GameScene(MemoryData? former = null)
    {
        AbstractHalcyteIntroPlayer.IntroPlayCount = 1;
        GuideSettings.IsOff = !HasGoals;
        _ = Content.Get<SceneObject>("LocalizationManager").Copy();
        Data = Root.Add(new MemoryData(former));
        var ready = Root.Add(new ReadyManager());
        AbstractHalcyteManager host = ready;
        if (HasHost)
        {
            _folder = Directory.CreateTempSubdirectory("scene-").FullName;
            GameServices.Current = _services = new EmbeddedServices(new EmbeddedServicesOptions
            {
                DataFolder = _folder, ContentFolder = GameProgram.ServerFolder, SteppedFrom = FirstDay, Seed = 1, Log = Log.Info,
            });
            // Otherwise, the host would read content in the background, which takes real time.
            Content.LoadsAtOnce = true;
            Connect();
            Root.Add(new BackEndTransactionManager());
            host = Root.Add(new ProjectManager());
        }
        else
        {
            Root.Add(new ProjectManager { Enabled = false });
            DataManager.I.Initialize();
        }
        _ = new SceneObject("App", Root, null, new App
        {
            persistantObjects = [.. Parts.Select(Content.Get<SceneObject>)],
            serverValidator = ready,
            agreementsValidator = ready,
            authenticator = ready,
            managerInitializer = host,
            backEndDataHandler = Data,
            defaults = Content.Get<FablewickDefaults>("Defaults"),
            appQuitter = Root.Add(new SilentQuitter()),
            accountData = new PlainAccount { saveDefinition = Content.Get<UserDataDefinition>("Account") },
        });
        StepUntil(() => App.Instance.IsReady);
        Content.LoadsAtOnce = false;
        Step(0.2);
        App.Instance.Play();
        Step();
    }

    public MemoryData Data { get; }

    protected static UISettings Screens => SettingHub.I.UI;

    /// <summary>Whether goals lead the player and open one feature after the other. Without goals, everything is open at once.</summary>
    protected virtual bool HasGoals => false;

    /// <summary>Whether the scene needs the host of the services, as screens do.</summary>
    protected virtual bool HasHost => false;

    /// <summary>Returns the hero, whom the player gets if he doesn't have him yet.</summary>
    public static Character Own(string id, int level = 0, int grade = 0)
    {
        var factory = CharacterFactory.Instance;
        if (!factory.Instances.TryGetValue(id, out var character)) factory.CreateInstance(factory.Definitions[id].CreateSaveData(level, grade), out character);
        return character!;
    }

    /// <summary>Sets the amount that the player has of a currency.</summary>
    public static Currency Give(string currencyId, int amount)
    {
        var currency = CurrencyFactory.Instance.Instances[currencyId];
        currency.SetAmount(amount);
        return currency;
    }

    /// <summary>Sends a party to a level of a stage.</summary>
    public static GameSlot Send(string slotId, string stageId, int level, params string[] party)
    {
        var slot = GameSlotFactory.Instance.Instances[slotId];
        if (!slot.IsUnlocked) slot.SetIsUnlocked(true);
        for (int i = 0; i < party.Length; i++) slot.SetCharacter(i, Own(party[i]));
        var stage = GameStageFactory.Instance.Instances[stageId];
        if (!stage.IsUnlocked) stage.SetIsUnlocked(true);
        slot.Play(stage.Definition.GetLevel(level));
        return slot;
    }

    public void StepUntil(Func<bool> isDone, double mostSeconds = MostSeconds)
    {
        for (double t = 0; !isDone(); t += 0.1)
        {
            if (t > mostSeconds) throw new TimeoutException($"{GetType().Name} waited {mostSeconds} seconds");
            Step(0.1);
        }
    }

    /// <summary>Dismisses a screen of this type until it has closed, however many cards or pages it shows.</summary>
    protected void TapAway<T>() where T : Stellan.UI.AbstractUICanvas
    {
        for (int i = 0; i < MostCards && World.Find<T>() is { IsActive: true } display; i++)
        {
            display.Escape();
            Step(0.5);
        }
    }

    protected override void End()
    {
        _services?.Dispose();
        if (_folder != null) Directory.Delete(_folder, true);
    }

    /// <summary>Adds what scenes with a host need besides: short messages, the waiting layer, sounds and the tables for draws.</summary>
    protected void SignIn()
    {
        foreach (string part in new[] { "AudioChannels", "MessageOverlay", "LoadOverlay", "DropTables" }) _ = Content.Get<SceneObject>(part).Copy();
        App.Instance.systemMessagePlayer = Content.Get<SystemMessagePlayer>("SystemMessages");
    }

    /// <summary>Signs in, and reads the data that the server has for all players.</summary>
    private void Connect()
    {
        _ = GameServices.Backend.Initialize().SendNow();
        _ = GameServices.Backend.Account.SignInAsGuest().SendNow();
        Root.Add(new BackEndAsyncPollManager());
        Root.Add(new FablewickTitleDatabase()).LoadTitleData(null);
        StepUntil(static () => FablewickTitleDatabase.Instance.TitleDataTable != null);
    }

    /// <summary>Fills the window with the pictures of some lanes, one below the other.</summary>
    protected void ShowLanes(params GameSlot[] slots) => Screen.Drawing += painter =>
    {
        float height = Size.X * 324 / 1016;
        for (int i = 0; i < slots.Length; i++)
            if (slots[i].Camera is { } camera) painter.DrawView(camera.Camera.View, new Rect(0, i * (height + 12), Size.X, height));
    };
}
