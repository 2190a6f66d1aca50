/*
 * Loads each vector file of the real content, and a still and a portrait of a figure, as sprites,
 * and draws them small to see that they have visible pixels. A new vector file in the art folder
 * is covered without any change here.
 */
using SkiaSharp;
using Tests;

namespace Engine.Tests;

public sealed class ArtFilesTests : WorldTest
{
    [Fact]
    public void Every_vector_file_can_be_drawn_and_shows_something()
    {
        string art = Path.Combine(Content.Root, "art");
        var files = Directory.GetFiles(art, "*.svg", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        foreach (string file in files)
        {
            // Turns the file's path into a sprite's name: "icons/gold.svg" below the art folder
            // becomes "icons/gold", with forward slashes on every system.
            string path = Path.ChangeExtension(Path.GetRelativePath(art, file), null).Replace('\\', '/');
            var sprite = Sprite.Find(path);
            Assert.True(sprite.Size is { X: >= 2 and <= 2000, Y: >= 2 and <= 2000 }, $"{path} is {sprite.Size}");
            using var image = Picture.RenderImage(24, 24, painter => painter.DrawSprite(sprite, new Rect(0, 0, 24, 24)));
            using var bitmap = SKBitmap.FromImage(image);
            // The path is part of the message because one test covers all files.
            Assert.True(bitmap.Pixels.Any(static p => p.Alpha > 0), $"{path} is empty");
        }
    }

    [Fact]
    public void Stills_and_portraits_of_figures_are_sprites()
    {
        foreach (string path in new[] { "figures/Lirael", "portraits/Lirael" })
        {
            var sprite = Sprite.Find(path);
            Assert.False(sprite.IsMissing);
            // A second search must return the same sprite, not build it again.
            Assert.Same(sprite, Sprite.Find(path));
            using var image = Picture.RenderImage(40, 40, painter => painter.DrawSprite(sprite, new Rect(0, 0, 40, 40)));
            using var bitmap = SKBitmap.FromImage(image);
            Assert.True(bitmap.GetPixel(20, 20).Alpha > 0);
        }
    }
}
