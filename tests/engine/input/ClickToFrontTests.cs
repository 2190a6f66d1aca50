using Tests;

namespace Engine.Tests.Input;

public sealed class ClickToFrontTests : WorldTest
{
    [Theory]
    // The system reports that the window is in front in the frame of the click, shortly before it, or later.
    [InlineData(0.0, true)]
    [InlineData(0.05, true)]
    [InlineData(null, true)]
    // The window had been brought to the front by keyboard.
    [InlineData(1.0, false)]
    public void Only_the_click_that_brings_the_window_to_the_front_is_found(double? secondsInFront, bool isFound)
    {
        var clicks = new ClickToFront();
        Assert.False(clicks.Take());
        clicks.TellFront();
        clicks.TellBehind();
        Run(1);
        if (secondsInFront is { } seconds)
        {
            clicks.TellFront();
            if (seconds > 0) Run(seconds);
        }
        Assert.Equal(isFound, clicks.Take());
        Assert.False(clicks.Take());
    }
}
