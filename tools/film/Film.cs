/*
 * Runs ffmpeg to decode the whole film into memory on construction, one byte of grey per cell, and
 * hands out the frames by index to the searches. Save runs ffmpeg again on the film itself, so its
 * pictures have full resolution, and turns cells back into pixels with the scale kept from the
 * constructor.
 */
using System.Diagnostics;

namespace Film;

/// <summary>The frames of a film in grey, scaled down so that a cell is about ten pixels wide.</summary>
internal sealed class Film
{
    public const int FramesPerSecond = 60;

    private const int ShorterSide = 108;

    private readonly List<byte[]> _frames = [];
    private readonly string _file;
    private readonly float _pixelsPerCell;

    public Film(string file, int width, int height)
    {
        _file = file;
        // For 1920x1080, a cell is 1080 / 108 = 10 pixels wide, which gives 192x108 cells.
        _pixelsPerCell = Math.Min(width, height) / (float)ShorterSide;
        (Width, Height) = ((int)(width / _pixelsPerCell), (int)(height / _pixelsPerCell));
        // Passthrough neither doubles nor drops frames, so an index counts the film's own frames.
        using var reader = Start("-i", file, "-vf", $"format=gray,scale={Width}:{Height}:flags=area", "-fps_mode", "passthrough", "-f", "rawvideo", "-");
        var pixels = reader.StandardOutput.BaseStream;
        while (true)
        {
            byte[] frame = new byte[Width * Height];
            // A pipe delivers pieces, so this reads on until a frame is full. A rest shorter than
            // a frame is dropped and ends the loop.
            if (pixels.ReadAtLeast(frame, frame.Length, throwOnEndOfStream: false) < frame.Length) break;
            _frames.Add(frame);
        }
    }

    /// <summary>Size of a frame, in cells.</summary>
    public int Width { get; }

    /// <inheritdoc cref="Width"/>
    public int Height { get; }

    public int Length => _frames.Count;

    public byte[] this[int frame] => _frames[frame];

    /// <summary>Saves a picture that shows the moment's place before, in and after it, side by side.</summary>
    public void Save(Moment moment, string picture)
    {
        const int room = 12;
        int left = ToPixels(Math.Max(0, moment.Left - room)), top = ToPixels(Math.Max(0, moment.Top - room));
        int right = ToPixels(Math.Min(Width, moment.Right + room)), bottom = ToPixels(Math.Min(Height, moment.Bottom + room));
        // Seeking half a frame early makes the frame "before" number 0 of what is read. Before =
        // 120 seeks to 119.5 / 60 = 1.9917 s; with At = 121 and After = 124, the filter then picks
        // 0, 1 and 4.
        double start = Math.Max(0, (moment.Before - 0.5) / FramesPerSecond);
        string frames = $"select=eq(n\\,0)+eq(n\\,{moment.At - moment.Before})+eq(n\\,{moment.After - moment.Before})";
        string crop = $"crop={right - left}:{bottom - top}:{left}:{top}";
        using var writer = Start("-ss", FormattableString.Invariant($"{start:F4}"), "-i", _file,
            "-vf", $"{frames},{crop},tile=3x1:padding=8", "-frames:v", "1", "-y", picture);
        writer.WaitForExit();

        int ToPixels(int cells) => (int)(cells * _pixelsPerCell);
    }

    private static Process Start(params string[] arguments) => Process.Start(new ProcessStartInfo("ffmpeg", ["-nostdin", "-loglevel", "error", .. arguments]) { RedirectStandardOutput = true })!;
}
