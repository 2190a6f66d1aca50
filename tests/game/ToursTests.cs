using System.Numerics;
using Autoplay;
using Scenes.Game;
using Wendmoor.Fablewick.Types;

namespace Tests.Game.Screens;

public sealed class ToursTests : ScreenTest
{
    private const string LockKey = "TourDetail.SlotLock.Lane0";

    /// <summary>As its header shows it.</summary>
    private static int ScoreOf(GameSlot lane) => DataHub.GameSlotContexts[lane.Id]!.ScoreAt(DataHub.GameSlotContexts[lane.Id]!.Ahead);

    [Fact]
    public void Filling_a_party_keeps_locked_places_and_takes_nobody_from_elsewhere()
    {
        foreach (string id in new[] { "Lirael", "Aldous", "Nyx", "Seren", "Grunda", "Vesper" }) GameScene.Own(id);
        GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx");
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        var party = Shown<UITourDetailDisplay>();
        party.slots[1].SetLock();
        Assert.Equal("False;True;False;False", Tools.Data.Load(LockKey, ""));
        party.SkipAutoFillConfirmPopup = true;
        Tap("Buttons/Fill");

        Assert.Equal("Odile", lane.CharacterIds[1]);
        Assert.Equal(4, lane.CharacterIds.Distinct().Count(static id => !string.IsNullOrEmpty(id)));
        Assert.DoesNotContain("Grunda", lane.CharacterIds);
        Assert.Equal(["Grunda", "Nyx"], Slot("Lane1").CharacterIds.Where(static id => !string.IsNullOrEmpty(id)));
        Assert.True(lane.HasManager);

        // A kept hero who is called elsewhere takes the lock with him.
        party.OnExitClick();
        Run(1);
        lane.RemoveCharacter(1);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Assert.Equal((false, "False;False;False;False"), (Shown<UITourDetailDisplay>().slots[1].IsLocked, Tools.Data.Load(LockKey, "")));
    }

    [Fact]
    public void A_formations_icons_stand_in_the_order_of_the_portraits()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile", "Aldous", "Lirael");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        var portraits = Shown<UITourDetailDisplay>().slots.Select(static (s, i) => (((RectShape)s.Transform).WorldRect.X, i)).Order().Select(p => CharacterFactory.Instance.Definitions[lane.CharacterIds[p.i]!].job!.Icon);
        Assert.Equal(portraits, Named("Formations/Jobs").GetBelow<UITourDetailPopupFormation>()!.icons.OrderBy(static i => i.Shape.WorldRect.X).Select(static i => i.Sprite));
    }

    /// <summary>Also where places are free.</summary>
    [Theory]
    [InlineData("Bram", "Odile")]
    [InlineData("Bram", "Odile", "Wren", "Pip")]
    public void One_press_brings_the_best_party_and_says_before_who_has_to_leave(params string[] weak)
    {
        string[] strong = ["Aldous", "Nyx", "Seren", "Grunda"];
        foreach (string id in strong) GameScene.Own(id, 90);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, weak);
        Screens.OpenToursWindow();
        Run(1.5);
        Tap("View/Battle");
        Tap("Buttons/Fill");
        var question = Shown<UIAutoFillConfirmPopup>();
        Assert.Equal(strong.Order(), FindShown(question.comers).Order());
        Assert.Equal(weak.Order(), FindShown(question.leavers).Order());
        Assert.Equal(weak, lane.CharacterIds.Where(static id => !string.IsNullOrEmpty(id)));
        // To the player it is the same question everywhere.
        Tap("Ask/Skip");
        Assert.True(Tools.Data.Load(UIAutoFillConfirmPopup.TrialKey, false));
        Shown<UIAutoFillConfirmPopup>().OnToggleClick();
        Tap("Buttons/Confirm");
        string?[] best = [.. lane.CharacterIds];
        Assert.Equal(strong.Order(), best.Order());

        // The next press has nobody to ask about, and disturbs no fight.
        foreach (string key in new[] { UIAutoFillConfirmPopup.LaneKey, UIAutoFillConfirmPopup.TrialKey }) Tools.Data.Save(key, false);
        var battle = lane.Manager;
        Run(1);
        Tap("Buttons/Fill");
        Assert.Null(World.Find<UIAutoFillConfirmPopup>());
        Assert.Equal((battle, true), (lane.Manager, best.SequenceEqual(lane.CharacterIds)));
    }

    [Fact]
    public void One_press_puts_everybody_where_they_fight_best_and_leaves_the_players_own_order()
    {
        foreach (string id in new[] { "Bram", "Nyx", "Tove" }) GameScene.Own(id, 30);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Tove", "Nyx");
        GameScene.Own("Odile").SetLevel(60);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Press();
        Assert.Equal(["Odile", "Nyx", "Bram", "Tove"], lane.CharacterIds);
        lane.SetCharacterIds(["Bram", "Odile", "Nyx", "Tove"]);
        Press();
        Assert.Equal(["Bram", "Odile", "Nyx", "Tove"], lane.CharacterIds);

        void Press()
        {
            Tap("Buttons/Fill");
            Run(1.2);
        }
    }

    [Fact]
    public void Free_places_are_filled_without_a_question_when_nobody_leaves_for_them()
    {
        foreach (string id in new[] { "Wren", "Pip", "Anselm" }) GameScene.Own(id);
        foreach (string id in new[] { "Bram", "Odile" }) GameScene.Own(id, 20);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenToursWindow();
        Run(1.5);
        Tap("View/Battle");
        Tap("Buttons/Fill");
        Assert.Null(World.Find<UIAutoFillConfirmPopup>());
        Assert.Contains("Bram", lane.CharacterIds);
        Assert.Contains("Odile", lane.CharacterIds);
        Assert.False(lane.HasEmptySlot);
    }

    [Fact]
    public void A_party_that_has_become_stronger_counts_its_score_up_in_the_lanes_header()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenToursWindow();
        Run(1.5);
        int before = ScoreNow();
        Assert.Null(World.Find("Line/Score"));
        Hold("Gold", 5000);
        Tap("LevelUp/Button");
        Run(0.5);
        Assert.True(ScoreNow() > before);
        Assert.Equal(Localization.Get("Heroes.LevelGain", $"{ScoreNow() - before:N0}"), World.Find("Now/Value")!.Get<Label>()!.Text);
        Assert.Null(World.Find("Line/Level"));
        Run(3);
        Assert.Null(World.Find("Line/Score"));
        Assert.NotNull(World.Find("Line/Level"));

        int ScoreNow() => ScoreOf(lane);
    }

    [Fact]
    public void Whoever_clicks_fast_for_cheap_levels_buys_no_dear_ones()
    {
        GameScene.Own("Odile").SetLevel(60);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        GameScene.Own("Bram").SetLevel(CharacterLevelUpTools.LevelMost(GameScene.Own("Bram")) - 5);
        Hold("Gold", 1_000_000_000);
        Screens.OpenToursWindow();
        Run(1.5);
        var place = Pointer.FindPoint(World.Find("LevelUp/Button")!)!.Value;
        for (int i = 0; i < 6; i++)
            foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp })
            {
                InputQueue.Post(new InputEvent(kind) { Position = place });
                Run(0.08);
            }
        Assert.Equal((CharacterLevelUpTools.LevelMost(GameScene.Own("Bram")), 60), (GameScene.Own("Bram").Level, GameScene.Own("Odile").Level));
    }

    /// <summary>The longest frame comes in four steps, and what the player did meanwhile is heard with the next one.</summary>
    [Theory]
    [InlineData("LevelUp/Button", 10)]
    [InlineData("Place0/LevelUp", 1)]
    public void A_short_click_on_a_slow_machine_is_no_holding(string button, int levels)
    {
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Hold("Gold", 1_000_000);
        Screens.OpenToursWindow();
        Run(1.5);
        if (World.Find(button) == null) Tap("View/Battle");
        Run(0.5);
        int before = GameScene.Own("Bram").Level;
        var place = Pointer.FindPoint(World.Find(button)!)!.Value;
        foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp })
        {
            InputQueue.Post(new InputEvent(kind) { Position = place });
            Run(1 / 3.0, frame: 1 / 12.0);
        }
        Assert.Equal(levels, GameScene.Own("Bram").Level - before);
    }

    /// <summary>It is empty for a moment in between.</summary>
    [Fact]
    public void A_party_that_is_filled_anew_counts_its_score_from_the_one_before()
    {
        foreach (string id in new[] { "Odile", "Lirael", "Seren" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Wren", "Pip", "Anselm");
        Screens.OpenToursWindow();
        Run(1.5);
        int before = ScoreOf(lane);
        Tap("View/Battle");
        Tap("Buttons/Fill");
        Tap("Buttons/Confirm");
        Run(1);
        int after = ScoreOf(lane);
        Assert.True(after > before);
        Assert.Equal(Localization.Get("Heroes.LevelGain", $"{after - before:N0}"), World.Find("Now/Value")!.Get<Label>()!.Text);
    }

    /// <summary>A trial's clock stands for a moment longer, and the next battle has no time limit.</summary>
    [Fact]
    public void A_won_trial_is_followed_by_no_defeat()
    {
        GameScene.Own("Bram").SetLevel(50);
        Screens.OpenToursWindow();
        Run(1.5);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 5, "Bram");
        for (int i = 0; i < 60 && lane.StageLevelIndex == 5; i++) Run(1);
        Assert.NotEqual(5, lane.StageLevelIndex);
        Run(3);
        Assert.Equal(0, Stage("WhisperMeadow").DefeatCount);
    }

    [Theory]
    [InlineData("Bram Lirael Nyx Seren", "Seren", "Nyx", "Lirael", "Bram")]
    [InlineData("Odile Nyx Bram Seren", "Seren", "Nyx", "Bram", "Odile")]
    [InlineData("Lirael Nyx Seren Karrog", "Seren", "Karrog", "Nyx", "Lirael")]
    public void A_filled_party_has_its_shield_in_front_and_its_healer_behind(string party, params string[] heroes)
    {
        // The later of two in one line is the stronger one.
        string[] places = party.Split(' ');
        for (int i = 0; i < places.Length; i++) GameScene.Own(places[i]).SetLevel(20 + 20 * i);
        var picks = PartyFiller.FillStrongest(heroes.Select(static id => GameScene.Own(id)), [null, null, null, null], 4);
        Assert.Equal(places, picks);
        Assert.Equal(["Odile", "Nyx", "Tamsin", ""], PartyFiller.FillStrongest([GameScene.Own("Tamsin")], ["Odile", "Nyx", null, null], 4));
    }

    /// <summary>Three of a people fight better in a lane, and not in a trial.</summary>
    [Theory]
    [InlineData("WhisperMeadow", "Hob")]
    [InlineData("SanctumStage", "Vesper")]
    public void Who_completes_a_formation_goes_before_somebody_a_little_stronger(string stage, string fourth)
    {
        foreach (string id in new[] { "Grunda", "Brannoch", "Lirael" }) GameScene.Own(id).SetLevel(60);
        GameScene.Own("Hob").SetLevel(40);
        GameScene.Own("Vesper").SetLevel(41);
        var worth = new PartyWorth(GameStageFactory.Instance.Instances[stage].Definition.mode);
        string[] heroes = ["Hob", "Vesper", "Lirael", "Brannoch", "Grunda"];
        Assert.Contains(fourth, PartyFiller.FillBest(worth, heroes.Select(static id => GameScene.Own(id)), [null, null, null, null], 4));
    }

    [Fact]
    public void A_party_is_filled_with_those_whom_the_land_doesnt_burn()
    {
        // Fire burns the wind, and here it has no other advantage.
        foreach (string id in new[] { "Ysolde", "Nyx", "Lirael", "Isha", "Ossus", "Tamsin", "Aldous", "Seren" }) GameScene.Own(id);
        // Trained ones need no help from a formation.
        foreach (string id in new[] { "Aldous", "Ossus", "Tamsin" }) GameScene.Own(id).SetLevel(60);
        var lane = GameScene.Send("Lane0", "AmberOrchard", 0);
        lane.ResetCharacters();
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Shown<UITourDetailDisplay>().AutoFill();
        Assert.Equal(["Aldous", "Ossus", "Seren", "Tamsin"], lane.CharacterIds.Order());
        // Wind is at its best among its own kind of prey.
        lane.Stop();
        lane.SetStageLevel("LanternWood", 0);
        Shown<UITourDetailDisplay>().AutoFill();
        Assert.DoesNotContain("Seren", lane.CharacterIds);
    }

    /// <summary>Whoever has no land yet is called to the orchard, where fire burns the wind.</summary>
    [Fact]
    public void A_party_that_is_filled_before_it_has_a_land_suits_the_one_where_it_goes()
    {
        foreach (string id in new[] { "Ysolde", "Nyx", "Lirael", "Isha", "Ossus", "Tamsin", "Aldous", "Seren" }) GameScene.Own(id).SetLevel(30);
        var lane = GameScene.Send("Lane0", "AmberOrchard", 0);
        lane.ResetCharacters();
        lane.ResetStageLevel();
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        var page = Shown<UITourDetailDisplay>();
        page.AutoFill();
        var land = FreeLands.FindBest(lane)!;
        Assert.Equal("AmberOrchard", land.Id);
        StageMoves.Take(lane, land);
        Assert.True(page.FindChange().IsNone);
    }

    [Theory]
    [InlineData("Bram", "Odile")]
    [InlineData("Bram", "Wren", "Pip", "Anselm")]
    public void Filling_a_party_never_makes_it_weaker(params string[] trained)
    {
        foreach (string id in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Select(static d => d.Id).Take(20)) GameScene.Own(id);
        foreach (string id in trained) GameScene.Own(id).SetLevel(60);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, trained);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        int PowerNow() => lane.CharacterIds.Where(static id => !string.IsNullOrEmpty(id)).Sum(static id => GameScene.Own(id!).BattleScore);
        int power = PowerNow();
        Shown<UITourDetailDisplay>().AutoFill();
        Run(0.5);
        Assert.InRange(PowerNow(), power, int.MaxValue);
        Assert.DoesNotContain(lane.CharacterIds, string.IsNullOrEmpty);
    }

    [Fact]
    public void Who_wants_strength_first_gets_the_highest_scores()
    {
        foreach (string id in new[] { "Odile", "Rook", "Tove", "Wren", "Hob" }) GameScene.Own(id);
        GameScene.Own("Bram").SetLevel(8);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Nyx", "Tamsin", "Anselm");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        var page = Shown<UITourDetailDisplay>();
        page.autoFillClampToggle.IsOn = true;
        page.AutoFill();
        int least = lane.CharacterIds.Min(static id => GameScene.Own(id!).BattleScore);
        Assert.All(CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree), c => Assert.InRange(c.BattleScore, 0, least));

        // A formation is no score.
        foreach (string id in new[] { "Grunda", "Brannoch", "Lirael" }) GameScene.Own(id).SetLevel(60);
        GameScene.Own("Hob").SetLevel(40);
        GameScene.Own("Nyx").SetLevel(41);
        lane.SetCharacterIds(["Grunda", "Brannoch", "Lirael", "Hob"]);
        page.AutoFill();
        Assert.Equal(["Brannoch", "Grunda", "Lirael", "Nyx"], lane.CharacterIds.Order());
    }

    [Fact]
    public void A_lanes_party_is_kept_and_recalled_on_the_page_that_its_card_opens()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenToursWindow();
        Run(1.5);
        Tap("View/Battle");
        Tap("Buttons/Loadouts");
        Tap("Save/First");
        Shown<UILoadoutPopup>().OnExitClick();
        Run(0.5);
        lane.RemoveCharacter(1);
        Tap("Buttons/Loadouts");
        Tap("Load/Can");
        Assert.Equal("Odile", lane.CharacterIds[1]);
    }

    [Fact]
    public void A_partys_formations_change_their_language_also_while_they_are_hidden()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile", "Wren", "Pip");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        var names = World.FindAll<UITourDetailPopupFormation>().Select(static f => f.title!).ToArray();
        string[] before = [.. names.Select(static n => n.Text)];
        Shown<UITourDetailDisplay>().OnExitClick();
        Run(0.5);
        Localization.Language = DeviceLanguage.Korean;
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Assert.Equal(2, before.Length);
        Assert.All(names.Zip(before), static pair => Assert.NotEqual(pair.Second, pair.First.Text));
    }

    [Fact]
    public void A_shorter_choice_leaves_nobody_behind()
    {
        GameScene.Own("Lirael");
        GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx");
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Tap("Place1/Hero");
        var choice = Shown<UICharacterSelectDisplay>();
        int[] CountSeen()
        {
            Run(0.1);
            var cells = choice.Owner.AllBelow<UICharacterSelectItem>(false);
            return [.. new[] { "Hero", "About" }.Select(part => cells.Count(cell => cell.Owner.Find(part)!.IsActive))];
        }

        choice.tourToggle.IsOn = true;
        Assert.Equal([4, 4], CountSeen());
        choice.tourToggle.IsOn = false;
        Assert.Equal([1, 1], CountSeen());
    }

    [Fact]
    public void Choosing_somebody_offers_the_free_and_on_demand_those_of_other_lanes()
    {
        foreach (string id in new[] { "Lirael", "Aldous" }) GameScene.Own(id);
        var elsewhere = GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx");
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Tap("Place1/Hero");
        var choice = Shown<UICharacterSelectDisplay>();

        string[] Offered()
        {
            Run(0.1);
            return [.. Enumerable.Range(0, choice.Count).Select(i => choice.GetCharacter(i)!.Id).Order()];
        }

        Assert.Equal(["Aldous", "Lirael"], Offered());
        choice.tourToggle!.IsOn = true;
        Assert.Equal(["Aldous", "Bram", "Grunda", "Lirael", "Nyx"], Offered());
        // Whoever makes room takes the other's place, there and in the same lane, and isn't kept there like the other.
        Tools.Data.Save("TourDetail.SlotLock.Lane1", "True;True;False;False");
        choice.OnCandidateClick(GameScene.Own("Nyx"));
        Run(0.5);
        Assert.Equal(["Bram", "Nyx"], lane.CharacterIds.Take(2));
        Assert.Equal(["Grunda", "Odile"], elsewhere.CharacterIds.Take(2));
        Assert.Equal((lane, elsewhere, true), (GameScene.Own("Nyx").Slot, GameScene.Own("Odile").Slot, elsewhere.HasManager));
        Assert.Equal("True;False;False;False", Tools.Data.Load("TourDetail.SlotLock.Lane1", ""));
        Tap("Place1/Hero");
        choice.tourToggle.IsOn = true;
        choice.OnCandidateClick(GameScene.Own("Bram"));
        Run(0.5);
        Assert.Equal(["Nyx", "Bram"], lane.CharacterIds.Take(2));

        Tap("Place1/Hero");
        Assert.Equal(["Aldous", "Lirael"], Offered());
        Shown<UICharacterSelectDisplay>().OnEmptyClick();
        Run(0.5);
        Assert.True(string.IsNullOrEmpty(lane.CharacterIds[1]));
    }

    [Fact]
    public void A_beaten_lane_says_at_home_that_a_better_party_is_there_until_it_has_it()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 32, "Bram");
        Screens.OpenToursWindow();
        for (int i = 0; i < 60 && lane.StageLevelIndex == 32; i++) Run(1);
        Run(2);
        Assert.Null(World.Find("Ask/Better"));
        foreach (string id in new[] { "Odile", "Lirael", "Seren" }) GameScene.Own(id).SetLevel(30);
        for (int i = 0; i < 60 && World.Find("Ask/Better") == null; i++) Run(1);
        Tap("Ask/Better");
        Run(1);
        Shown<UITourDetailDisplay>().OnExitClick();
        Run(2);
        Assert.Equal((4, null), (lane.GetCharacters().Count(static c => c != null), World.Find("Ask/Better")));
    }

    /// <summary>Gold that isn't there raises nobody, and "Best party" is no help where nobody else is.</summary>
    [Fact]
    public void The_page_of_a_beaten_lane_names_only_what_helps_now()
    {
        var lane = GameScene.Send("Lane0", "GlimmerHollow", 32, "Bram");
        lane.Stop();
        Lose();
        GameScene.Give("Gold", 0);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Check("Alone");
        string[] friends = ["Seren", "Lirael", "Wren"];
        lane.SetCharacterIds(["Bram", .. friends.Select(static id => GameScene.Own(id).Id)]);
        Lose();
        Check("Next");
        GameScene.Give("Gold", 100000);
        Check("Short");
        // It leads to what it names, also while the party tries again.
        Assert.Contains(lane.GetCharacters(), static c => World.Find("TooWeak/Way/Text")!.Get<Label>()!.Text.Contains(Localization.Get(c!.Definition.NameKey), StringComparison.Ordinal));
        lane.Play(lane.GetStage()!.Definition.GetLevel(32));
        Check("Short");
        Tap("TooWeak/Way");
        Run(1);
        Shown<UICharacterDetailPopup>().OnExitClick();
        Run(1);
        GameScene.Own("Odile").SetLevel(30);
        Check("Party");

        void Lose()
        {
            PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, lane.GetStage()!.Definition.GetLevel(32), lane.CharacterIds));
            lane.SetStageLevel(lane.GetStage()!.Definition.GetLevel(0));
        }

        static void Check(string way)
        {
            Run(1);
            Assert.Contains(Localization.Get($"Tours.Setback.{way}").Split("{1}")[0].Split("{0}")[^1], World.Find("TooWeak/Way/Text")!.Get<Label>()!.Text, StringComparison.Ordinal);
        }
    }

    /// <summary>No step that can be paid brings it much nearer: sigils would, for as long as there are keys to fetch them.</summary>
    [Fact]
    public void A_lane_that_lacks_much_is_led_to_what_brings_most_and_back_to_its_page()
    {
        foreach (var type in new[] { UILockType.LimitLevelUp, UILockType.GradeLevelUp }) ProjectManager.I.UI.SetUnlock(type, true);
        foreach (string id in new[] { "Odile", "Seren", "Lirael" }) GameScene.Own(id, 49, 5);
        GameScene.Own("Bram").SetLevel(49);
        var land = GameStageFactory.Instance.Instances["LanternWood"].Definition;
        var lane = GameScene.Send("Lane0", land.Id, 0, "Bram", "Odile", "Seren", "Lirael");
        lane.Stop();
        lane.SetStageLevel(Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(l => l.RecommendedBattleScore > PartyWorth.ScoreAt(l, lane.GetCharacters()) * 1.3));
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        GameStageFactory.Instance.Instances["HallStage"].SetLevelMax(9, false);
        GameStageFactory.Instance.Instances["HallStage"].SetLevelCleared(8, false);
        GameScene.Give("Gold", 5_000_000);
        GameScene.Give("HallKey", 1);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        Assert.Contains("short: fetch", Words("Way/Text"), StringComparison.Ordinal);
        string sigils = Words("Way/Text").Split("fetch ")[1].Split(',')[0].Split(' ', 2)[1];
        Tap("TooWeak/Way");
        Run(1);
        var hall = Shown<UISectorDisplay>();
        Assert.Equal(sigils, Localization.Get(hall.GameStageLevel.GetVictoryOnRetryRewards(true)![0].Currency.Definition.NameKey), ignoreCase: true);
        hall.OnExitClick();
        Run(1);
        Assert.True(Shown<UITourDetailDisplay>().IsActive);

        foreach (string key in new[] { "HallKey", "HallAdKey" }) GameScene.Give(key, 0);
        Run(1);
        Assert.Contains("days of growing", Words("Idle"), StringComparison.Ordinal);

        static string Words(string label) => World.Find($"TooWeak/{label}")!.Get<Label>()!.Text;
    }

    /// <summary>They stand between status bar and menu: whatever led to the place would cover them.</summary>
    [Fact]
    public void Milestones_of_a_place_never_open_behind_the_lane_that_led_there()
    {
        Screens.OpenTourDetailPopup(GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Screens.OpenSectorDisplay(SectorType.Sanctum);
        Run(1);
        Shown<UISectorDisplay>().OpenTrialBattlepass();
        Run(1);
        Assert.Equal((true, false), (Shown<UIBattlepassDisplay>().IsActive, UITourDetailDisplay.I is { IsActive: true }));
    }

    /// <summary>A level that is bought in the fight heals, too. After a defeat the party has to grow.</summary>
    [Fact]
    public void A_boss_who_may_be_beaten_as_the_party_is_costs_no_gold_before()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram", "Odile", "Seren", "Lirael");
        lane.Stop();
        var land = lane.GetStage()!.Definition;
        land.GetLevel(4).SetLevelCleared();
        var boss = land.GetLevel(5);
        var context = DataHub.GameSlotContexts[lane.Id]!;
        for (int level = 0; context.ScoreAt(boss) < boss.RecommendedBattleScore * 0.85; level++) lane.GetCharacters()[level % 4]!.SetLevel(level / 4);
        GameScene.Give("Gold", 100000);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        string[] Words() => [.. World.Find("TooWeak")!.AllBelow<Label>(false).Select(static l => l.Text)];
        Assert.Contains(Localization.Get("Tours.Setback.Try"), Words());
        lane.Play(boss);
        Run(2);
        Assert.Contains(Localization.Get("Tours.Setback.Try"), Words());
        lane.Stop();
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, boss, lane.CharacterIds));
        Run(1);
        Assert.DoesNotContain(Localization.Get("Tours.Setback.Try"), Words());
    }

    [Fact]
    public void A_party_has_a_score_here_only_where_it_has_a_place()
    {
        var lane = Slot("Lane1");
        lane.SetIsUnlocked(true);
        lane.SetCharacter(0, GameScene.Own("Nyx"));
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        Assert.Equal((false, false), (Says("Heroes.BattleScore"), Says("Score.Here")));
        lane.Play(GameStageFactory.Instance.Instances["GlimmerHollow"].Definition.GetLevel(0));
        Run(1);
        Assert.Equal((false, true), (Says("Heroes.BattleScore"), Says("Score.Here")));

        static bool Says(string key) => Shown<UITourDetailDisplay>().Owner.AllBelow<Label>(false).Any(l => l.Text == Localization.Get(key));
    }

    /// <summary>Gold for a party that time beats would be lost.</summary>
    [Theory]
    [InlineData("Seren", true)]
    [InlineData("Nyx", false)]
    public void A_fight_that_cannot_be_won_in_time_is_told_as_such(string hero, bool isTooSlow)
    {
        GameScene.Own(hero).SetLevel(90);
        var lane = GameScene.Send("Lane0", "HushedPass", 23, hero);
        for (double t = 0; !HardFight.IsOn(lane) && t < 60; t += 0.1) Run(0.1);
        Assert.Equal(isTooSlow, HardFight.IsTooSlow(lane));
    }

    [Theory]
    [InlineData(540, 960)]
    [InlineData(720, 1258)]
    [InlineData(500, 1100)]
    [InlineData(1000, 900)]
    [InlineData(1280, 720)]
    [InlineData(1600, 900)]
    [InlineData(3440, 1440)]
    public void All_lanes_are_in_sight_with_their_buttons_and_whole_fighters(int width, int height)
    {
        Application.ScreenSize = new Vector2(width, height);
        Screens.OpenToursWindow();
        Run(3);
        // Each with one of the tallest bosses.
        foreach (var (id, land, level) in new[] { ("Lane0", "WhisperMeadow", 5), ("Lane1", "GlimmerHollow", 17), ("Lane2", "HushedPass", 23), ("Lane3", "AmberOrchard", 11) })
        {
            GameScene.Send(id, land, level, "Rook");
            World.FindAll<UIHomeGoal>(true).ForEach(static g => g.Owner.ActiveSelf = true);
            Run(0.5);
            var page = Shown<UIToursWindow>();
            var room = Sight.PixelsOf(page.scrollView.Viewport.Owner);
            Assert.Equal(4, page.Cards.Count);
            Assert.All(page.Cards, card => Assert.True(Sight.PixelsOf(card.Owner) is var place && place.Y >= room.Y && place.Bottom <= room.Bottom + 1, $"{card.Owner.Path} at {place} in {room}"));
            foreach (var card in page.Cards.Where(static c => c.GameSlot is { HasManager: true }))
            {
                var seen = card.GameSlot!.Camera!.Camera.SeenArea(card.picture.Width, card.picture.Height);
                var fighters = World.FindAll<CharacterGameObject>(true).FindAll(f => f.genericMode == card.GameSlot.Manager);
                Assert.Contains(fighters, static f => f.isBoss);
                // From the bars below their feet to where numbers rise over their heads.
                Assert.All(fighters, f => Assert.True(f.GetHealthBarPosition().Y > seen.Y && f.FloatingTextPivot.WorldPosition.Y < seen.Bottom, $"{f.Owner.Name} in {seen}"));
            }
        }
    }

    [Theory]
    [InlineData(58, false)]
    [InlineData(59, true)]
    public void Where_all_is_won_there_is_always_a_way_on(int won, bool isDone)
    {
        var land = Stage("WhisperMeadow");
        Stage("GlimmerHollow").SetIsUnlocked(true);
        Slot("Lane1").SetIsUnlocked(true);
        ProjectManager.I.UI.SetUnlock(UILockType.World, true);
        land.SetIsConquered(true);
        for (int i = 0; i <= won; i++) land.SetLevelCleared(i, true);
        var lane = GameScene.Send("Lane0", land.Id, 59, "Bram");
        Screens.OpenToursWindow();
        Run(1.5);
        Assert.Equal(isDone, World.Find("Line/Travel") != null || World.Find("Line/SendOn") != null);
        // From the map a party's place is chosen there.
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HideAllButtons);
        Run(0.5);
        Assert.Equal(isDone, World.Find("Swap/Open/Button") != null);
        if (isDone) return;
        land.SetLevelCleared(59, true);
        lane.Play(land.Definition.GetLevel(59));
        Run(0.5);
        Assert.NotNull(World.Find("Swap/Open/Button"));
    }

    [Fact]
    public void A_hard_fight_has_a_button_that_heals_all_who_are_hurt_from_the_first_of_them_to_its_end()
    {
        Hold("Gold", 100_000);
        foreach (string id in new[] { "Bram", "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        Screens.OpenToursWindow();
        for (int i = 0; i < 600 && World.Find("Help/Heal") == null; i++) Run(0.1);
        var heroes = lane.Manager!.PlayerCharacters.Where(static c => c is { isLive: true }).ToArray();
        Assert.Equal(2, heroes.Length);
        // Of equals the button for all lanes raises whoever is hurt most, too.
        Assert.Equal(heroes.MinBy(static c => c!.HealthNormal)!.ownerId, StellanManager.I.Automation.NextToRise!.Id);
        foreach (var hero in heroes) hero!.Health = hero.HealthMax / 2;
        Run(0.3);
        Tap("Help/Heal", 0);
        Assert.Equal((21, 21), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));
        Assert.All(heroes, static c => Assert.Equal(1, c!.HealthNormal));
        // Nobody needs it now, and nothing else takes its place.
        Tap("Help/Heal", 0);
        Assert.Equal((21, 21), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));
        heroes[0]!.Health = heroes[0]!.HealthMax / 2;
        Run(0.3);
        Tap("Help/Heal", 0);
        Assert.Equal(43, GameScene.Own("Nyx").Level + GameScene.Own("Odile").Level);
        // There is gold only for the one who is hurt less.
        var (poor, dear) = (GameScene.Own(heroes[1]!.ownerId), GameScene.Own(heroes[0]!.ownerId));
        dear.SetLevel(30);
        Hold("Gold", CharacterLevelUpTools.GetLevelUpCost(poor));
        Run(0.1);
        (heroes[0]!.Health, heroes[1]!.Health) = (heroes[0]!.HealthMax / 3, heroes[1]!.HealthMax / 2);
        Run(0.3);
        Tap("Help/Heal", 0);
        Assert.Equal((30, 22), (dear.Level, poor.Level));
        // Whoever can't have another level is told so, not that he is well.
        GameScene.Own(heroes[0]!.ownerId).SetLevel(CharacterLevelUpTools.LevelMost(GameScene.Own(heroes[0]!.ownerId)));
        heroes[1]!.Health = heroes[1]!.HealthMax;
        heroes[0]!.Health = heroes[0]!.HealthMax / 2;
        Run(0.3);
        Assert.Equal(Localization.Get("Fight.Help.Limit"), World.FindAll<UIFightHelp>().Single(static h => h.help.ActiveSelf).well.Text);
        // Whoever has fallen isn't among the well.
        heroes[1]!.Die();
        heroes[0]!.Health = heroes[0]!.HealthMax;
        Run(0.3);
        Assert.Equal(Localization.Get("Fight.Help.OthersWell"), World.FindAll<UIFightHelp>().Single(static h => h.help.ActiveSelf).well.Text);
    }

    [Fact]
    public void Whoever_goes_on_clicking_for_health_when_the_fight_is_lost_opens_and_begins_nothing()
    {
        Hold("Gold", 100_000);
        foreach (string id in new[] { "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        var trial = lane.GetStageLevel();
        foreach (bool isAtHome in new[] { true, false })
        {
            Screens.OpenToursWindow();
            if (!isAtHome) Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
            lane.Play(trial);
            string button = isAtHome ? "Help/Heal" : "Row/Heal";
            for (int i = 0; i < 600 && World.Find(button) == null; i++) Run(0.1);
            var at = Pointer.FindPoint(Named(button))!.Value;
            var fight = lane.Manager!;
            for (int i = 0; i < 40; i++)
            {
                if (i == 5) fight.SetDefeat();
                InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = at });
                Run(0.05);
                InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = at });
                Run(0.1);
            }
            Assert.Null(World.Find(button));
            Assert.Equal((isAtHome, false), (ProjectManager.I.UI.TargetEscape is UIToursWindow, lane.Manager is { IsBossWave: true, IsFinished: false }));
        }
    }

    /// <summary>From the page that shows the fight large.</summary>
    [Fact]
    public void A_hard_fight_can_be_turned_on_the_lanes_own_page()
    {
        Hold("Gold", 100_000);
        foreach (string id in new[] { "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        for (int i = 0; i < 600 && lane.Manager is not { IsBossWave: true }; i++) Run(0.1);
        Run(0.3);
        Assert.Null(World.Find("Row/Heal"));
        Assert.NotNull(World.Find("Below/Usual/Formations"));
        var heroes = lane.Manager!.PlayerCharacters.Where(static c => c != null).ToArray();
        foreach (var hero in heroes) hero!.Health = hero.HealthMax / 2;
        Run(0.3);
        Tap("Row/Heal", 0);
        Assert.All(heroes, static c => Assert.Equal((21, 1f), (GameScene.Own(c!.ownerId).Level, c.HealthNormal)));
        // Nobody has to pay for a fight that time has just ended.
        foreach (var hero in heroes) hero!.Health = hero.HealthMax / 2;
        Run(0.3);
        lane.Manager.SetTimeOut();
        Tap("Row/Heal", 0);
        Assert.All(heroes, static c => Assert.Equal(21, GameScene.Own(c!.ownerId).Level));
    }

    [Fact]
    public void A_lanes_page_gets_its_controls_one_after_another_and_each_says_once_what_it_is_for()
    {
        Content.Get<SceneObject>("MessageOverlay").Copy();
        Slot("Lane1").SetIsUnlocked(true);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        (UILockType Flag, string Control, string Tip)[] steps =
        [
            (UILockType.Formation, "Usual/Formations", ""), (UILockType.World, "Swap/Open/Button", "Tip.Swap"), (UILockType.Kingdom, "Place0/Keep/Lock", "Party.PlaceStays"),
            (UILockType.Sanctum, "Buttons/Loadouts", "Tip.SavedParties"), (UILockType.Arena, "Buttons/Clamping", "Tip.StrengthFirst"),
        ];
        foreach (var step in steps) ProjectManager.I.UI.SetUnlock(step.Flag, false);
        Run(1);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        for (int i = 0; i < steps.Length; i++)
        {
            Assert.Equal(steps.Take(i).Select(static s => s.Control), steps.Select(static s => s.Control).Where(static c => World.Find(c) != null));
            ProjectManager.I.UI.SetUnlock(steps[i].Flag, true);
            Run(40);
            Assert.Null(World.Find("Tips/Balloon"));
            if (steps[i].Tip != "") Assert.EndsWith(steps[i].Tip, Tools.Data.Load("Tips.Heard", ""));
        }
    }

    [Fact]
    public void A_place_tells_how_it_is_kept_only_where_it_can_be()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        foreach (bool isOpen in new[] { false, true })
        {
            ProjectManager.I.UI.SetUnlock(UILockType.Kingdom, isOpen);
            Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
            Run(0.5);
            Assert.Equal(isOpen ? 2 : 0, World.FindAll<Tip>().Count(static t => t.textKey == "Party.PlaceStays"));
            Shown<UITourDetailDisplay>().OnExitClick();
            Run(0.5);
        }
    }

    [Fact]
    public void A_free_place_is_no_longer_told_of_where_somebody_shouts()
    {
        GameScene.Own("Odile");
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Screens.OpenToursWindow();
        Run(1.5);
        Assert.NotNull(World.Find("Vacancy/Free"));
        for (int i = 0; i < 600 && lane.Manager?.Numbers.IsSkyFree != false; i++) Run(0.1);
        Assert.False(lane.Manager!.Numbers.IsSkyFree);
        Assert.Null(World.Find("Vacancy/Free"));
    }

    [Fact]
    public void Exactly_one_tab_is_chosen()
    {
        Screens.OpenFormationHelpPopup(FormationCategory.Job, ["Bram"]);
        Run(0.5);
        var tabs = Shown<TabGroup>();
        Assert.Equal([TabButton.State.Norm, TabButton.State.Selected], tabs.Buttons.Select(static b => b.state));
        tabs.Select(-5);
        Assert.Equal([TabButton.State.Selected, TabButton.State.Norm], tabs.Buttons.Select(static b => b.state));
        Tap("Tabs/JobTab");
        Assert.Equal([TabButton.State.Norm, TabButton.State.Selected], tabs.Buttons.Select(static b => b.state));
    }

    [Fact]
    public void A_stored_party_shows_its_levels_and_leaves_unknown_heroes_out()
    {
        var root = new SceneObject("Party");
        Label NewLabel(string name) => new SceneObject(name, root, new RectShape()).Add<Label>();
        var party = root.Add(new UIPartyDetail
        {
            characterContextHolders = [.. Enumerable.Range(0, 3).Select(i => new SceneObject($"Place{i}", root).Add<CharacterContextHolder>())],
            battleLevelText = NewLabel("Level"), battleScoreText = NewLabel("Score"),
        });
        party.Refresh(new ArenaSlotData { Characters = [new() { Id = "Bram", Level = 4, Grade = 1 }, null, new() { Id = "Stranger", Level = 99 }], BattleScore = 1234 });
        Assert.Equal(("5", "1,234"), (party.battleLevelText!.Text, party.battleScoreText!.Text));
        Assert.Equal([true, false, false], party.characterContextHolders.Select(static h => h.Context != null));
        party.Refresh(null);
        Assert.Equal(("0", "0"), (party.battleLevelText!.Text, party.battleScoreText!.Text));
        Assert.All(party.characterContextHolders, static h => Assert.Null(h.Context));
    }

    [Theory, InlineData(DeviceLanguage.English), InlineData(DeviceLanguage.Korean)]
    public void A_call_for_help_stays_on_its_card_and_page_with_the_dearest_level_in_every_window(DeviceLanguage language)
    {
        GameScene.Own("Bram").SetLevel(158);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Localization.Language = language;
        Screens.OpenToursWindow();
        Run(1);
        Show(World.FindAll<UIFightHelp>()[0]);
        Screens.OpenTourDetailPopup(Slot("Lane0"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Show(Shown<UITourDetailDisplay>().Owner.GetBelow<UIFightHelp>()!);
        Screens.OpenTrialDetailDisplay("SanctumStage", 0);
        Run(0.5);
        Shown<UITrialDetailDisplay>().AutoFill();
        Shown<UITrialDetailDisplay>().Challenge();
        Run(1);
        Show(Shown<UITrialPopup>().Owner.GetBelow<UIFightHelp>()!);

        void Show(UIFightHelp call)
        {
            // It would go by itself.
            call.Enabled = false;
            (call.help.ActiveSelf, call.usual.ActiveSelf) = (true, false);
            call.words.SetKey(call.slowKey);
            foreach (var face in call.faces) (face.Owner.ActiveSelf, face.Sprite) = (true, GameScene.Own("Bram").Definition.Icon);
            call.cost.Text = "999.9M";
            call.well.SetKey(call.limitKey);
            foreach (bool isAtLimit in new[] { false, true })
            {
                (call.price.ActiveSelf, call.well.Owner.ActiveSelf) = (!isAtLimit, isAtLimit);
                foreach (var window in new Vector2[] { new(320, 480), new(540, 960), new(900, 600), new(1600, 900), new(2560, 1080) })
                {
                    Application.ScreenSize = window;
                    Run(0.3);
                    Assert.Equal((window, ""), (window, string.Join('\n', Flaws.Find().Where(static f => f.Contains("/Help/", StringComparison.Ordinal)))));
                }
            }
        }
    }

    [Fact]
    public void A_boss_who_falls_while_the_player_is_elsewhere_says_once_what_he_pays()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var land = lane.GetStage()!.Definition;
        var boss = Enumerable.Range(0, 60).Select(land.GetLevel).First(static l => l.BossVariantCount > 0);
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        Screens.OpenStatusOverlay();
        Screens.OpenToursWindow();
        Run(1);
        Win(boss);
        Assert.Equal(("", ""), Note());
        Screens.OpenStoreWindow();
        Run(1);
        Tap("Tabs/Week");
        Win(boss);
        Assert.Equal((Localization.Get("Trial.LaneWon", 1), "+40 Gems, +2 Shrine tickets"), Note());
        // While that is read, others fall.
        lane = GameScene.Send("Lane2", "HushedPass", 0, "Nyx");
        Win(boss);
        lane = GameScene.Send("Lane1", "GlimmerHollow", 0, "Odile");
        Win(boss);
        Win(land.GetLevel(land.LevelLimit));
        var told = new List<(string, string)>();
        for (int i = 0; i < 60; i++)
        {
            if (Note() is { Title: not "" } note && !told.Contains(note)) told.Add(note);
            Run(0.15);
        }
        Assert.Equal(3, told.Count);
        Assert.Contains((Localization.Get("Trial.LanesWon", "2, 3"), "+80 Gems, +4 Shrine tickets"), told);
        Assert.Contains(told, static n => n.Item1 == "Whisper Meadow is won");

        void Win(GameStageLevel level)
        {
            PingSystem.Ping(lane, new GameStageLevelClearedChangedEvent(level.StageId, level.StageLevel));
            PingSystem.Ping(lane, new GameSlotPlayEndedEvent(true, lane.Id, level, lane.CharacterIds));
            Run(0.5);
        }

        static (string Title, string Text) Note() => Named("Top/Notes").AllBelow<UIMessageOverlayItem>(false) is [var note] ? (note.title!.Text, note.message!.Text) : ("", "");
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_lost_boss_is_told_only_where_he_still_has_to_be_beaten(bool isWon)
    {
        var land = Stage("WhisperMeadow").Definition;
        if (isWon) land.GetLevel(land.LevelLimit).SetLevelCleared();
        else land.GetLevel(land.LevelLimit - 1).SetLevelCleared();
        Screens.OpenToursWindow();
        bool isOver = false;
        var lane = GameScene.Send("Lane0", "WhisperMeadow", land.LevelLimit, "Bram");
        for (int i = 0; i < 900 && !isOver; i++, isOver = lane.Manager is { IsDefeat: true }) Run(0.1);
        Assert.True(isOver);
        Run(0.3);
        Assert.Equal(!isWon, World.FindAll<UILaneOutcome>()[0].note.ActiveSelf);
    }

    [Theory, InlineData(DeviceLanguage.English), InlineData(DeviceLanguage.Korean)]
    public void What_a_lost_trial_came_to_stays_on_its_card_with_the_longest_numbers_in_every_window(DeviceLanguage language)
    {
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Localization.Language = language;
        Screens.OpenToursWindow();
        Run(1);
        var outcome = World.FindAll<UILaneOutcome>()[0];
        // It would go by itself.
        outcome.Enabled = false;
        (outcome.note.ActiveSelf, outcome.header.ActiveSelf, outcome.element.Owner.ActiveSelf) = (true, false, true);
        outcome.title.Text = Localization.Get("Trial.Defeat.Far");
        outcome.life.Text = Localization.Get("Trial.LifeLeft.Short", "999,999");
        outcome.element.Text = Localization.Get("Tours.Lost.Element", Localization.Get("Element.Water.Name"), 4);
        outcome.score.Text = outcome.advised.Text = "2,147,483,647";
        foreach (var window in new Vector2[] { new(320, 480), new(540, 960), new(900, 600), new(1600, 900), new(2560, 1080) })
        {
            Application.ScreenSize = window;
            Run(0.3);
            Assert.Equal((window, ""), (window, string.Join('\n', Flaws.Find().Where(static f => f.Contains("/Lost/", StringComparison.Ordinal)))));
        }
    }
}
