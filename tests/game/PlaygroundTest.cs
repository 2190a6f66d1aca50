using Scenes.Game;

namespace Tests.Game;

/// <summary>
/// Base of tests that play the whole game with a new player, without services and, unless they ask for them, without screens. Each test
/// sets the prices and numbers that it checks.
/// </summary>
public abstract class PlaygroundTest : PlayTest
{
    private readonly bool _hasScreens, _isSignedIn;

    /// <param name="hasScreens">Whether screens can be opened. They need the host of the services, which takes a moment longer to
    /// start.</param>
    /// <param name="isSignedIn">Whether the player is signed in, so that the server answers requests.</param>
    protected PlaygroundTest(bool hasScreens = false, bool isSignedIn = false)
    {
        (_hasScreens, _isSignedIn) = (hasScreens, isSignedIn);
        Game = Begin();
    }

    protected Playground Game { get; private set; }

    /// <summary>Writes values into the first rows of a table.</summary>
    protected static void Fill<TRow>(IReadOnlyList<TRow> rows, Action<TRow, int> set, params int[] values)
    {
        for (int i = 0; i < values.Length; i++) set(rows[i], values[i]);
    }

    /// <summary>Closes the game, and starts it again with the data that it has saved.</summary>
    protected void Restart()
    {
        var data = Game.Data;
        Game.Dispose();
        Game = Begin(data);
    }

    protected override void Dispose(bool disposing) => Game.Dispose();

    private Playground Begin(MemoryData? former = null)
    {
        var game = new Playground(_hasScreens, former);
        if (_isSignedIn) game.Enter();
        return game;
    }

    protected sealed class Playground(bool hasHost = false, MemoryData? former = null) : GameScene(former)
    {
        protected override bool HasHost { get; } = hasHost;

        public void Enter()
        {
            SignIn();
            Step(1);
        }
    }
}
