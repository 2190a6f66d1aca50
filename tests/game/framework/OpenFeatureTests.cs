using Tests.Start;

namespace Tests.Screens;

/// <summary>Checks that buttons lead to unlocked features, and that those of locked ones say what is needed.</summary>
public sealed class OpenFeatureTests : GameTest
{
    private static UIManagerContext Context => ProjectManager.I.UI.Context;

    /// <summary>A player who is ahead of his goals must not be sent to a boss whom he has already beaten.</summary>
    [Fact]
    public void A_door_behind_a_boss_who_is_beaten_names_the_reward()
    {
        Play();
        foreach (string key in new[] { "System.Locked.Goal", "System.Locked.Reward" })
        {
            Context.ShowFormationLockedMessage();
            Run(0.1);
            Assert.Equal(Localization.Get(key, Localization.Get("Guide.OldMossback.Title")), World.Find<UIMessageOverlayItem>()!.title!.Text);
            GameStageFactory.Instance.Instances["WhisperMeadow"].Definition.GetLevel(5).SetLevelCleared();
        }
    }

    [Fact]
    public void An_open_feature_opens_and_a_closed_one_says_so()
    {
        Play();
        Assert.Equal((true, true), ((bool)((IProperty)Context["IsGradeLevelUpUnlocked"]!).Value!, (bool)((IProperty)Context["IsMineUnlocked"]!).Value!));
        PingSystem.Ping(null, new UIUnlockRequest(UILockType.GradeLevelUp, false));
        Context.OpenGradeLevelUpDisplay();
        Run(0.1);
        Assert.Null(World.Find<UICharacterUpgradeDisplay>());
        Assert.Equal(Localization.Get("System.Locked.Goal", Localization.Get("Guide.OneFamily.Title")), World.Find<UIMessageOverlayItem>()!.title!.Text);
        PingSystem.Ping(null, new UIUnlockRequest(UILockType.GradeLevelUp, true));
        ((Action)Context["OpenGradeLevelUpDisplay"]!)();
        Run(0.1);
        Assert.NotNull(World.Find<UICharacterUpgradeDisplay>());

        Context.InvokeVillageGuide();
        Context.UnlockAllCharacters();
        int heroes = CharacterFactory.Instance.Instances.Count;
        Context.UnlockAllCharacters();
        Assert.Equal(heroes, CharacterFactory.Instance.Instances.Count);
    }
}
