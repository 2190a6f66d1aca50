using Scenes.Game;

namespace Tests.Game.Screens;

/// <summary>"Best party" where heroes of other lanes do better.</summary>
public sealed class LaneExchangeTests : ScreenTest
{
    private static readonly string[] Strong = ["Odile", "Ossus", "Lirael", "Aldous"], Weak = ["Nyx", "Tamsin", "Wren"];

    /// <summary>Fire burns the wind, and the wood's foes are its prey.</summary>
    [Fact]
    public void Where_nobody_free_helps_two_heroes_may_change_lanes()
    {
        foreach (string id in new[] { "Lirael", "Odile" }) GameScene.Own(id).SetLevel(60);
        var wood = GameScene.Send("Lane1", "LanternWood", 0, "Odile");
        var orchard = GameScene.Send("Lane0", "AmberOrchard", 0, "Lirael");
        Screens.OpenTourDetailPopup(orchard, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        // The others who are free stay where they are.
        foreach (var hero in CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList()) NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, hero);
        Tap("Buttons/Fill");
        var question = Shown<UIConfirmPopup>();
        Assert.Equal(["Odile", "Lirael"], question.Owner.AllBelow<UIHeroRow>().SelectMany(FindShown));
        question.OnConfirmButtonClick();
        Run(0.5);
        Assert.Equal(("Odile", "Lirael"), (orchard.CharacterIds[0], wood.CharacterIds[0]));
        Run(1);
        Tap("Buttons/Fill");
        Assert.Null(World.Find<UIConfirmPopup>());
    }

    /// <summary>The other lane loses anyway, and this one wins by its shield.</summary>
    [Fact]
    public void A_lane_that_loses_anyway_lends_the_hero_who_is_missing_elsewhere()
    {
        string[] strong = ["Odile", "Ossus", "Lirael", "Aldous"], weak = ["Nyx", "Tamsin", "Wren"];
        foreach (string id in strong.Concat(weak)) GameScene.Own(id).SetLevel(60);
        var crown = GameScene.Send("Lane1", "CinderCrown", 0, strong);
        var meadow = GameScene.Send("Lane0", "WhisperMeadow", 0, weak);
        var land = meadow.GetStage()!.Definition;
        meadow.SetStageLevel(Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(l => l.RecommendedBattleScore > PartyWorth.ScoreAt(l, meadow.GetCharacters())));
        foreach (var hero in CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList()) NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, hero);
        Run(0.1);
        var change = LaneExchange.Find(meadow)!;
        Assert.Contains(change.Comers, strong.Contains);
        // It wins now, and gives nobody back.
        change.Do();
        Run(0.1);
        Assert.Null(LaneExchange.Find(crown));
    }

    /// <summary>It has nothing left to win, and goes on winning without him.</summary>
    [Fact]
    public void A_lane_that_has_won_its_land_lends_whom_it_can_spare()
    {
        string[] strong = ["Odile", "Ossus", "Lirael", "Aldous"], weak = ["Nyx", "Tamsin", "Wren"];
        foreach (string id in strong.Concat(weak)) GameScene.Own(id).SetLevel(100);
        var land = GameStageFactory.Instance.Instances["WhisperMeadow"].Definition;
        land.GetLevel(land.LevelLimit).SetLevelCleared();
        var meadow = GameScene.Send("Lane0", "WhisperMeadow", land.LevelLimit, strong);
        var crown = GameScene.Send("Lane1", "CinderCrown", 0, weak);
        foreach (var hero in CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList()) NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, hero);
        Run(0.1);
        Assert.True(DataHub.GameSlotContexts["Lane0"]!.IsLandDone);
        LaneExchange.Find(crown)!.Do();
        Assert.True(crown.GetCharacters().Count(c => strong.Contains(c?.Id)) > 1);
        Assert.True(PartyWorth.ScoreAt(meadow.GetStageLevel(), meadow.GetCharacters()) > meadow.GetStageLevel()!.RecommendedBattleScore);
    }

    /// <summary>Free heroes and those of other lanes together, and the score is what was promised.</summary>
    [Fact]
    public void Best_party_asks_once_for_all_who_help()
    {
        foreach (string id in Strong.Concat(Weak)) GameScene.Own(id).SetLevel(100);
        GameScene.Own("Seren").SetLevel(110);
        Win("WhisperMeadow");
        GameScene.Send("Lane0", "WhisperMeadow", 59, Strong);
        var crown = GameScene.Send("Lane1", "CinderCrown", 20, Weak);
        Press(crown);
        var question = Shown<UIConfirmPopup>();
        string promise = question.message!.Text.Split('\n')[0];
        Tap("Answers/Confirm");
        Run(1);
        var context = DataHub.GameSlotContexts[crown.Id]!;
        int score = context.ScoreAt(context.Ahead);
        Assert.Contains($"› {score:N0},", promise, StringComparison.Ordinal);
        Assert.Equal(PartyWorth.At(context.Ahead).BestOf(CharacterFactory.Instance.Instances.Values, 4), score);
        Tap("Buttons/Fill");
        Assert.Null(World.Find<UIConfirmPopup>());
    }

    [Fact]
    public void Who_wants_no_exchange_still_gets_those_who_are_free()
    {
        foreach (string id in Strong.Concat(Weak)) GameScene.Own(id).SetLevel(100);
        Win("WhisperMeadow");
        var meadow = GameScene.Send("Lane0", "WhisperMeadow", 59, Strong);
        var crown = GameScene.Send("Lane1", "CinderCrown", 20, Weak);
        GameScene.Own("Seren").SetLevel(90);
        Press(crown);
        Assert.Equal(Localization.Get("Party.OnlyFree"), Named("Answers/Cancel/Text").Get<Label>()!.Text);
        Tap("Answers/Cancel");
        Run(1);
        Assert.Equal((true, 4), (crown.CharacterIds.Contains("Seren"), meadow.CharacterIds.Count(Strong.Contains)));
    }

    private static void Win(string land) => Stage(land).SetLevelCleared(Stage(land).Definition.LevelLimit, false);

    private static void Press(GameSlot lane)
    {
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        Tap("Buttons/Fill");
    }
}
