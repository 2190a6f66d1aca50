namespace Engine;

/// <summary>
/// A sound file, named by its path below "content/sounds" without extension. Its length is known even without a sound device. A missing
/// sound is silent and 0 seconds long, and is reported once.
/// </summary>
public sealed class SoundClip
{
    private const double MostKeptSeconds = 6;

    private static readonly Dictionary<string, SoundClip> Known = new(StringComparer.Ordinal);

    private readonly string? _file;
    private float[]? _samples;

    static SoundClip() => World.Resetting += Known.Clear;

    private SoundClip(string name)
    {
        Name = name;
        string path = Path.Combine(Content.Root, "sounds", name);
        _file = new[] { path + ".ogg", path + ".wav" }.FirstOrDefault(File.Exists);
        if (_file == null)
        {
            Log.Warning($"[{nameof(SoundClip)}.{nameof(Find)}] no sound named {name}");
            return;
        }
        (Seconds, Channels, Rate) = SoundReader.Measure(_file);
    }

    public string Name { get; }

    public double Seconds { get; }

    public int Channels { get; } = 1;

    /// <summary>Samples per second in each channel.</summary>
    public int Rate { get; } = 44100;

    public bool IsMissing => _file == null;

    public static SoundClip Find(string name)
    {
        if (!Known.TryGetValue(name, out var clip)) Known[name] = clip = new SoundClip(name);
        return clip;
    }

    /// <summary>Opens the sound at its beginning. Short sounds are decoded once and kept; long ones are read while they play.</summary>
    public SoundReader Open()
    {
        if (_file == null) return new KeptSound([], Channels, Rate);
        if (Seconds > MostKeptSeconds) return SoundReader.Open(_file);
        return new KeptSound(_samples ??= ReadAll(_file), Channels, Rate);
    }

    public override string ToString() => Name;

    private static float[] ReadAll(string file)
    {
        using var reader = SoundReader.Open(file);
        // The length in a header may be a little off.
        var samples = new float[(int)(reader.Seconds * reader.Rate + 4096) * reader.Channels];
        int count = 0;
        while (reader.Read(samples.AsSpan(count)) is > 0 and var read) count += read;
        return samples[..count];
    }
}
