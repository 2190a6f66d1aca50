using System.Buffers.Binary;
using NVorbis;

namespace Engine;

/// <summary>Reads the samples of a sound, from -1 to 1. Those of the channels alternate.</summary>
public abstract class SoundReader : IDisposable
{
    public int Channels { get; protected init; } = 1;

    public int Rate { get; protected init; } = 44100;

    public double Seconds { get; protected init; }

    /// <summary>Opens an Ogg Vorbis file, or a WAV file with 16-bit samples.</summary>
    public static SoundReader Open(string file) => file.EndsWith(".ogg", StringComparison.Ordinal) ? new OggSound(file) : WavFile.Read(file);

    /// <summary>Returns the properties of a sound file that a clip needs before it plays.</summary>
    public static (double Seconds, int Channels, int Rate) Measure(string file)
    {
        if (file.EndsWith(".ogg", StringComparison.Ordinal)) return OggSound.Measure(file);
        using var sound = WavFile.Read(file);
        return (sound.Seconds, sound.Channels, sound.Rate);
    }

    /// <summary>Reads the next samples and returns their number; 0 at the end.</summary>
    public abstract int Read(Span<float> samples);

    /// <summary>
    /// Position of the next sample, counted in one channel. Setting it to the last seconds of a long file may lead to a slightly earlier
    /// position.
    /// </summary>
    public abstract long Position { get; set; }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing) { }
}

internal sealed class OggSound : SoundReader
{
    private readonly VorbisReader _reader;

    public OggSound(string file)
    {
        _reader = new VorbisReader(file);
        (Channels, Rate, Seconds) = (_reader.Channels, _reader.SampleRate, _reader.TotalTime.TotalSeconds);
    }

    /// <summary>
    /// Reads the properties from the first and the last page of the file, because preparing to decode it takes a hundred times as long.
    /// </summary>
    public static new (double Seconds, int Channels, int Rate) Measure(string file)
    {
        const int firstPacket = 28, longestPage = 65_307;
        ReadOnlySpan<byte> page = "OggS"u8, header = "\u0001vorbis"u8;
        using var stream = File.OpenRead(file);
        byte[] bytes = new byte[Math.Min(stream.Length, longestPage)];
        stream.ReadExactly(bytes);
        if (bytes.Length < firstPacket + 16 || !bytes.AsSpan().StartsWith(page) || !bytes.AsSpan(firstPacket).StartsWith(header))
            throw new InvalidDataException($"{Path.GetFileName(file)} is no Ogg Vorbis file");
        int channels = bytes[firstPacket + 11], rate = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(firstPacket + 12));
        stream.Seek(-bytes.Length, SeekOrigin.End);
        stream.ReadExactly(bytes);
        long samples = BinaryPrimitives.ReadInt64LittleEndian(bytes.AsSpan(bytes.AsSpan().LastIndexOf(page) + 6));
        return (samples / (double)rate, channels, rate);
    }

    public override int Read(Span<float> samples) => _reader.ReadSamples(samples[..(samples.Length / Channels * Channels)]);

    public override long Position
    {
        get => _reader.SamplePosition;
        set
        {
            while (!TryGoTo(value)) value = Math.Max(0, value - Rate);
        }
    }

    protected override void Dispose(bool disposing) => _reader.Dispose();

    /// <summary>Moves to a position. Returns false if the library can't find it, as in the last pages of many files.</summary>
    private bool TryGoTo(long position)
    {
        try
        {
            _reader.SamplePosition = position;
            return true;
        }
        catch (InvalidDataException) when (position > 0)
        {
            return false;
        }
    }
}

internal sealed class KeptSound : SoundReader
{
    private readonly float[] _samples;
    private int _at;

    public KeptSound(float[] samples, int channels, int rate)
    {
        _samples = samples;
        (Channels, Rate, Seconds) = (channels, rate, samples.Length / (double)channels / rate);
    }

    public override int Read(Span<float> samples)
    {
        int count = Math.Min(samples.Length, _samples.Length - _at);
        _samples.AsSpan(_at, count).CopyTo(samples);
        _at += count;
        return count;
    }

    public override long Position
    {
        get => _at / Channels;
        set => _at = (int)Math.Min(value * Channels, _samples.Length);
    }
}

internal static class WavFile
{
    public static SoundReader Read(string file)
    {
        ReadOnlySpan<byte> bytes = File.ReadAllBytes(file);
        if (bytes.Length < 12 || !bytes[..4].SequenceEqual("RIFF"u8) || !bytes[8..12].SequenceEqual("WAVE"u8)) throw Fault(file);
        int channels = 0, rate = 0;
        for (var rest = bytes[12..]; rest.Length >= 8;)
        {
            var id = rest[..4];
            int size = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]), (uint)rest.Length - 8);
            var body = rest.Slice(8, size);
            if (id.SequenceEqual("fmt "u8) && size >= 16)
            {
                (channels, rate) = (BinaryPrimitives.ReadInt16LittleEndian(body[2..]), BinaryPrimitives.ReadInt32LittleEndian(body[4..]));
                if (BinaryPrimitives.ReadInt16LittleEndian(body[14..]) != 16) throw Fault(file);
            }
            else if (id.SequenceEqual("data"u8) && channels > 0 && rate > 0)
            {
                var samples = new float[size / 2];
                for (int i = 0; i < samples.Length; i++) samples[i] = BinaryPrimitives.ReadInt16LittleEndian(body[(i * 2)..]) / 32768f;
                return new KeptSound(samples, channels, rate);
            }
            rest = rest[Math.Min(8 + size + (size & 1), rest.Length)..];
        }
        throw Fault(file);
    }

    private static InvalidDataException Fault(string file) => new($"{Path.GetFileName(file)} is no WAV file with 16-bit samples");
}
