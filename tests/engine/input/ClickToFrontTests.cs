namespace Engine.Tests.Input;

public sealed class ClickToFrontTests
{
    [Theory]
    // The system tells of the window just before the click, just after it, or later still.
    [InlineData(10.0, 10.05, true)]
    [InlineData(10.0, 9.95, true)]
    [InlineData(null, 10.0, true)]
    // The keyboard brought it to the front.
    [InlineData(10.0, 11.0, false)]
    public void Only_the_click_that_brings_the_window_to_the_front_is_found(double? inFrontAt, double clickedAt, bool isFound)
    {
        var clicks = new ClickToFront();
        Assert.False(clicks.Take(1));
        clicks.TellFront(2);
        clicks.TellBehind();
        if (inFrontAt is { } at) clicks.TellFront(at);
        Assert.Equal(isFound, clicks.Take(clickedAt));
        Assert.False(clicks.Take(clickedAt));
    }
}
