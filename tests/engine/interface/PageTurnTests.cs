/*
 * Checks how one page replaces another: the old canvas gives way to the next and is switched off,
 * yet its picture stays below until the next one covers it. Each test sets the next page's alpha
 * by hand and reads a single pixel through Look, which runs a frame before it takes the picture.
 */
using SkiaSharp;

namespace Engine.Tests.Interface;

public sealed class PageTurnTests : ScreenTest
{
    [Fact]
    public void A_page_that_has_gone_is_seen_below_the_next_until_that_covers_it()
    {
        Application.ScreenSize = new(8, 8);
        Add("Ground", "anchor=stretch", null, new Box { Colour = Colour.Parse("#FF0000") });
        var fade = new CanvasGroup { Alpha = 0 };
        var next = NewScreen("Next", 0, fade);
        Add("Ground", "anchor=stretch", next, new Box { Colour = Colour.Parse("#0000FF") });
        Sheet.Get<Canvas>()!.GiveWay(next.Get<Canvas>()!);
        Sheet.ActiveSelf = false;
        Assert.Equal(SKColors.Red, Look());
        fade.Alpha = 0.5f;
        Assert.Equal((127, 0, 128), (Look().Red, Look().Green, Look().Blue));
        fade.Alpha = 1;
        Assert.Equal(SKColors.Blue, Look());
        // Once covered, the former page is let go for good, so a next page that turns transparent
        // again shows black and not red.
        fade.Alpha = 0;
        Assert.Equal(SKColors.Black, Look());
    }

    [Fact]
    public void A_page_that_has_gone_stays_if_the_next_gives_way_unseen()
    {
        Application.ScreenSize = new(8, 8);
        Add("Ground", "anchor=stretch", null, new Box { Colour = Colour.Parse("#FF0000") });
        var page = Sheet;
        foreach (string name in new[] { "Second", "Third" })
        {
            var next = NewScreen(name, 0, new CanvasGroup { Alpha = 0 });
            // The second page gives way while its alpha is still 0, so it has to pass on the red
            // page it stands for.
            page.Get<Canvas>()!.GiveWay(next.Get<Canvas>()!);
            page.ActiveSelf = false;
            Assert.Equal(SKColors.Red, Look());
            page = next;
        }
    }

    [Fact]
    public void A_page_takes_no_clicks_while_only_the_former_one_is_seen()
    {
        int clicks = 0;
        var button = new Button();
        button.OnClick.Add(() => clicks++);
        var next = NewScreen("Next", 0, new CanvasGroup { Alpha = 0 });
        Add("Ground", "anchor=stretch", next, new Box(), button);
        Sheet.Get<Canvas>()!.GiveWay(next.Get<Canvas>()!);
        Sheet.ActiveSelf = false;
        // The colour doesn't matter here; the call draws a frame in which only the former page is
        // seen.
        Look();
        Press(0, 0);
        Release(0, 0);
        Assert.Equal(0, clicks);
        next.Get<CanvasGroup>()!.Alpha = 1;
        Look();
        Click(0, 0);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_page_fades_with_all_of_its_ground_that_is_wider_than_the_page()
    {
        Application.ScreenSize = new(80, 8);
        var page = NewScreen("Page", 0, new CanvasGroup { Alpha = 0.5f });
        page.Get<Canvas>()!.MostWidth = 1080;
        Add("Ground", "anchor=stretch;margin=-20000 0", page, new Box { Colour = Colour.Parse("#0000FF") });
        Add("Text", "anchor=center; size=10 10", page, new Box());
        // The pixel read is near the left end of the 80, so the fade has to reach the ground
        // beyond the page. Half of 255 over black is 128.
        Assert.Equal(128, Look().Blue);
    }

    private static SKColor Look()
    {
        Step();
        using var picture = SKBitmap.Decode(Screen.TakePicture());
        // Needs a picture of at least 5 × 5 pixels.
        return picture.GetPixel(4, 4);
    }
}
