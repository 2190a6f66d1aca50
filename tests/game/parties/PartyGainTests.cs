/*
 * Compares what the hero list promises with what happens once the hero is chosen. The usual path
 * is to open a party's page, tap a place, find the hero's cell, note its text, click the cell, let
 * the scene run and read the party's score again. Further tests cover the sentence that names the
 * most useful hero, the scroll position, and a list without a party. They all start from the
 * heroes and the second lane that the constructor sets up.
 */
using Scenes.Game;

namespace Tests.Game.Screens;

/// <summary>The list from which a hero is chosen shows how he changes the score on the party's page.</summary>
public sealed class PartyGainTests : ScreenTest
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so this runs before every one of them.
    /// Tests that need other levels set them afterwards.
    /// </summary>
    public PartyGainTests()
    {
        foreach (var (id, level) in new[] { ("Bram", 20), ("Odile", 40), ("Lirael", 10), ("Aldous", 60), ("Wren", 30), ("Seren", 5), ("Grunda", 50) }) GameScene.Own(id, level, 2);
        // Grunda is placed in another lane, so that calling her from there can be tested as well.
        GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx");
    }

    [Theory]
    // In a land: a hero who replaces another one, one from another lane, one for a free place, and one from another place of the same
    // party.
    [InlineData("WhisperMeadow", 2, 1, "Seren")]
    [InlineData("WhisperMeadow", 2, 1, "Grunda")]
    [InlineData("WhisperMeadow", 2, 3, "Aldous")]
    [InlineData("WhisperMeadow", 2, 1, "Bram")]
    // In trials, of which one favours Humans, and the other one Fire.
    [InlineData("HallStage", 0, 1, "Seren")]
    [InlineData("HallStage", 0, 3, "Aldous")]
    [InlineData("TowerStage", 0, 1, "Aldous")]
    public void The_change_that_is_shown_is_the_one_that_comes(string land, int level, int place, string comer)
    {
        string[] party = ["Bram", "Odile", "Wren"];
        bool isTrial = land != "WhisperMeadow";
        if (isTrial) OpenTrial(land, level, party);
        else Screens.OpenTourDetailPopup(GameScene.Send("Lane0", land, level, party), UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        int before = Score();
        // The party has three heroes, so places 0 to 2 are tapped as "Hero" and place 3 as
        // "Vacant". On the trial page the list is opened through its controller instead.
        if (isTrial) Shown<UITrialDetailDisplay>().contoller.OpenCharacterSelectPopup(place);
        else Tap($"Place{place}/{(place < party.Length ? "Hero" : "Vacant")}");
        var choice = Shown<UICharacterSelectDisplay>();
        choice.tourToggle.IsOn = true;
        Run(0.5);
        var cell = choice.Owner.AllBelow<UICharacterSelectItem>(false).Single(c => c.contextHolder.Character?.Id == comer);
        // The text is noted before the click, since the promise has to be compared with the score
        // that the click brings about.
        string shown = cell.change!.Text;
        Assert.True(cell.change.Owner.IsActive && !cell.score!.IsActive && !cell.orderScore!.IsActive);
        cell.OnClick();
        Run(1);
        // The format has a part each for gain, loss and zero: 1234 gives "+1,234", -1234 gives
        // "−1,234" with a real minus sign instead of a hyphen, and 0 gives "+0".
        Assert.Equal($"Score {Score() - before:+#,0;−#,0;+0}", shown);

        // The score is read from the label that the player sees, where "1,234" is parsed as 1234.
        // The test thus compares two displayed numbers.
        int Score() => int.Parse((isTrial ? Shown<AdvisedScore>().own! : Named("There/Value").Get<Label>()!).Text, NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The score is the one in the land that the map suggests. A hero who breaks a formation lowers the party's score there, whatever his
    /// own score is.
    /// </summary>
    [Fact]
    public void Before_a_party_has_a_land_the_change_is_the_one_where_it_will_go()
    {
        foreach (string id in new[] { "Rook", "Hob", "Morrow", "Brannoch", "Wren" }) GameScene.Own(id);
        // The constructor gave Wren level 30. At level 2 the score is still above Rook's, but the
        // gain must not outweigh the broken formation.
        GameScene.Own("Wren").SetLevel(2);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Rook", "Hob", "Morrow", "Brannoch");
        lane.ResetStageLevel();
        var land = FreeLands.FindBest(lane)!;
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        int before = Score();
        Tap("Place0/Hero");
        Run(0.5);
        var cell = Shown<UICharacterSelectDisplay>().Owner.AllBelow<UICharacterSelectItem>(false).Single(static c => c.contextHolder.Character?.Id == "Wren");
        string shown = cell.change!.Text;
        cell.OnClick();
        Run(1);
        // This secures the setup: by own score Wren would look like a gain, while the party loses.
        // Otherwise the next assertion couldn't tell the two kinds of score apart.
        Assert.True(GameScene.Own("Wren").BattleScore > GameScene.Own("Rook").BattleScore && Score() < before);
        Assert.Equal($"Score −{before - Score():#,0}", shown);

        // The score is calculated for the goal in the suggested land, because the lane has none of
        // its own. Each call takes the heroes who stand there at that moment.
        int Score() => PartyWorth.ScoreAt(StagePosition.FindGoal(land), lane.GetCharacters());
    }

    /// <summary>
    /// A rare hero begins at level 1 and seems to make the party weaker. The page only promises levels that his grade allows.
    /// </summary>
    [Theory]
    [InlineData("Ossus", 30, true)]
    [InlineData("Ossus", 180, false)]
    [InlineData("Hob", 30, false)]
    public void A_rare_newcomer_shows_what_the_same_level_would_make_of_him(string comer, int level, bool isPromising)
    {
        GameScene.Own(comer);
        // Wren is the one to be replaced, so this level is the one that the newcomer is imagined
        // to have.
        GameScene.Own("Wren").SetLevel(level);
        Screens.OpenTourDetailPopup(GameScene.Send("Lane0", "WhisperMeadow", 2, "Bram", "Odile", "Wren"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Tap("Place2/Hero");
        Run(0.5);
        var cell = Shown<UICharacterSelectDisplay>().Owner.AllBelow<UICharacterSelectItem>(false).Single(c => c.contextHolder.Character?.Id == comer);
        Assert.Equal(isPromising, cell.trained!.Owner.IsActive);
        if (!isPromising) return;
        var lane = LaneProgress.Of(GameSlotFactory.Instance.Instances["Lane0"])!;
        int before = lane.ScoreAt(lane.Ahead);
        // The promise is made true: the newcomer really gets Wren's level, so that the score after
        // the click can be held against the text. The score before was taken above, with Wren
        // still in place.
        GameScene.Own(comer).SetLevel(level);
        string promise = cell.trained.Text;
        cell.OnClick();
        Run(1);
        // Levels count from 0 in the code and from 1 on the page, so level 30 is promised as 31.
        Assert.Equal(Localization.Get("Party.ScoreTrained", level + 1, $"+{lane.ScoreAt(lane.Ahead) - before:N0}"), promise);
    }

    /// <summary>"Best party" leaves Grunda where she is, but the list shows that she would improve the party.</summary>
    [Fact]
    public void Whoever_would_add_most_is_named_with_the_lane_that_has_her()
    {
        GameScene.Own("Grunda").SetLevel(100);
        var party = GameScene.Send("Lane0", "WhisperMeadow", 2, "Bram", "Odile", "Wren", "Seren").GetCharacters().ToArray();
        var level = Stage("WhisperMeadow").Definition.GetLevel(2);
        // Grunda could replace any of the four, so the gain is worked out for each of them and the
        // largest one is expected in the text.
        int most = party.Max(o => new PartyGain(level, party, o).Of(GameScene.Own("Grunda")));
        // The lane with the id Lane1 is named "Lane 2" for the player.
        Assert.Equal(Localization.Get("Party.AddsElsewhere", "Grunda", $"{most:N0}", "Lane 2"), UnchangedPartyReason.Describe(level, party, static _ => false));
        Assert.Equal("", UnchangedPartyReason.Describe(level, party, static _ => true));
    }

    /// <summary>If only some heroes are listed, the best one of them may not be the best of all.</summary>
    [Fact]
    public void The_best_for_a_place_is_named_only_where_all_are_listed()
    {
        GameScene.Own("Lirael").SetLevel(50);
        Screens.OpenTourDetailPopup(GameScene.Send("Lane0", "WhisperMeadow", 2, "Bram", "Odile", "Wren"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Tap("Place2/Hero");
        Run(0.5);
        var choice = Shown<UICharacterSelectDisplay>();
        // This is the part of the sentence before the hero's name. It can be searched for with a
        // name or without one.
        string best = Localization.Get("Party.MostHere").Split("{0}")[0];
        // An item that is levelled up meanwhile counts at once.
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["AcornHood"].CreateSaveData(0, 0), out var item);
        Run(0.2);
        string before = choice.ruleLabel!.Text;
        item!.SetLevel(10);
        Run(0.2);
        // The label has to follow the item's new level while the list stays open, with no click or
        // filter in between.
        Assert.NotEqual(before, choice.ruleLabel.Text);
        Assert.Contains($"{best}Lirael", choice.ruleLabel!.Text, StringComparison.Ordinal);
        choice.Filter.OnRaceFilterClick(GameScene.Own("Aldous").Definition.race);
        choice.ApplyFilter();
        Run(0.1);
        // The list must not be empty, or the missing sentence would prove nothing about filtered
        // lists.
        Assert.True(choice.Count > 0);
        Assert.DoesNotContain(best, choice.ruleLabel.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void The_list_stays_where_the_reader_is_when_a_hero_rises()
    {
        // Owning all playable heroes makes the list long enough to be scrolled.
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer)) GameScene.Own(hero.Id);
        Screens.OpenCharacterSelectDisplay(CharacterSelectType.Trial, null, static _ => { }, null);
        Run(0.5);
        var content = Shown<UICharacterSelectDisplay>().scrollView.scrollRect!.Content!;
        float top = content.Offset.Y;
        content.Offset += new Vector2(0, 150);
        Run(0.1);
        float read = content.Offset.Y;
        // Makes sure that the list did move and wasn't pulled back to its start. Otherwise the
        // last assertion would hold for a list that jumps to the top.
        Assert.NotEqual(top, read);
        GameScene.Own("Aldous").SetLevel(10);
        Run(0.1);
        Assert.Equal(read, content.Offset.Y, 1f);
    }

    [Fact]
    public void Without_a_party_only_the_heros_own_score_is_shown()
    {
        Screens.OpenCharacterSelectDisplay(CharacterSelectType.Trial, null, static _ => { }, null);
        Run(0.5);
        var cell = Shown<UICharacterSelectDisplay>().Owner.AllBelow<UICharacterSelectItem>(false).First();
        Assert.True(cell.score!.IsActive && !cell.change!.Owner.IsActive && !cell.orderScore!.IsActive);
    }

    private static void OpenTrial(string place, int level, string[] party)
    {
        // The stage is unlocked before its page is opened. The heroes then go into the loadout of
        // that page, which is why it is fetched after the scene has run.
        Stage(place).SetIsUnlocked(true);
        Screens.OpenTrialDetailDisplay(place, level);
        Run(0.5);
        var loadout = Shown<UITrialDetailDisplay>().Loadout!;
        for (int i = 0; i < party.Length; i++) loadout.SetCharacter(i, GameScene.Own(party[i]));
    }
}
