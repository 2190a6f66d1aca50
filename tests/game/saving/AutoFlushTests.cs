/*
 * Observes when BackEndTransactionManager saves, by noting its start and end events and the
 * callbacks of requested flushes in one list, whose order the tests compare. Listen is called
 * after Play, so that events from the start of the game aren't noted. The server can be slowed
 * down to make requests overlap.
 */
using Services;
using Tests.Start;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Saving;

public sealed class AutoFlushTests : GameTest
{
    private readonly List<string> _steps = [];

    private static BackEndTransactionManager Manager => BackEndTransactionManager.Instance;

    [Fact]
    public void Play_is_saved_from_time_to_time_in_real_time()
    {
        Play();
        Listen();
        // Game time stands still, so a countdown that still runs out must follow real time.
        Clock.TimeScale = 0;
        Hold("Gem", 321);
        Manager.SetAutoFlushDelta(2);
        Run(1.9);
        Assert.Empty(_steps);
        Run(0.3);
        Assert.Equal(["begin", "end"], _steps);
        Assert.InRange(Manager.AutoFlushDelta, 0, 0.5f);
        var row = Services.Backend.Tables.Query(UserDataFactory.StaticTableName).SendNow().Rows.Single(static r => r.GetText("id") == "Currencies");
        Assert.Equal(321, row.GetProperty("xd").GetProperty("Gem").GetProperty("xi").GetProperty("a").GetInt32());

        Manager.SetInputIdle = true;
        Assert.Equal(60, Manager.AutoFlushInterval);
        // An interval of zero must not mean a flush in every frame: within a second, no step is
        // added.
        Manager.autoFlushIntervalOnIdle = 0;
        Run(1);
        Assert.Equal(2, _steps.Count);
    }

    [Fact]
    public void Who_asks_during_a_flush_is_answered_by_the_next_which_comes_at_once()
    {
        Play();
        Listen();
        // Holds the first write for a second, so that the second request arrives while it is under
        // way.
        Faults.SlowNext(nameof(IBackendTables.WriteTransaction), 1);
        Manager.FlushAll(_ => _steps.Add("first"));
        Manager.FlushAll(_ => _steps.Add("second"));
        // A new stage is saved at once too.
        PingSystem.Ping(null, new GameStageUnlockedEvent("WhisperMeadow"));
        // An offer that appears meanwhile restarts the countdown.
        Manager.SetAutoFlushDelta(5);
        Run(0.5);
        Assert.Empty(_steps);
        Run(1);
        Assert.Equal(["first", "begin", "second", "end"], _steps);
    }

    private void Listen()
    {
        PingSystem.Listen<BackEndTransactionAutoFlushStartEvent>(this, _ => Note("begin"));
        PingSystem.Listen<BackEndTransactionAutoFlushEndEvent>(this, _ => Note("end"));
    }

    private bool Note(string step)
    {
        _steps.Add(step);
        return true;
    }
}
