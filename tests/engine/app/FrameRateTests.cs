/*
 * Tests which frame rate is chosen from the wanted rate, the window being in front and the time
 * since the last input.
 */
using Tests;

namespace Engine.Tests.App;

public sealed class FrameRateTests : WorldTest
{
    [Theory]
    [InlineData(60, true, 10, 60)]
    [InlineData(int.MaxValue, true, 10, 144)]
    [InlineData(60, false, 10, 30)]
    [InlineData(60, true, 200, 30)]
    [InlineData(int.MaxValue, false, 200, 30)]
    // The power saver asks for even fewer frames.
    [InlineData(15, true, 10, 15)]
    [InlineData(15, false, 200, 15)]
    public void Fewer_pictures_are_shown_while_hardly_anybody_looks(int wanted, bool isInFront, int secondsUntouched, int shown)
    {
        Application.TargetFrameRate = wanted;
        // Five minutes without input come first, so the cases with 10 seconds pass only if the
        // pointer event counts as a touch.
        Run(300, frame: 1);
        InputQueue.Post(new InputEvent(InputKind.PointerMoved));
        Run(secondsUntouched, frame: 1);
        Assert.Equal(shown, FrameRate.Choose(144, isInFront));
    }
}
