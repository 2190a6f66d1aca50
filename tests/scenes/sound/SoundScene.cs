/*
 * Adds one step for each ogg file in the sounds folder, which plays the clip and shows its name
 * and length. Two sources are shared by the steps, a looping one for music and one for effects.
 */
namespace Scenes.Sound;

/// <summary>Plays every sound of the game.</summary>
public sealed class SoundScene : TestScene
{
    public SoundScene()
    {
        ShowWorld(500);
        var title = Add(new WorldText { Text = { Size = 40 } });
        var music = Add(new SoundSource { Loops = true, Group = MixerGroup.Find("Music") });
        var effect = Add(new SoundSource { Group = MixerGroup.Find("Sound") });
        string folder = Path.Combine(Content.Root, "sounds");
        // The file system promises no order, so sorting by ordinal keeps the steps the same on
        // each machine.
        foreach (string file in Directory.GetFiles(folder, "*.ogg").Order(StringComparer.Ordinal))
        {
            var clip = SoundClip.Find(Path.GetFileNameWithoutExtension(file));
            // Clips whose name starts with "music" share one source, so a new piece takes the
            // place of the last while effects sound over it.
            var source = clip.Name.StartsWith("music", StringComparison.Ordinal) ? music : effect;
            AddStep(clip.Name, () =>
            {
                source.Clip = clip;
                source.Play();
                title.Text.Text = $"{clip.Name}\n{clip.Seconds:0.0} s";
            }, 0.1);
        }
        AddStep("Stop the music", music.Stop);
        AddCheck("it has stopped", () => !music.IsPlaying);
    }
}
