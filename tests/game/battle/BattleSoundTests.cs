using Corvane.EngineTools.SimpleAudioSystem;
using Scenes.Game;

namespace Tests.Game.Battle;

/// <summary>Two lanes fight on the home screen.</summary>
public sealed class BattleSoundTests : GameTest, ISoundDevice, ISoundVoice
{
    private readonly List<(string Name, double At)> _heard = [];

    public BattleSoundTests() : base(true)
    {
        SoundSource.Device = this;
        _ = Content.Get<SceneObject>("AudioChannels").Copy();
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Lirael", "Nyx", "Aldous");
        GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Odile");
        SettingHub.I.UI.OpenToursWindow();
        Game.Step(4);
    }

    [Fact]
    public void The_lane_that_is_looked_at_is_heard_and_never_drowns_out_everything()
    {
        _heard.Clear();
        Game.Step(20);
        Assert.All(_heard, first => Assert.True(_heard.Count(s => s.At >= first.At && s.At < first.At + 1) <= 6));
        Assert.Superset(new HashSet<string> { "hit", "hit-2", "hit-3", "hit-4", "foe-falls" }, _heard.Select(static s => s.Name).ToHashSet());

        // Someone's page lies over both.
        SettingHub.I.UI.OpenCharacterDetailPopup(GameScene.Own("Bram"), null);
        Game.Step(1);
        _heard.Clear();
        Game.Step(5);
        Assert.Empty(_heard);
    }

    ISoundVoice ISoundDevice.Play(SoundClip clip, bool loops, float gain, float pitch)
    {
        _heard.Add((clip.Name, Clock.RealSeconds));
        return this;
    }

    void ISoundVoice.SetGain(float gain) { }
    void ISoundVoice.SetPaused(bool isPaused) { }
    void ISoundVoice.Stop() { }

    protected override void Dispose(bool disposing)
    {
        SoundSource.Device = null;
        base.Dispose(disposing);
    }
}
