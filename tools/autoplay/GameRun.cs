using System.Globalization;
using System.Numerics;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.AppComponents;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Services;
using Wendmoor.Fablewick;

namespace Autoplay;

/// <summary>The real game with its services. Days go by as fast as its frames, from one run to the next.</summary>
public sealed class GameRun : IDisposable
{
    private static readonly DateTimeOffset FirstDay = new(2026, 1, 5, 9, 0, 0, TimeSpan.Zero);

    private readonly string _clockFile;
    private readonly DateTimeOffset _begunAt;

    public GameRun(string dataFolder, int? seed = null, Vector2? size = null)
    {
        Host = new HeadlessHost(dataFolder, seed, size) { Describe = Describe, BeforeKill = SaveClock };
        _clockFile = Path.Combine(dataFolder, "clock");
        _begunAt = File.Exists(_clockFile) ? DateTimeOffset.Parse(File.ReadAllText(_clockFile), CultureInfo.InvariantCulture) : FirstDay;
        Services = GameProgram.Begin(_begunAt, seed);
    }

    public HeadlessHost Host { get; }

    public EmbeddedServices Services { get; }

    public void Dispose()
    {
        SaveClock();
        Services.Dispose();
        Host.Dispose();
    }

    private static void Describe(GameState state)
    {
        state.Listeners = EventSystem.Instance.SubscriptionCount;
        if (!App.HasSingleton || !App.Instance.IsPlaying) return;
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) state.Currencies[currency.Id] = currency.Amount;
        foreach (var hero in CharacterFactory.Instance.Instances.Values) state.Heroes[hero.Id] = hero.Level;
        foreach (var lane in GameSlotFactory.Instance.Instances.Values)
            if (lane is { IsUnlocked: true, HasStage: true }) state.Lanes.Add(new LaneState(lane.Id, lane.StageId, lane.StageLevelIndex, [.. lane.CharacterIds.OfType<string>().Where(static id => id != "")]));
    }

    private void SaveClock() => File.WriteAllText(_clockFile, _begunAt.AddSeconds(Clock.RealSeconds).ToString("O", CultureInfo.InvariantCulture));
}
