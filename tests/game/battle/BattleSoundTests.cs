using Autoplay;
using Scenes.Game;

namespace Tests.Game.Battle;

/// <summary>Tests the sounds of battles in the real game, at home with one lane.</summary>
public sealed class BattleSoundTests : WorldTest, ISoundDevice, ISoundVoice
{
    private readonly string _folder = Directory.CreateTempSubdirectory("sounds").FullName;
    private readonly List<(string Name, double At)> _heard = [];

    [Fact]
    public void The_lane_that_is_looked_at_is_heard_and_never_drowns_out_everything()
    {
        World.Reset();
        using var game = new GameRun(_folder, seed: 1);
        SoundSource.Device = this;
        new Script(game.Host).Run(new StringReader("home\nwait 20"));
        Assert.All(_heard, first => Assert.True(_heard.Count(s => s.At >= first.At && s.At < first.At + 1) <= 6));
        Assert.Superset(new HashSet<string> { "hit", "hit-2", "hit-3", "hit-4", "foe-falls", "music-home" }, _heard.Select(static s => s.Name).ToHashSet());

        // A hero's page covers the lane.
        SettingHub.I.UI.OpenCharacterDetailPopup(CharacterFactory.Instance.Instances["Bram"], null);
        Run(1);
        _heard.Clear();
        Run(5);
        Assert.Empty(_heard);
    }

    /// <summary>A lane that has come to its land's end meets the last boss every half a minute.</summary>
    [Fact]
    public void A_boss_who_is_beaten_again_is_no_news_and_lets_no_gems_fly()
    {
        World.Reset();
        using var game = new GameRun(_folder, seed: 1);
        SoundSource.Device = this;
        new Script(game.Host).Play(new StringReader("home\nwait 2"));
        // The fights must not depend on what was drawn at the start.
        Chance.Seed(1);
        string[] party = ["Bram", "Odile", "Nyx"];
        foreach (string id in party) GameScene.Own(id).SetLevel(199);
        GameScene.Send("Lane0", "WhisperMeadow", 59, party);
        var stage = GameStageFactory.Instance.Instances["WhisperMeadow"];
        for (long victories = stage.TotalClearCount; stage.TotalClearCount < victories + 3;) Run(1);
        Run(3);
        Assert.Equal(["gem", "victory"], _heard.Select(static s => s.Name).Where(static n => n is "gem" or "victory").Order());
        game.Host.Close();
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
        Directory.Delete(_folder, true);
    }
}
