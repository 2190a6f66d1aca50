/*
 * Checks battle passes through the running game: how stage, account and party progress opens
 * rewards, how claims pay out, and how marks lead the player to what is waiting. A test starts
 * with Play, changes progress directly, lets Run pass some time so that passes and pages can
 * follow, and then compares levels, amounts or scene objects. Helpers such as Play, Run, Pass and
 * Amount come from StoreTest, and progress lives in shared factories and managers, so Play must
 * come first.
 */
using Scenes.Game;

namespace Tests.Store;

public sealed class PassTests : StoreTest
{
    [Fact]
    public void One_claim_pays_each_reward_of_a_pass_once()
    {
        Play();
        var pass = Pass("WhisperMeadowPass");
        // Before any clear the level is -1, not 0, so clearing 59 takes it from -1 to 59.
        Assert.Equal((-1, false), (pass.CurrentLevel, pass.HasRewardAvailable));
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(59, false);
        Run(0.1);
        Assert.Equal((59, true), (pass.CurrentLevel, pass.HasRewardAvailable));
        // Each level has two rewards.
        Assert.Equal(2 * pass.Levels.Length, ((IProperty)pass.Context["WaitingCount"]!).Value);
        int gems = Amount("Gem"), tickets = Amount("SummonTicket"), essence = Amount("Essence");
        Assert.True(pass.TryClaimAvailableRewards());
        Assert.False(pass.TryClaimAvailableRewards());
        Assert.Equal((gems + 80, tickets + 4, essence + 80, false), (Amount("Gem"), Amount("SummonTicket"), Amount("Essence"), pass.HasRewardAvailable));
        // The restart shows that the claims were saved. The pass is fetched again afterwards,
        // because the old object belongs to the earlier run.
        Restart(FirstDay.AddDays(1));
        Play();
        Assert.False(Pass("WhisperMeadowPass").HasRewardAvailable);
    }

    [Fact]
    public void The_lands_passes_open_where_a_reward_waits_and_mark_the_way_there()
    {
        Play();
        Screens.OpenStoreWindow();
        Run(1);
        Assert.False(World.Find("Pass/Look")!.GetBelow<UIPassMark>()!.mark.ActiveSelf);
        GameStageFactory.Instance.Instances["GlimmerHollow"].SetLevelCleared(10, false);
        Run(0.1);
        Assert.True(World.Find("Pass/Look")!.GetBelow<UIPassMark>()!.mark.IsActive);
        // The banner says that the reward belongs to another pass than the account's.
        Assert.Equal((false, true), (World.Find("Pass/Own") != null, World.Find("Pass/Others") != null));
        Tap("Pass/Look");
        Run(1);
        var page = Popup<UIBattlepassDisplay>();
        // The page opens on the pass with the reward, not on the first one. Its neighbours have
        // nothing waiting, so neither arrow is marked. One step back, the next arrow must point to
        // GlimmerHollow again.
        Assert.Equal(("GlimmerHollowPass", false, false), (page.Current!.AssetID, page.tourPrevMark!.ActiveSelf, page.tourNextMark!.ActiveSelf));
        page.OnTourNavigateClick(false);
        Assert.Equal(("WhisperMeadowPass", false, true), (page.Current!.AssetID, page.tourPrevMark.ActiveSelf, page.tourNextMark.ActiveSelf));
    }

    [Fact]
    public void The_button_claims_the_open_pass_alone()
    {
        Play();
        // Both stages get rewards, so a button that claimed more than the open pass would also
        // empty MinePass.
        foreach (string stage in new[] { "GlimmerHollow", "MineStage" }) Stage(stage).SetLevelCleared(20, false);
        Run(0.1);
        SettingHub.I.UI.OpenBattlepassDisplay(BattlepassType.Tour);
        Run(1);
        Tap("Foot/All");
        Run(15);
        Popup<UIGrantOverlay>().OnClick();
        Run(3);
        var page = Popup<UIBattlepassDisplay>();
        Assert.Equal(("GlimmerHollowPass", false, true), (page.Current!.AssetID, page.Current.HasRewardAvailable, Pass("MinePass").HasRewardAvailable));
        Assert.Equal((false, true), (World.Find("Foot/All") != null, World.Find("Foot/None") != null));
        // The tab that leads to the reward is marked.
        Assert.NotNull(World.Find("Tabs/Place/PassMark/Mark"));
        // In a long frame, a quick click still meets a row of the former pass.
        page.OnMineClick();
        // No Run may come before this click, or the rows could already belong to the mine's pass.
        // The stale row must open nothing over the page.
        World.Find<UIBattlepassDisplayItem>()!.OnSpecialClaimClick();
        Run(1);
        Assert.Same(page, ProjectManager.I.UI.TargetEscape);
    }

    [Fact]
    public void A_place_marks_its_pass_until_its_rewards_are_taken()
    {
        Play();
        Stage("MineStage").SetLevelCleared(10, false);
        Screens.OpenSectorDisplay(SectorType.Mine);
        Run(1);
        Assert.NotNull(World.Find("Climb/Pass/InMine/Mark"));
        Pass("MinePass").TryClaimAvailableRewards();
        Assert.Null(World.Find("Climb/Pass/InMine/Mark"));
    }

    [Fact]
    public void The_best_partys_pass_keeps_what_it_reached_when_the_party_parts()
    {
        Play();
        var party = LoadoutFactory.Instance.Instances["FirstParty"];
        party.SetCharacter(0, GameScene.Own("Odile", 60));
        Run(0.1);
        int reached = Pass("BattleScorePass").CurrentLevel;
        // Without this check, a pass that never rose would also satisfy the comparison below.
        Assert.True(reached > 0);
        party.ClearAllCharacters();
        Run(0.1);
        Assert.Equal(reached, Pass("BattleScorePass").CurrentLevel);
    }

    /// <summary>
    /// Two claims in a row start one advert, and a third after the payout adds nothing, so the
    /// runes rise by exactly 1. The normal reward of the same level stays unclaimed.
    /// </summary>
    [Fact]
    public void A_special_reward_of_the_account_comes_for_an_advert()
    {
        Play();
        Hold("AccountLevel", 3);
        Run(0.1);
        var level = Pass("AccountPass").Levels[0];
        int runes = Amount("Rune");
        level.ClaimSpecial(null);
        level.ClaimSpecial(null);
        Run(12);
        level.ClaimSpecial(null);
        Run(12);
        Assert.Equal((runes + 1, true, false), (Amount("Rune"), level.IsSpecialRewardClaimed, level.IsNormalRewardClaimed));
    }
}
