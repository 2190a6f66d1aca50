namespace Engine;

/// <summary>
/// Volume of the groups of sounds. Each group has one parameter in decibels: "Master.Volume", "Music.Volume", "Sound.Volume", "UI.Volume".
/// </summary>
public sealed class SoundMixer
{
    /// <summary>Volume, in decibels, at or below which a group is silent.</summary>
    public const float Silence = -80;

    private readonly Dictionary<string, MixerGroup> _parameters = new(StringComparer.Ordinal);

    private SoundMixer()
    {
        var master = Add("Master", null);
        foreach (string name in new[] { "Music", "Sound", "UI" }) Add(name, master);
        World.Resetting += () =>
        {
            foreach (var group in Groups) group.Decibels = 0;
        };
    }

    public static SoundMixer Main { get; } = new();

    public IReadOnlyCollection<MixerGroup> Groups => _parameters.Values;

    /// <summary>Sets a group's volume. Returns false if there is no such parameter.</summary>
    public bool Set(string parameter, float decibels)
    {
        if (!_parameters.TryGetValue(parameter, out var group)) return false;
        group.Decibels = decibels;
        return true;
    }

    /// <summary>Reads a group's volume. Returns false if there is no such parameter.</summary>
    public bool TryGet(string parameter, out float decibels)
    {
        bool isKnown = _parameters.TryGetValue(parameter, out var group);
        decibels = group?.Decibels ?? 0;
        return isKnown;
    }

    private MixerGroup Add(string name, MixerGroup? parent)
    {
        var group = new MixerGroup(this, name, parent);
        _parameters.Add(name + ".Volume", group);
        return group;
    }
}

/// <summary>Sounds whose volume is changed together.</summary>
public sealed class MixerGroup
{
    internal MixerGroup(SoundMixer mixer, string name, MixerGroup? parent) => (Mixer, Name, Parent) = (mixer, name, parent);

    public SoundMixer Mixer { get; }

    public string Name { get; }

    public MixerGroup? Parent { get; }

    /// <summary>Factor for the group's sounds, including that of the groups above it.</summary>
    public float Gain => (Decibels <= SoundMixer.Silence ? 0 : MathF.Pow(10, Decibels / 20)) * (Parent?.Gain ?? 1);

    internal float Decibels { get; set; }

    /// <summary>Returns the group "Master", "Music", "Sound" or "UI". Throws an exception for any other name.</summary>
    public static MixerGroup Find(string name) => SoundMixer.Main.Groups.FirstOrDefault(g => g.Name == name)
        ?? throw new KeyNotFoundException($"The mixer has no group named {name}");

    public override string ToString() => Name;
}
