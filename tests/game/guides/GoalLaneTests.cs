using Scenes.Game;
using Tests.Start;

namespace Tests.Guides;

/// <summary>Tests "Best party" while the current goal asks for victories.</summary>
public sealed class GoalLaneTests : GameTest
{
    protected override bool HasGoals => true;

    /// <summary>Without such a goal, the canyon's party, which loses anyway, would give up the hero whom the meadow needs.</summary>
    [Fact]
    public void The_lane_that_the_goal_needs_gives_nothing_up()
    {
        Play();
        // Before this goal, lanes exchange no heroes.
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["BetterTogether"]);
        string[] strong = ["Odile", "Ossus", "Thessaly", "Aldous"], weak = ["Nyx", "Tamsin"];
        foreach (string id in strong.Concat(weak)) GameScene.Own(id).SetLevel(strong.Contains(id) ? 60 : 40);
        GameScene.Send("Lane1", "EchoCanyon", 0, strong);
        var meadow = GameScene.Send("Lane0", "WhisperMeadow", 0, weak);
        var land = meadow.GetStage()!.Definition;
        meadow.SetStageLevel(Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(l => l.RecommendedBattleScore > PartyWorth.ScoreAt(l, meadow.GetCharacters())));
        foreach (var hero in CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList()) NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, hero);
        Run(0.1);
        Assert.True(GetsWeaker());
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["TalkingBack"]);
        Run(0.1);
        Assert.False(GetsWeaker());

        bool GetsWeaker() => LaneExchange.Find(meadow)?.Others[0] is { } canyon && canyon.Worth < canyon.Before;
    }
}
