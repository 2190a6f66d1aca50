using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Memory for the pixels of one image, which goes back to the system with it. The usual allocator of Linux learns from
/// large blocks that come and go to keep them: hundreds of megabytes that nobody uses. Elsewhere it serves well.
/// </summary>
internal static unsafe partial class PixelBlock
{
    /// <summary>A smaller image isn't worth pages of its own.</summary>
    private const int LeastBytes = 64 << 10;

    private const int ReadAndWrite = 0x3, PrivateFilled = 0x8022;

    /// <summary>A part of a picture as an image that stands alone.</summary>
    public static SKImage Copy(SKPixmap pixels, in SKRectI area, SKAlphaType alpha)
    {
        var info = new SKImageInfo(area.Width, area.Height, pixels.ColorType, alpha);
        IntPtr from = pixels.GetPixels(area.Left, area.Top);
        void* block = OperatingSystem.IsLinux() && info.BytesSize >= LeastBytes ? Map(null, (nuint)info.BytesSize, ReadAndWrite, PrivateFilled, -1, 0) : null;
        if (block == null || block == (void*)-1)
        {
            // A copy by the image itself would keep the rows of the whole picture, with all that lies between.
            using var data = SKData.Create(info.BytesSize);
            CopyRows(pixels.RowBytes, from, info, data.Data);
            return SKImage.FromPixels(info, data, info.RowBytes);
        }
        CopyRows(pixels.RowBytes, from, info, (IntPtr)block);
        using var copy = new SKPixmap(info, (IntPtr)block);
        return SKImage.FromPixels(copy, static (address, bytes) => Unmap((void*)address, (nuint)(int)bytes!), info.BytesSize);
    }

    private static void CopyRows(int rowBytes, IntPtr from, in SKImageInfo info, IntPtr to)
    {
        for (int y = 0; y < info.Height; y++) NativeMemory.Copy((byte*)from + (long)y * rowBytes, (byte*)to + (long)y * info.RowBytes, (nuint)info.RowBytes);
    }

    [LibraryImport("libc", EntryPoint = "mmap")]
    private static partial void* Map(void* address, nuint bytes, int protection, int flags, int file, long offset);

    [LibraryImport("libc", EntryPoint = "munmap")]
    private static partial int Unmap(void* address, nuint bytes);
}
