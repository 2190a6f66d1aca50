using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A picture that doesn't come from the game's art files: what a camera sees, or an image from another source.</summary>
public abstract class Texture
{
    internal abstract void Draw(Painter painter, in Rect to, float alpha);
}

/// <summary>An image decoded from a file's bytes, such as a downloaded banner.</summary>
public sealed class LoadedTexture : Texture, IDisposable
{
    private const int LargestSide = 4096;

    private static int _count;

    private readonly SKImage _image;
    private bool _isDisposed;

    private LoadedTexture(SKImage image)
    {
        _image = image;
        Size = new Vector2(image.Width, image.Height);
        Interlocked.Increment(ref _count);
    }

    /// <summary>Number of textures that haven't been disposed of, by which tests find leaks.</summary>
    public static int Count => _count;

    public Vector2 Size { get; }

    /// <summary>Decodes an image. Returns null if the bytes are no PNG, JPEG or WebP, or if the image is too large to show.</summary>
    public static LoadedTexture? Decode(byte[] bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec == null || codec.Info.Width > LargestSide || codec.Info.Height > LargestSide) return null;
        using var image = SKImage.FromEncodedData(data);
        return image?.ToRasterImage(true) is { } pixels ? new LoadedTexture(pixels) : null;
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        _image.Dispose();
        Interlocked.Decrement(ref _count);
    }

    internal override void Draw(Painter painter, in Rect to, float alpha)
    {
        // The drawing library would end the process.
        if (!_isDisposed) painter.DrawImage(_image, to, alpha);
    }
}
