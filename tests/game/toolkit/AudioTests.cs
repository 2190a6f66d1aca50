/*
 * Checks music, effects and interface sounds by starting a copy of the "AudioChannels" content,
 * which brings the managers along. Tests then play through a manager or a client object and let
 * time pass with Run. What can be heard is read from the streams and agents in the world, by Heard
 * for music and Playing for effects. Managers are reached through their Instance, so Start must
 * come before their use, and Restart replaces them while the saved settings remain.
 */
using Corvane.EngineTools.SimpleAudioSystem;

namespace Tests.Toolkit;

public sealed class AudioTests : WorldTest
{
    /// <summary>
    /// Decibels are 20 times the base-10 logarithm of the volume, so 0.5 gives about -6.02. Silence
    /// has no logarithm and becomes -80, and volumes above 1 are held at 0 decibels.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(0.5, -6.0206)]
    [InlineData(0, -80)]
    [InlineData(2, 0)]
    public void Volumes_become_decibels(float volume, float decibels)
    {
        SoundMixer.Main.SetVolume("Music.Volume", volume);
        SoundMixer.Main.TryGet("Music.Volume", out float set);
        Assert.Equal(decibels, set, 0.001f);
    }

    [Fact]
    public void Volumes_and_mutes_survive_a_restart()
    {
        Start();
        Assert.Equal((0.75f, 1f, 1f), (MasterAudioManager.Instance!.Settings.Volume, Music.Volume, Music.LastVolume));
        Music.Volume = 0.4f;
        Music.Mute = true;
        // A muted channel reads as 0, while LastVolume keeps 0.4 for the moment the mute is
        // lifted.
        Assert.Equal((0f, 0.4f), (Music.Volume, Music.LastVolume));
        Music.Mute = false;
        Assert.Equal(0.4f, Music.Volume);
        UISoundManager.Instance!.Settings.Volume = 0.3f;
        // Muting after the volume was set leaves two things to save: the mute itself and the 0.3
        // behind it.
        UISoundManager.Instance.Settings.Mute = true;

        Restart();
        Assert.Equal((0.4f, false), (Music.Volume, Music.Mute));
        // The gain of the mixer group shows that the restored mute is really applied and not just
        // reported by the settings.
        Assert.Equal((0f, true, 0f), (UISoundManager.Instance.Settings.Volume, UISoundManager.Instance.Settings.Mute, MixerGroup.Find("UI").Gain));
        UISoundManager.Instance.Settings.Mute = false;
        Assert.Equal(0.3f, UISoundManager.Instance.Settings.Volume);
    }

    [Fact]
    public void A_second_manager_leaves_the_first_alone()
    {
        var first = Start();
        var second = Start();
        Run();
        Assert.Same(first.Find("Music")!.Get<MusicManager>(), MusicManager.Instance);
        first.Destroy();
        Run();
        // The second copy doesn't take over when the first is destroyed, so no manager is ready
        // although one copy is left.
        Assert.False(MusicManager.IsReady);
    }

    [Fact]
    public void The_latest_track_is_heard_and_the_one_before_comes_back()
    {
        Start();
        AudioData home = Content.Get<AudioData>("HomeMusic"), battle = Content.Get<AudioData>("BattleMusic");
        var music = MusicManager.Instance!;
        music.Play(home);
        // Playing the current track again must not start a second stream; Heard would list it
        // twice.
        music.Play(home);
        // Waits until the first fade is over. The fade takes about two seconds, so one second into
        // the next one both tracks stand at 0.5.
        Run(2.1);
        music.Play(battle);
        Run(1);
        Assert.Equal("HomeMusic 0.5, BattleMusic 0.5", Heard());
        // Fades follow game time, so a paused game holds both volumes where they are.
        Clock.TimeScale = 0;
        Run(1);
        Assert.Equal("HomeMusic 0.5, BattleMusic 0.5", Heard());
        Clock.TimeScale = 1;
        Run(1.2);
        Assert.Equal("BattleMusic 1", Heard());
        // Ending the latest track without a fade brings the one below it back at full volume at
        // once.
        music.Stop(battle, 0);
        Assert.Equal("HomeMusic 1", Heard());
        music.Stop(0f);
        Assert.Equal("", Heard());
        music.Play(0f);
        Run();
        Assert.Equal("HomeMusic 1", Heard());
    }

    [Fact]
    public void Music_goes_on_where_it_was_and_leads_to_the_next_piece()
    {
        Start();
        AudioData home = Content.Get<AudioData>("HomeMusic"), battle = Content.Get<AudioData>("BattleMusic");
        var music = MusicManager.Instance!;
        music.Play(home, 0);
        // Leaves ten seconds of the piece. The minute of battle music must not use them up, so
        // after nine more seconds it is still heard and after eleven it has ended.
        Run(home.clip!.Seconds - 10);
        music.Play(battle, 0);
        Run(60);
        music.Stop(battle, 0);
        Run(9);
        Assert.Equal("HomeMusic 1", Heard());
        Run(2);
        Assert.Equal("", Heard());
        // Another track that comes and goes during the rest must not start the piece early.
        music.Play(battle, 0);
        music.Stop(battle, 0);
        Assert.Equal("", Heard());
        Run(home.rest);
        Assert.Equal("HomeMusic 1", Heard());
        // The stream still goes by the name HomeMusic, but it now plays the clip of the next
        // piece.
        Assert.Equal(home.next!.clip, World.FindAll<MusicStream>().Single(static s => s.IsPlaying).source!.Clip);
    }

    [Fact]
    public void A_soft_piece_is_soft_without_a_fade_too()
    {
        Start();
        MusicManager.Instance!.Play(Content.Get<AudioData>("HomeKingdomMusic"), 0);
        // The 0.7 belongs to the track, so it has to hold both for a direct start and for the
        // resumption below.
        Assert.Equal("HomeKingdomMusic 0.7", Heard());
        MusicManager.Instance.Stop(0f);
        MusicManager.Instance.Play(0f);
        Assert.Equal("HomeKingdomMusic 0.7", Heard());
    }

    [Fact]
    public void A_client_waits_for_its_manager_and_takes_its_track_along()
    {
        var client = new SceneObject("Client");
        client.Add(new MusicClient { track = Content.Get<AudioData>("HomeMusic"), playOnEnable = true, stopOnDisable = true });
        // The client is enabled before there is any manager, so its wish to play has to wait until
        // one appears.
        Run();
        Start();
        Run();
        Assert.Equal("HomeMusic 1", Heard());
        client.ActiveSelf = false;
        Run();
        Assert.Equal("", Heard());
    }

    [Fact]
    public void A_track_goes_on_as_long_as_one_of_its_screens_is_open()
    {
        Start();
        SceneObject first = Screen(), second = Screen();
        // Two clients hold the same track. It may end just when the last of them is gone or
        // hidden.
        first.Destroy();
        Run();
        Assert.Equal("ArenaMusic 1", Heard());
        second.ActiveSelf = false;
        Assert.Equal("", Heard());

        static SceneObject Screen()
        {
            var screen = new SceneObject("Screen");
            screen.Add(new MusicClient { track = Content.Get<AudioData>("ArenaMusic"), playOnEnable = true, stopOnDisable = true });
            return screen;
        }
    }

    [Fact]
    public void The_same_effect_is_not_started_twice_at_once()
    {
        Start();
        var clients = Enumerable.Range(0, 3).Select(_ => Client("HitSound")).ToList();
        Run();
        // Three clients ask in the same moment, yet one sound is started. The later client reuses
        // the same agent, hidden ones included in the search.
        Assert.Equal(1, Playing());
        Run(0.3);
        Client("HitSound");
        Run();
        Assert.Single(World.FindAll<SoundEffectAgent>(includeHidden: true));

        // By now, the agent plays for another client.
        clients[0].Owner.ActiveSelf = false;
        // Hiding the first client must not silence a sound that the agent now plays for someone
        // else.
        Assert.Equal(1, Playing());
    }

    [Fact]
    public void An_effect_is_heard_again_after_its_channel_was_hidden()
    {
        Start();
        var (manager, hit) = (SoundEffectManager.Instance!, Content.Get<AudioData>("HitSound"));
        Assert.True(manager.Play(hit));
        // Hiding the channel interrupts the sound. The agent must not count as busy ever after, or
        // the second Play would be refused.
        manager.Owner.ActiveSelf = false;
        manager.Owner.ActiveSelf = true;
        Run(1);
        Assert.True(manager.Play(hit));
    }

    [Fact]
    public void A_looping_effect_ends_with_its_object()
    {
        Start();
        var client = Client("HitSound", loops: true);
        // Three seconds of waiting show that the sound is repeated and doesn't simply run out.
        Run(3);
        Assert.Equal(1, Playing());
        client.Owner.ActiveSelf = false;
        Assert.Equal(0, Playing());
        client.Owner.ActiveSelf = true;
        Assert.Equal(1, Playing());
    }

    [Fact]
    public void A_new_sound_of_the_interface_cuts_off_the_last()
    {
        Start();
        var client = new SceneObject("Client").Add(new UISoundClient());
        client.Invoke(Content.Get<AudioData>("ClickSound"));
        client.Invoke(Content.Get<AudioData>("CoinSound"));
        // Both sounds share one source, so the later clip replaces the earlier one.
        Assert.Equal(("coin", true), (UISoundManager.Instance!.source!.Clip!.Name, UISoundManager.Instance.source.IsPlaying));
    }

    private static MusicSettings Music => MusicManager.Instance!.Settings;

    private static SceneObject Start()
    {
        var channels = Content.Get<SceneObject>("AudioChannels").Copy();
        Run();
        return channels;
    }

    private static void Restart()
    {
        // Iterates over a copy, because destroying a root may change the list of roots.
        foreach (var root in World.Roots.ToArray()) root.Destroy();
        Run();
        // Puts the mixer back to full volume, so that what is heard after Start comes from the
        // saved settings and not from values the mixer still held.
        foreach (var group in new[] { "Music", "UI" }) SoundMixer.Main.Set(group + ".Volume", 0);
        Start();
    }

    private static SoundEffectClient Client(string sound, bool loops = false)
    {
        // A looping sound gets data of its own around the same clip, since setting isLoop on the
        // shared content would change it for other users.
        var data = loops ? new AudioData { clip = Content.Get<AudioData>(sound).clip, isLoop = true } : Content.Get<AudioData>(sound);
        return new SceneObject("Client").Add(new SoundEffectClient { soundData = data, playOnStart = true });
    }

    private static int Playing() => World.FindAll<SoundEffectAgent>().Count(static a => a.source!.IsPlaying);

    /// <summary>
    /// Lists the tracks that sound, with volumes rounded to one decimal so that the length of a
    /// frame doesn't matter in a fade. Silence gives an empty string.
    /// </summary>
    private static string Heard() => string.Join(", ", World.FindAll<MusicStream>().Where(static s => s.source!.IsPlaying && s.Exists)
        .Select(static s => $"{s.TrackData} {MathF.Round(s.source!.Volume, 1)}"));
}
