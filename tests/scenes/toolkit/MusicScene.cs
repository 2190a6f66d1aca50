/*
 * Plays two tracks through MusicManager and checks how one gives way to the other, how the first
 * returns when the second is stopped, and that muting silences the Music group. The waits between
 * steps matter, since the checks measure volumes during and after each change.
 */
using Corvane.EngineTools.SimpleAudioSystem;
using Engine;

namespace Scenes.Toolkit;

/// <summary>Tracks that take turns, and the channels' volumes.</summary>
public sealed class MusicScene : PartsScene
{
    public MusicScene()
    {
        Content.Get<SceneObject>("AudioChannels").Copy(Root);
        AudioData home = Content.Get<AudioData>("HomeMusic"), battle = Content.Get<AudioData>("BattleMusic");
        AddButton("Home", () => MusicManager.Instance!.Play(home));
        AddButton("Battle", () => MusicManager.Instance!.Play(battle));
        AddButton("End of battle", () => MusicManager.Instance!.Stop(battle));
        AddButton("Mute", () => MusicManager.Instance!.Settings.Mute = !MusicManager.Instance.Settings.Mute);

        AddStep("Home", () => Tap("Home"), 0.1);
        AddCheck("the button is heard", static () => UISoundManager.Instance!.source!.Clip?.Name == "click");
        AddStep("Wait for the full volume", () => { }, 2.1);
        AddStep("Battle", () => Tap("Battle"), 1);
        // Taken 1 after the tap, while the old track sinks and the new one rises, so both must be
        // near the middle.
        AddCheck("both are heard", () => Volumes() is [> 0.3f and < 0.7f, > 0.3f and < 0.7f]);
        AddStep("Wait", () => { }, 1.5);
        AddCheck("only the battle is heard", () => Volumes() is [1]);
        AddStep("End of battle", () => Tap("End of battle"), 2.5);
        // Counts the streams as well, because Volumes leaves out one that has stopped but still
        // exists.
        AddCheck("home is back", () => Volumes() is [1] && World.FindAll<MusicStream>().Count == 1);
        AddStep("Mute", () => Tap("Mute"));
        AddCheck("the channel is silent", () => MixerGroup.Find("Music").Gain == 0);
    }

    /// <summary>
    /// Silent streams are dropped, so the array's length tells how many are playing: [1] means a
    /// single track at full volume.
    /// </summary>
    private static float[] Volumes() => [.. World.FindAll<MusicStream>().Where(static s => s.source!.IsPlaying).Select(static s => s.source!.Volume)];
}
