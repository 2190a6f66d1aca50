/*
 * Checks the sheets that turn figures into images: clips, mirroring, the memory that the images
 * take, and drawing beside the game. Frame returns an image at once, while Draw shows only what is
 * ready and orders the rest, which Baker.Finish waits for. Many tests therefore depend on whether
 * Finish comes before or after a drawing. A SeenPose holds what one viewer saw last, to be shown
 * until the new image is there.
 */
using System.Numerics;
using Engine.Figures;
using SkiaSharp;
using Tests;

namespace Engine.Tests;

public sealed class FigureTests : WorldTest
{
    /// <summary>
    /// Sorted by character codes, so that the first and the last figure are the same on each
    /// system. The folder is read again at each use.
    /// </summary>
    private static IEnumerable<string> Ids =>
        Directory.GetFiles(Path.Combine(Content.Root, "figures"), "*.xml").Select(static f => Path.GetFileNameWithoutExtension(f)).Order(StringComparer.Ordinal);

    [Fact]
    public void Every_figure_moves_in_every_clip()
    {
        foreach (string id in Ids)
        {
            var sheet = FigureSheet.Find(id);
            Assert.False(sheet.IsMissing);
            // The sheet may have more clips than these, but none of these may be missing.
            Assert.Superset(new HashSet<string> { "Idle", "Walk", "Strike", "Shoot", "Cast", "Hit", "Die", "Victory" }, sheet.Clips.Select(static c => c.Name).ToHashSet());
            foreach (var clip in sheet.Clips)
            {
                // Takes the poses at 0, 20, 40, 60 and 80 % of the clip. Equal ones fall together
                // in the set, so a single entry means that nothing moves.
                var shapes = Enumerable.Range(0, 5).Select(i => Fingerprint(sheet.Frame(clip.Name, clip.Length * i / 5, 0.3f))).ToHashSet();
                Assert.True(shapes.Count > 1, $"{id} stands still in {clip.Name}");
            }
        }
    }

    [Fact]
    public void A_looping_clip_begins_again_and_any_other_stays_at_its_end()
    {
        var sheet = FigureSheet.Find(Ids.First());
        // Three lengths on, a looping clip is at its start again and any other still at its end.
        // The very same image is expected, not just an equal one.
        foreach (var clip in sheet.Clips)
            Assert.Same(sheet.Frame(clip.Name, clip.Loops ? 0 : clip.Length, 0.3f).Image, sheet.Frame(clip.Name, clip.Length * 3, 0.3f).Image);
    }

    [Fact]
    public void Mirrored_it_stands_on_the_same_place()
    {
        var sheet = FigureSheet.Find(Ids.First());
        FigureFrame right = sheet.Frame("Idle", 0, 1), left = sheet.Frame("Idle", 0, 1, isMirrored: true);
        Assert.Equal(right.OriginY, left.OriginY);
        // Mirroring turns an origin x into width - x, so both together give the width, apart from
        // a pixel of rounding.
        Assert.InRange(right.OriginX + left.OriginX - right.Image.Width, -1, 1);
    }

    [Fact]
    public void Images_unseen_for_the_longest_time_go_when_memory_runs_short()
    {
        Application.ScreenSize = new Vector2(100, 100);
        var sheet = FigureSheet.Find(Ids.First());
        // The first image is asked for again in each round below, the second one not until the
        // end.
        var (first, second) = (sheet.Frame("Idle", 0, 1).Image, sheet.Frame("Idle", 1, 1).Image);
        for (int i = 0; i < 200; i++)
        {
            // The scale grows with each round, so new images are needed all the time and memory
            // fills up.
            Picture.Render(1, 1, _ => sheet.Frame("Walk", i / 15f, 3 + i / 100f));
            Assert.Same(first, sheet.Frame("Idle", 0, 1).Image);
            Assert.InRange(ImageMemory.Bytes, 1, ImageMemory.Limit + 4_000_000);
        }
        // A different object shows that the old image was given up and drawn anew.
        Assert.NotSame(second, sheet.Frame("Idle", 1, 1).Image);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.35f)]
    public void Poses_that_were_laid_away_come_back_as_they_were(float scale)
    {
        Application.ScreenSize = new Vector2(100, 100);
        var sheet = FigureSheet.Find(Ids.First());
        var pose = sheet.Frame("Idle", 0, scale);
        int before = Fingerprint(pose);
        // Fills the memory with other poses until this one is laid away. The limit of 1000 rounds
        // makes the test fail, not run forever, if that never happens.
        for (int i = 0; !pose.Image.IsLaidAway; i++)
        {
            Assert.InRange(i, 0, 1000);
            Picture.Render(1, 1, painter => painter.DrawImage(sheet.Frame("Walk", i / 15f, 3 + i / 100f).Image, default));
        }
        var again = sheet.Frame("Idle", 0, scale);
        // The image object stays the same and gets its pixels back, unlike one that was given up
        // and drawn again.
        Assert.Same(pose.Image, again.Image);
        Assert.Equal(before, Fingerprint(again));
    }

    [Fact]
    public void A_new_pose_is_drawn_beside_the_game_while_the_last_one_stays()
    {
        var sheet = FigureSheet.Find(Ids.First());
        using var surface = SKSurface.Create(new SKImageInfo(120, 120));
        var painter = new Painter();
        var pose = new SeenPose();
        // The pose is only ordered by this, so the surface stays empty.
        Draw(0);
        Assert.Equal(0, CountPixels());

        Baker.Finish();
        Draw(0);
        int standing = CountPixels();
        Assert.InRange(standing, 100, 10_000);
        // The new pose isn't ready, so the last one remains and the number of pixels stays the
        // same.
        Draw(0.5f);
        Assert.Equal(standing, CountPixels());

        Baker.Finish();
        Draw(0.5f);
        Assert.NotEqual(standing, CountPixels());

        void Draw(float seconds)
        {
            surface.Canvas.Clear();
            painter.Begin(surface.Canvas, 1, new Rect(0, 0, 120, 120));
            sheet.Draw(painter, pose, "Walk", seconds, new Vector2(60, 110), 0.5f);
            painter.End();
        }

        int CountPixels()
        {
            using var image = surface.Snapshot();
            using var pixels = image.PeekPixels();
            return pixels.GetPixelSpan<uint>().ToArray().Count(static p => p != 0);
        }
    }

    [Fact]
    public void Each_of_two_alike_keeps_his_own_last_pose()
    {
        var sheet = FigureSheet.Find(Ids.First());
        using var surface = SKSurface.Create(new SKImageInfo(120, 120));
        var painter = new Painter();
        var (one, other) = (new SeenPose(), new SeenPose());
        // All poses except the last one have been prepared.
        foreach (float seconds in (float[])[0, 0.5f]) sheet.Frame("Walk", seconds, 0.5f);
        int before = Draw(one, 0);
        Draw(other, 0.5f);
        Assert.Equal(before, Draw(one, 0.2f));

        int Draw(SeenPose seen, float seconds)
        {
            surface.Canvas.Clear();
            painter.Begin(surface.Canvas, 1, new Rect(0, 0, 120, 120));
            sheet.Draw(painter, seen, "Walk", seconds, new Vector2(60, 110), 0.5f);
            painter.End();
            using var image = surface.Snapshot();
            using var pixels = image.PeekPixels();
            var hash = new HashCode();
            hash.AddBytes(pixels.GetPixelSpan());
            return hash.ToHashCode();
        }
    }

    /// <summary>That happens while the window changes its size, and when a fighter turns round for the first time.</summary>
    [Theory]
    [InlineData(0.6f, false)]
    [InlineData(0.5f, true)]
    [InlineData(0.4f, true)]
    public void Another_size_or_side_of_a_figure_stands_in_where_it_will_be(float scale, bool isMirrored)
    {
        var sheet = FigureSheet.Find(Ids.First());
        using var surface = SKSurface.Create(new SKImageInfo(160, 160));
        var painter = new Painter();
        var pose = new SeenPose();
        // The first drawing orders the image, and the second one shows it, so that the pose has
        // been seen before size or side change.
        Draw(0.5f, false);
        Draw(0.5f, false);

        // The new image isn't ready during this drawing, so the former one stands in. Draw then
        // waits for the baker, and the next call shows the right one.
        var standIn = Draw(scale, isMirrored);
        var own = Draw(scale, isMirrored);
        Assert.False(own.IsEmpty);
        int[] differences = [own.Left - standIn.Left, own.Top - standIn.Top, own.Right - standIn.Right, own.Bottom - standIn.Bottom];
        // Each edge of the visible pixels may be 2 pixels off at most, or the figure would jump
        // when its own image comes.
        Assert.All(differences, static d => Assert.InRange(d, -2, 2));

        SKRectI Draw(float size, bool mirrored)
        {
            surface.Canvas.Clear();
            painter.Begin(surface.Canvas, 1, new Rect(0, 0, 160, 160));
            sheet.Draw(painter, pose, "Walk", 0, new Vector2(80, 150), size, mirrored);
            painter.End();
            Baker.Finish();
            using var image = surface.Snapshot();
            using var pixels = image.PeekPixels();
            return SolidArea.Trim(pixels, pixels.Rect);
        }
    }

    [Fact]
    public void Whoever_cannot_be_seen_yet_waits_for_nobody_and_comes_as_he_was_drawn()
    {
        var (seen, unseen) = (FigureSheet.Find(Ids.First()), FigureSheet.Find(Ids.Last()));
        using var surface = SKSurface.Create(new SKImageInfo(120, 120));
        var painter = new Painter();
        Draw((seen, 0));
        // Twelve new poses are ordered before the one that matters. That one isn't ready either,
        // so the surface must stay empty.
        Draw([.. Enumerable.Range(1, 12).Select(pose => (seen, pose / 15f)), (unseen, 0)]);
        Assert.True(IsEmpty());

        // By now the pose at 0 is ready, but 0.5 is wanted. With no last pose to fall back on, the
        // figure must still appear, in the pose that was drawn.
        Draw((unseen, 0.5f));
        Assert.False(IsEmpty());

        void Draw(params (FigureSheet Sheet, float Seconds)[] figures)
        {
            Baker.Finish();
            surface.Canvas.Clear();
            painter.Begin(surface.Canvas, 1, new Rect(0, 0, 120, 120));
            // The sheet named seen stands at -500, outside the surface, so only the other one can
            // leave pixels. A new SeenPose each time keeps earlier drawings from being remembered
            // there.
            foreach (var (sheet, seconds) in figures) sheet.Draw(painter, new SeenPose(), "Walk", seconds, new Vector2(sheet == seen ? -500 : 60, 110), 0.5f);
            painter.End();
        }

        bool IsEmpty()
        {
            using var image = surface.Snapshot();
            using var pixels = image.PeekPixels();
            return !pixels.GetPixelSpan<uint>().ContainsAnyExcept(0u);
        }
    }

    [Fact]
    public void What_is_still_being_drawn_at_a_reset_leaves_nothing_behind()
    {
        string id = Ids.First();
        FigureSheet? former = null;
        var end = TestContext.Current.CancellationToken;
        using var begun = new ManualResetEventSlim();
        Baker.Order(() =>
        {
            begun.Set();
            // Holds the work up for 50 ms, or less if the test is cancelled, so that the reset
            // comes while it is still running.
            end.WaitHandle.WaitOne(50);
            return former = FigureSheet.Find(id);
        }, static _ => { });
        // Without this the reset could come before the work has begun.
        begun.Wait(end);
        World.Reset();
        // The sheet is set at the very end of the work, so this shows that the reset has waited
        // for it. What the work had loaded must then be gone.
        Assert.NotNull(former);
        Assert.NotSame(former, FigureSheet.Find(id));
    }

    [Fact]
    public void An_unknown_figure_is_reported_once_and_shows_as_a_box()
    {
        var frame = FigureSheet.Find("Nobody").Frame("Idle", 0, 1);
        // Another clip of the same unknown figure must not cause a second message.
        FigureSheet.Find("Nobody").Frame("Walk", 1, 1);
        Assert.True(frame.Image.Width > 1);
        Assert.Contains("Nobody", Assert.Single(TakeErrors()).Message);
    }

    /// <summary>
    /// The origin counts too, so a pose that only moves differs as well. The values of HashCode
    /// change from one run of the program to the next, so they may be compared within a run but not
    /// stored.
    /// </summary>
    private static int Fingerprint(FigureFrame frame)
    {
        using var pixels = frame.Image.Whole.PeekPixels();
        var hash = new HashCode();
        hash.AddBytes(pixels.GetPixelSpan());
        hash.Add((frame.OriginX, frame.OriginY));
        return hash.ToHashCode();
    }
}
