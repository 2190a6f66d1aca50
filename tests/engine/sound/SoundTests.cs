/*
 * Checks sound sources, mixer volumes and the reading of sound files. The constructor points
 * Content.Root to a temporary folder holding a generated clip of half a second, and Dispose puts
 * the static settings back. Without a device a source ends by its own reckoning of time. Where the
 * calls to the output matter, a test sets the fake Device, which records gains and stops.
 */
using Tests;

namespace Engine.Tests.Sound;

public sealed class SoundTests : WorldTest
{
    private const int Rate = 8000;

    /// <summary>
    /// Read before the constructor body changes Content.Root. Dispose restores it, and the music
    /// test finds the real files through it.
    /// </summary>
    private readonly string _formerRoot = Content.Root;
    private readonly string _root = Directory.CreateTempSubdirectory("sounds").FullName;

    public SoundTests()
    {
        Content.Root = _root;
        WriteWav("beep", 0.5);
    }

    [Fact]
    public void One_shot_ends_by_its_length_without_a_device()
    {
        var source = Add(new SoundSource { Clip = SoundClip.Find("beep") });
        Assert.False(source.IsPlaying);
        source.Play();
        // Sound follows real time: with the game clock stopped the clip still ends, after 0.4 +
        // 0.15 seconds against a length of 0.5.
        Clock.TimeScale = 0;
        Run(0.4);
        Assert.True(source.IsPlaying);
        Run(0.15);
        Assert.False(source.IsPlaying);
        source.Loops = true;
        source.Play();
        Run(5);
        Assert.True(source.IsPlaying);
        source.Owner.ActiveSelf = false;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_paused_clip_goes_on_where_it_was()
    {
        // Half the pitch doubles the length to 1 second. 0.8 seconds pass before the pause, whose
        // 5 seconds don't count; after 0.15 more it is at 0.95 and still playing, after another
        // 0.1 it has ended.
        var source = Add(new SoundSource { Clip = SoundClip.Find("beep"), Pitch = 0.5f });
        source.Play();
        Run(0.8);
        source.Pause();
        Run(5);
        Assert.Equal((false, true), (source.IsPlaying, source.IsPaused));
        source.Resume();
        Run(0.15);
        Assert.True(source.IsPlaying);
        Run(0.1);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Volume_and_groups_set_the_loudness()
    {
        var device = new Device();
        SoundSource.Device = device;
        var source = Add(new SoundSource { Clip = SoundClip.Find("beep"), Loops = true, Volume = 0.5f, Group = MixerGroup.Find("Music") });
        source.Play();
        // Volumes are in decibels, and -20 is a factor of 0.1. The source, its group and the
        // master multiply to 0.5 * 0.1 * 0.1 = 0.005.
        Assert.True(SoundMixer.Main.Set("Music.Volume", -20) && SoundMixer.Main.Set("Master.Volume", -20));
        Run();
        Assert.Equal(0.005f, device.Gains[^1], 0.0001f);
        SoundMixer.Main.Set("Master.Volume", -80);
        Run();
        // At -80 the gain is exactly zero and not merely the tiny value that the decibel formula
        // would give.
        Assert.Equal(0, device.Gains[^1]);
        // A volume that is changed during a pause applies as soon as the sound continues.
        source.Pause();
        SoundMixer.Main.Set("Master.Volume", 0);
        source.Resume();
        // No Run comes before this check, so Resume itself has to hand the new gain to the device:
        // 0.5 * 0.1 * 1.
        Assert.Equal(0.05f, device.Gains[^1], 0.001f);
        // An unknown name is reported by the result and is not created by the attempt to set it.
        Assert.False(SoundMixer.Main.Set("Nobody.Volume", 0) || SoundMixer.Main.TryGet("Nobody.Volume", out _));
    }

    [Fact]
    public void A_loop_goes_on_until_it_is_stopped_even_if_the_next_clip_will_not_loop()
    {
        var device = new Device();
        SoundSource.Device = device;
        var source = Add(new SoundSource { Clip = SoundClip.Find("beep"), Loops = true });
        source.Play();
        Run(2);
        // Loops is taken over by Play, so the running sound keeps looping. After Stop the next
        // Play uses the new value and ends within the second.
        source.Loops = false;
        Run();
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.Equal(1, device.Stopped);
        source.Play();
        Run(1);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Too_many_sounds_silence_the_oldest()
    {
        var device = new Device();
        SoundSource.Device = device;
        for (int i = 0; i < SoundSource.MostVoices + 2; i++) Add(new SoundSource { Clip = SoundClip.Find("beep") }).Play();
        // Each Play reaches the device and adds one gain, and the two beyond the limit each stop
        // an earlier voice.
        Assert.Equal((SoundSource.MostVoices + 2, 2), (device.Gains.Count, device.Stopped));
    }

    [Fact]
    public void Broken_wav_is_refused_and_a_missing_one_is_silent()
    {
        using (var reader = SoundClip.Find("beep").Open())
        {
            var samples = new float[Rate];
            // The buffer has room for a whole second, but the clip fills half of it, and Read
            // returns the number of samples it had.
            Assert.Equal(Rate / 2, reader.Read(samples));
            // Samples are scaled to the range of -1 to 1: 16384 / 32768 = 0.5.
            Assert.Equal(0.5f, samples[100], 0.01f);
        }
        // The file breaks off right after the name of its data chunk, with no format chunk before
        // it. Find already refuses it, while for a missing file Find returns a clip that just
        // doesn't play.
        File.WriteAllBytes(Path.Combine(_root, "sounds", "broken.wav"), "RIFF0000WAVEdata"u8.ToArray());
        Assert.Throws<InvalidDataException>(() => SoundClip.Find("broken"));
        var source = Add(new SoundSource { Clip = SoundClip.Find("nobody") });
        source.Play();
        Assert.False(source.IsPlaying);
    }

    protected override void Dispose(bool disposing)
    {
        // Device and Content.Root are static, so left as they are they would reach into later
        // tests.
        SoundSource.Device = null;
        Content.Root = _formerRoot;
        Directory.Delete(_root, true);
    }

    private static SoundSource Add(SoundSource source)
    {
        _ = new SceneObject("Speaker", null, null, source);
        return source;
    }

    [Fact]
    public void Music_can_go_on_from_anywhere_also_shortly_before_its_end()
    {
        float[] samples = new float[1000];
        // Uses the former root because Content.Root now points to the temporary folder.
        foreach (string file in Directory.GetFiles(Path.Combine(_formerRoot, "sounds"), "music-*.ogg"))
        {
            using var reader = SoundReader.Open(file);
            for (double second = reader.Seconds - 3; second < reader.Seconds; second += 0.2)
            {
                long wanted = (long)(second * reader.Rate);
                reader.Position = wanted;
                // A seek may land up to three seconds early but not behind the wanted place, and
                // there must be something left to read from there.
                Assert.InRange(reader.Position, wanted - 3 * reader.Rate, wanted);
                Assert.True(reader.Read(samples) > 0);
            }
        }
    }

    private void WriteWav(string name, double seconds)
    {
        Directory.CreateDirectory(Path.Combine(_root, "sounds"));
        using var file = new BinaryWriter(File.Create(Path.Combine(_root, "sounds", name + ".wav")));
        // Two bytes for each sample of 16 bits on one channel: 8000 * 0.5 * 2 = 8000 bytes for the
        // beep.
        int size = (int)(Rate * seconds) * 2;
        file.Write("RIFF"u8);
        // The RIFF size counts what follows it: 36 bytes of header and the samples. BinaryWriter
        // writes the little-endian numbers that the format needs.
        file.Write(36 + size);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)1);
        file.Write(Rate);
        file.Write(Rate * 2);
        file.Write((short)2);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(size);
        for (int i = 0; i < size / 2; i++) file.Write((short)16384);
    }

    /// <summary>
    /// Plays both the device and all its voices. Starting gains and later changes go into the same
    /// list, so the last entry is the gain now in force.
    /// </summary>
    private sealed class Device : ISoundDevice, ISoundVoice
    {
        public List<float> Gains = [];
        public int Stopped;

        public ISoundVoice Play(SoundClip clip, bool loops, float gain, float pitch)
        {
            Gains.Add(gain);
            return this;
        }

        public void SetGain(float gain) => Gains.Add(gain);

        public void SetPaused(bool isPaused) { }

        public void Stop() => Stopped++;
    }
}
