/*
 * Tests that EndSignals answers true to a first signal and to one within half a second, but false
 * to one 5 seconds later.
 */
namespace Engine.Tests.App;

public sealed class EndSignalsTests
{
    [Theory]
    [InlineData(0, true)]
    [InlineData(0.5, true)]
    [InlineData(5, false)]
    public void The_game_follows_the_first_signals_and_a_later_one_ends_it_at_once(double secondsLater, bool isFollowed)
    {
        var signals = new EndSignals();
        Assert.False(signals.HaveCome);
        Assert.True(signals.Take(100));
        Assert.True(signals.HaveCome);
        Assert.Equal(isFollowed, signals.Take(100 + secondsLater));
    }
}
