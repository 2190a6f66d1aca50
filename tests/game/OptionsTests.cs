using Autoplay;
using Corvane.EngineTools.SimpleAudioSystem;

namespace Tests.Game.Screens;

/// <summary>Settings in the real game, over two starts.</summary>
public sealed class OptionsTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("options").FullName;

    [Fact]
    public void What_the_player_sets_holds_across_a_restart()
    {
        Play("home", static () =>
        {
            var tab = OpenTab();
            tab.SetNextLanguage();
            Assert.Equal((DeviceLanguage.Korean, "설정"), (Localization.Language, World.Find("SettingsPopup/Window/Header/Title")!.Get<Label>()!.Text));

            tab.OnMusicVolumeChange(0.4f);
            tab.OnMusicMutedChange(true);
            tab.OnMusicMutedChange(false);
            Assert.Equal(0.4f, MusicManager.Instance!.Settings.Volume, 3);
            tab.OnMusicVolumeChange(0);
            Assert.True(MusicManager.Instance.Settings.Mute);
            tab.OnMusicMutedChange(false);
            Assert.Equal(1, MusicManager.Instance.Settings.Volume);
            tab.OnMusicVolumeChange(0.3f);
            tab.OnSoundVolumeChange(0.2f);
            Assert.Equal((0.2f, 0.2f), (SoundEffectManager.Instance!.Settings.Volume, UISoundManager.Instance!.Settings.Volume));
            tab.OnSoundMutedChange(true);

            int usual = Application.TargetFrameRate;
            tab.OnPowerSaverToggle(true);
            tab.OnPowerSaverToggle(true);
            Run(0.1);
            Assert.Equal((SettingHub.I.Preferences.targetFrameRateOnPowerSaver, false), (Application.TargetFrameRate, App.Instance.skillFiringDirection.HasParticle));
            tab.OnPowerSaverToggle(false);
            Run(0.1);
            Assert.Equal((usual, true), (Application.TargetFrameRate, App.Instance.skillFiringDirection.HasParticle));
            tab.OnPowerSaverToggle(true);
        });
        Play("until Touch 20\ntap Touch", static () =>
        {
            Assert.Equal(DeviceLanguage.Korean, Localization.Language);
            Assert.Equal(0.3f, MusicManager.Instance!.Settings.Volume, 3);
            Assert.Equal((true, true), (SoundEffectManager.Instance!.Settings.Mute, UISoundManager.Instance!.Settings.Mute));
            Assert.Equal(SettingHub.I.Preferences.targetFrameRateOnPowerSaver, Application.TargetFrameRate);
        });
    }

    [Fact]
    public void The_screen_saver_comes_when_nobody_is_there_and_goes_at_the_end_of_its_slider() => Play("home\nkey A", static () =>
    {
        (SettingHub.I.Preferences.inputSaverInterval, ProjectManager.I.Preferences.UseAutoScreenSaver) = (5, true);
        Run(3);
        InputQueue.Post(new InputEvent { Kind = InputKind.KeyDown, Key = "A" });
        Run(4);
        Assert.False(UIScreenSaverPopup.IsValid);
        Run(2);
        Assert.True(UIScreenSaverPopup.IsValid);
        var saver = UIScreenSaverPopup.Instance!;
        saver.slider!.Value = 0.85f;
        Run(0.5);
        Assert.Equal(0, saver.slider.Value);

        int gained = saver.targetCurrencyTable[1].AggregatedCurrencyAmount;
        var gems = Corvane.Halcyte.FactoryTypes.CurrencyFactory.Instance.Instances["Gem"];
        gems.SetAmount(gems.Amount + 100);
        gems.SetAmount(gems.Amount - 30);
        Assert.Equal(gained + 100, saver.targetCurrencyTable[1].AggregatedCurrencyAmount);
        InputQueue.Post(new InputEvent { Kind = InputKind.KeyDown, Key = "Escape" });
        Run(0.5);
        Assert.True(UIScreenSaverPopup.IsValid);
        saver.slider.Value = 1;
        Run(0.1);
        Assert.False(UIScreenSaverPopup.IsValid);
        Assert.InRange(ProjectManager.I.Preferences.AutoScreenSaverDelta, 0, 1);
    });

    [Fact]
    public void Home_has_its_music_and_so_has_a_battle_that_is_looked_at() => Play("home", static () =>
    {
        static string Heard() => World.FindAll<MusicStream>().Single(static s => s.IsPlaying).TrackData!.Id;
        Assert.Equal("HomeMusic", Heard());
        Pointer.Tap(World.Find("View/Battle")!);
        Run(1);
        Assert.Equal("BattleMusic", Heard());
        World.Find<UITourDetailDisplay>()!.OnExitClick();
        Run(4);
        Assert.Equal("HomeMusic", Heard());
    });

    protected override void Dispose(bool disposing)
    {
        Directory.Delete(_folder, true);
        // Later tests read the settings anew, without the changes of these tests.
        Content.Root = Content.Root;
    }

    private static UISettingsPopupTabGeneral OpenTab()
    {
        SettingHub.I.UI.OpenSettingsPopup();
        Run(0.5);
        return World.Find<UISettingsPopupTabGeneral>()!;
    }

    private void Play(string script, Action look)
    {
        World.Reset();
        using var game = new GameRun(_folder, seed: 1);
        new Script(game.Host).Run(new StringReader(script + "\nuntil ToursWindow 10\nwait 1"));
        look();
        Run(2);
    }
}
