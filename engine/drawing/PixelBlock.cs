using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Allocates memory for the pixels of one image, which returns to the system with the image. If large blocks are allocated and freed again
/// and again, the usual allocator of Linux begins to keep them: hundreds of megabytes that aren't used. Other systems use their own
/// allocator, which works well.
/// </summary>
internal static unsafe partial class PixelBlock
{
    /// <summary>Smallest image, in bytes, that gets memory pages of its own.</summary>
    private const int LeastBytes = 64 << 10;

    /// <summary>
    /// Most free blocks that are kept for the next images, and the largest size, in bytes, of such a block. Fighters change their poses 300
    /// times a second, and the system clears each page that it provides.
    /// </summary>
    private const int MostKept = 32, MostBytesKept = 256 << 10;

    private const int LargePage = 2 << 20, UseLargePages = 14;

    private const int ReadAndWrite = 0x3, PrivateFilled = 0x8022;

    /// <summary>
    /// Parameters of the allocator: the size from which a freed block returns to the system at once, and how much memory may lie unused at
    /// the end of the heap.
    /// </summary>
    private const int ReturnsFrom = -3, MostIdle = -1;

    private const int UsualIdle = 128 << 10, LargestKept = 32 << 20, FramesToKeep = 120;

    private static readonly List<Block> Free = [];
    private static readonly delegate* unmanaged<int, int, int> SetAllocator;
    private static readonly delegate* unmanaged<nuint, int> ReturnIdle;
    private static int _framesLeft;

    /// <summary>
    /// Configures the allocator, so that it doesn't keep the large blocks of other code either, such as the drawing library.
    /// </summary>
    static PixelBlock()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out var library)) return;
        if (!NativeLibrary.TryGetExport(library, "mallopt", out var set) || !NativeLibrary.TryGetExport(library, "malloc_trim", out var trim)) return;
        SetAllocator = (delegate* unmanaged<int, int, int>)set;
        ReturnIdle = (delegate* unmanaged<nuint, int>)trim;
        ReturnLargeAtOnce();
    }

    /// <summary>
    /// Lets the allocator keep large blocks for a while, because each frame needs a picture of that size again, for example while a page
    /// fades. Otherwise the system would have to clear the memory in each frame.
    /// </summary>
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

    /// <summary>
    /// Makes the allocator's next block of that size use large pages, if the system has them, because providing thousands of small pages
    /// can take longer than a frame.
    /// </summary>
    private static void PrepareBlock(nuint bytes)
    {
        // One large page more than needed, because the last one extends beyond the block.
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

    /// <summary>Copies a part of a picture into an image of its own.</summary>
    public static SKImage Copy(SKPixmap pixels, SKRectI area, SKAlphaType alpha)
    {
        // The rows are copied here, because the drawing library's own copy would keep the full width of the picture's rows.
        return Make(new SKImageInfo(area.Width, area.Height, pixels.ColorType, alpha), block =>
        {
            for (int y = 0; y < area.Height; y++) new ReadOnlySpan<uint>((void*)pixels.GetPixels(area.Left, area.Top + y), area.Width).CopyTo(block[(y * area.Width)..]);
        });
    }

    /// <summary>Creates an image of 32-bit pixels, which <paramref name="write"/> writes into its memory.</summary>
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
