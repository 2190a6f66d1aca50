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

    /// <summary>So many blocks of up to this size wait for the next image: fighters change their poses 300 times a second, and the system clears each page that it gives.</summary>
    private const int MostKept = 32, MostBytesKept = 256 << 10;

    private const int LargePage = 2 << 20, UseLargePages = 14;

    private const int ReadAndWrite = 0x3, PrivateFilled = 0x8022;

    /// <summary>The allocator's own numbers: from which size on a block goes back to the system at once, and how much may lie idle at the end of the others.</summary>
    private const int ReturnsFrom = -3, MostIdle = -1;

    private const int UsualIdle = 128 << 10, LargestKept = 32 << 20, FramesToKeep = 120;

    private static readonly List<Block> Free = [];
    private static readonly delegate* unmanaged<int, int, int> SetAllocator;
    private static readonly delegate* unmanaged<nuint, int> ReturnIdle;
    private static int _framesLeft;

    /// <summary>What others allocate for pictures, such as the drawing library, is not hoarded either.</summary>
    static PixelBlock()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out var library)) return;
        if (!NativeLibrary.TryGetExport(library, "mallopt", out var set) || !NativeLibrary.TryGetExport(library, "malloc_trim", out var trim)) return;
        SetAllocator = (delegate* unmanaged<int, int, int>)set;
        ReturnIdle = (delegate* unmanaged<nuint, int>)trim;
        ReturnLargeAtOnce();
    }

    /// <summary>Each frame needs a picture of that size again, as while a page fades. The system would clear it anew each time: for a while the allocator keeps it.</summary>
    public static void Keep(float pixels)
    {
        if (SetAllocator == null || pixels * sizeof(uint) < MostBytesKept) return;
        if (_framesLeft == 0)
        {
            SetAllocator(ReturnsFrom, LargestKept);
            SetAllocator(MostIdle, 4 * LargestKept);
            PrepareBlock((nuint)pixels * sizeof(uint));
        }
        _framesLeft = FramesToKeep;
    }

    public static void BeginFrame()
    {
        if (_framesLeft == 0 || --_framesLeft > 0) return;
        ReturnLargeAtOnce();
        ReturnIdle(0);
    }

    /// <summary>The allocator's next block of that size comes in large pages, where the system has them: to hand out thousands of small ones may take longer than a frame.</summary>
    private static void PrepareBlock(nuint bytes)
    {
        // The last large page reaches beyond the block.
        void* block = NativeMemory.Alloc(bytes + LargePage);
        nuint first = (nuint)block / LargePage + 1, end = ((nuint)block + bytes) / LargePage + 1;
        Advise((void*)(first * LargePage), (end - first) * LargePage, UseLargePages);
        NativeMemory.Free(block);
    }

    private static void ReturnLargeAtOnce()
    {
        SetAllocator(ReturnsFrom, MostBytesKept);
        SetAllocator(MostIdle, UsualIdle);
    }

    /// <summary>A part of a picture as an image that stands alone.</summary>
    public static SKImage Copy(SKPixmap pixels, SKRectI area, SKAlphaType alpha)
    {
        // A copy by the image itself would keep the rows of the whole picture, with all that lies between.
        return Make(new SKImageInfo(area.Width, area.Height, pixels.ColorType, alpha), block =>
        {
            for (int y = 0; y < area.Height; y++) new ReadOnlySpan<uint>((void*)pixels.GetPixels(area.Left, area.Top + y), area.Width).CopyTo(block[(y * area.Width)..]);
        });
    }

    /// <summary>An image of 32-bit pixels, which are written into its memory.</summary>
    public static SKImage Make(SKImageInfo info, Action<Span<uint>> write)
    {
        if (!OperatingSystem.IsLinux() || info.BytesSize < LeastBytes || Take(info.BytesSize) is not { Bytes: > 0 } block)
        {
            using var data = SKData.Create(info.BytesSize);
            write(new Span<uint>((void*)data.Data, info.Width * info.Height));
            return SKImage.FromPixels(info, data, info.RowBytes);
        }
        write(new Span<uint>((void*)block.Address, info.Width * info.Height));
        using var pixels = new SKPixmap(info, block.Address);
        return SKImage.FromPixels(pixels, static (_, block) => GiveBack((Block)block!), block);
    }

    private static Block Take(int bytes)
    {
        lock (Free)
        {
            int fitting = Free.FindIndex(b => b.Bytes >= bytes && b.Bytes <= bytes * 2);
            if (fitting >= 0)
            {
                var block = Free[fitting];
                Free.RemoveAt(fitting);
                return block;
            }
        }
        void* address = Map(null, (nuint)bytes, ReadAndWrite, PrivateFilled, -1, 0);
        return address == (void*)-1 ? default : new Block((IntPtr)address, bytes);
    }

    private static void GiveBack(Block block)
    {
        if (block.Bytes <= MostBytesKept)
            lock (Free)
                if (Free.Count < MostKept)
                {
                    Free.Add(block);
                    return;
                }
        Unmap((void*)block.Address, (nuint)block.Bytes);
    }

    [LibraryImport("libc", EntryPoint = "mmap")]
    private static partial void* Map(void* address, nuint bytes, int protection, int flags, int file, long offset);

    [LibraryImport("libc", EntryPoint = "munmap")]
    private static partial int Unmap(void* address, nuint bytes);

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int Advise(void* address, nuint bytes, int advice);

    private readonly record struct Block(IntPtr Address, int Bytes);
}
