using Scenes.Game;

namespace Tests.Game.Screens;

/// <summary>Tests parties that would be strong enough if the foes' element weren't strong against them.</summary>
public sealed class BurntLaneTests : ScreenTest
{
    /// <summary>The home screen leads to the lane's page for this reason, so that the page has to name a step beside the element.</summary>
    [Fact]
    public void The_page_names_what_helps_where_home_has_promised_it()
    {
        var land = GameStageFactory.Instance.Instances["GlimmerHollow"].Definition;
        var wall = land.GetLevel(38);
        string[] burnt = [.. CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Select(static d => d.Id)
            .Where(id => PartyRoles.IsBurntBy(GameScene.Own(id), wall.Element)).Take(4)];
        var lane = GameScene.Send("Lane0", land.Id, wall.StageLevel, burnt);
        lane.Stop();
        var progress = LaneProgress.Of(lane)!;
        foreach (var hero in CharacterFactory.Instance.Instances.Values) hero.SetLevel(0);
        GameScene.Give("Gold", 2_000_000);
        for (int i = 0; progress.CountBurnt(progress.Ahead) == 0; i++) GameScene.Own(burnt[i % 4]).SetLevel(i / 4);
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, lane.GetStageLevel()!, lane.CharacterIds));
        Screens.OpenToursWindow();
        Run(3);
        Assert.True(World.Find("Ask/Advice") is { IsActive: true });
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(2);
        string words = World.Find("TooWeak/Way/Text")!.Get<Label>()!.Text;
        Assert.StartsWith(Localization.Get("Tours.Lost.Element", Localization.Get(wall.Element!.NameKey), 4), words, StringComparison.Ordinal);
        Assert.Contains($"+{progress.Help!.Step!.Gain:N0}", words, StringComparison.Ordinal);
    }
}
