/*
 * Exercises the automatic filling of a party, mostly through the tour page. A test owns heroes,
 * sends a party to a lane, opens the page, lets the scene run, and then taps Buttons/Fill or calls
 * AutoFill; the outcome is read from the lane's CharacterIds, where a null or empty id is a vacant
 * place. Other tests put the same questions straight to LaneFill, PartyFiller or PartyWorth.
 * Heroes, lanes and saved settings are reached through shared factories and Tools.Data, so levels,
 * land and party have to be set before the filler is asked.
 */
using Scenes.Game;

namespace Tests.Game.Screens;

/// <summary>Tests "Best party" with heroes who stand nowhere else.</summary>
public sealed class LaneFillTests : ScreenTest
{
    /// <summary>
    /// The saved value holds one flag per place, in place order and joined by semicolons:
    /// "False;True;False;False" means that just the place with index 1 is locked.
    /// </summary>
    private const string LockKey = "TourDetail.SlotLock.Lane0";

    [Fact]
    public void Filling_a_party_keeps_locked_places_and_takes_nobody_from_elsewhere()
    {
        // Two of these six go to the other lane next. That leaves Lirael, Aldous, Seren and Vesper
        // for the three places that aren't locked, so the party can be completed without touching
        // Lane1.
        foreach (string id in new[] { "Lirael", "Aldous", "Nyx", "Seren", "Grunda", "Vesper" }) GameScene.Own(id);
        GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx");
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        var party = Shown<UITourDetailDisplay>();
        // Index 1 is Odile's place because she was sent second. The flag has to be in the saved
        // data at once: the next line reads it without running the scene.
        party.slots[1].SetLock();
        Assert.Equal("False;True;False;False", Tools.Data.Load(LockKey, ""));
        // With the question skipped, the tap applies the change directly, and the assertions can
        // follow without a confirmation.
        party.SkipAutoFillConfirmPopup = true;
        Tap("Buttons/Fill");

        Assert.Equal("Odile", lane.CharacterIds[1]);
        // Four different ids in four places prove two things together: no place is vacant, and
        // nobody stands in two of them.
        Assert.Equal(4, lane.CharacterIds.Distinct().Count(static id => !string.IsNullOrEmpty(id)));
        Assert.DoesNotContain("Grunda", lane.CharacterIds);
        Assert.Equal(["Grunda", "Nyx"], Slot("Lane1").CharacterIds.Where(static id => !string.IsNullOrEmpty(id)));
        Assert.True(lane.HasManager);

        // If a hero in a locked place is called elsewhere, the place is unlocked.
        party.OnExitClick();
        Run(1);
        // Odile leaves while the page is closed. The state is read after the page has opened
        // again, and both the place on the page and the saved text must have lost the lock.
        lane.RemoveCharacter(1);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Assert.Equal((false, "False;False;False;False"), (Shown<UITourDetailDisplay>().slots[1].IsLocked, Tools.Data.Load(LockKey, "")));
    }

    [Fact]
    public void A_place_that_a_saved_party_leaves_vacant_keeps_nobody_who_comes_later()
    {
        GameScene.Own("Aldous");
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        var place = Shown<UITourDetailDisplay>().slots[1];
        place.SetLock();
        // It doesn't matter which loadout is found, since its heroes are replaced on the next
        // line. It just has to be one that this lane accepts.
        var saved = LoadoutFactory.Instance.Instances.Values.First(l => l.CanLoadToTargetSlot(lane));
        // Place 1 isn't mentioned, so loading sends Odile away from a place that is still locked
        // for her. That is the state under test.
        saved.SetCharacterIds(new Dictionary<int, string> { [0] = "Bram" });
        Assert.True(saved.LoadToTargetSlot(lane));
        Run(0.1);
        Tap("Buttons/Fill");
        // The first value shows that the press did put somebody into place 1. Without it, an
        // unlocked but vacant place would pass as well.
        Assert.Equal((false, false), (string.IsNullOrEmpty(lane.CharacterIds[1]), place.IsLocked));
    }

    /// <summary>Nyx is called from her kept place to Bram's. Bram, who makes room for her, takes hers over.</summary>
    [Fact]
    public void Those_who_change_places_for_a_saved_party_are_not_kept_there()
    {
        var (lane, other) = (GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram"), GameScene.Send("Lane1", "GlimmerHollow", 0, "Nyx"));
        // The flags of the second lane are written straight into the saved data, because the page
        // is opened for the first lane alone. The first flag is Nyx's place.
        Tools.Data.Save(KeptPlaces.KeyOf(other), "True;False;False;False");
        var saved = LoadoutFactory.Instance.Instances.Values.First(l => l.CanLoadToTargetSlot(lane));
        saved.SetCharacterIds(new Dictionary<int, string> { [0] = "Nyx" });
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        var place = Shown<UITourDetailDisplay>().slots[0];
        // Now both places of the coming exchange are kept, Bram's through the page and Nyx's
        // through the saved flags.
        place.SetLock();
        Tap("Buttons/Loadouts");
        Run(0.5);
        Shown<UILoadoutPopup>().SelectLoadout(saved);
        Shown<UILoadoutPopup>().LoadLoadout();
        Assert.Equal(("Nyx", "Bram"), (lane.CharacterIds[0], other.CharacterIds[0]));
        // The lock is checked on the page and through KeptPlaces. For the other lane KeptPlaces is
        // the one source, as no page shows it.
        Assert.Equal((false, false, false), (place.IsLocked, KeptPlaces.IsKept(lane, 0), KeptPlaces.IsKept(other, 0)));
    }

    /// <summary>Also tests parties with free places.</summary>
    [Theory]
    [InlineData("Bram", "Odile")]
    [InlineData("Bram", "Odile", "Wren", "Pip")]
    public void One_press_brings_the_best_party_and_says_before_who_has_to_leave(params string[] weak)
    {
        // Four heroes at level 90 are enough for all four places. So all the weak ones have to
        // leave, even when just two were sent and two places are free.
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
        // While the question is open, the party is still the old one. The change waits for
        // Confirm.
        Assert.Equal(weak, lane.CharacterIds.Where(static id => !string.IsNullOrEmpty(id)));
        // The question before trials is still asked.
        Tap("Ask/Skip");
        // The tick is saved when it is tapped, before Confirm, and under the key for lanes alone.
        Assert.Equal((true, false), (Tools.Data.Load(UIAutoFillConfirmPopup.LaneKey, false), Tools.Data.Load(UIAutoFillConfirmPopup.TrialKey, false)));
        Tap("Buttons/Confirm");
        // This is a copy, so that the party after the next press can be compared with it.
        string?[] best = [.. lane.CharacterIds];
        Assert.Equal(strong.Order(), best.Order());

        // The next press changes nothing, so that it asks no question and doesn't interrupt the fight.
        Tools.Data.Save(UIAutoFillConfirmPopup.LaneKey, false);
        var battle = lane.Manager;
        Run(1);
        Tap("Buttons/Fill");
        // The skip setting was put back to false above. The popup is therefore missing because
        // there is nothing to change, and not because questions are skipped.
        Assert.Null(World.Find<UIAutoFillConfirmPopup>());
        // The same manager before and after means that the running battle was kept and not started
        // anew.
        Assert.Equal((battle, true), (lane.Manager, best.SequenceEqual(lane.CharacterIds)));
    }

    [Fact]
    public void One_press_puts_everybody_where_they_fight_best_and_leaves_the_players_own_order()
    {
        foreach (string id in new[] { "Bram", "Nyx", "Tove" }) GameScene.Own(id, 30);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Tove", "Nyx");
        // Odile arrives after the three were sent, so she is the one newcomer for the one vacant
        // place. At level 60 against 30 she clearly belongs in the party.
        GameScene.Own("Odile").SetLevel(60);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Press();
        // The exact order matters here: the press adds Odile and also moves the three who were
        // there already, who were sent as Bram, Tove, Nyx.
        Assert.Equal(["Odile", "Nyx", "Bram", "Tove"], lane.CharacterIds);
        // These are the same four heroes in another order. As nobody better is free, the press has
        // nobody to bring and must not rearrange them.
        lane.SetCharacterIds(["Bram", "Odile", "Nyx", "Tove"]);
        Press();
        Assert.Equal(["Bram", "Odile", "Nyx", "Tove"], lane.CharacterIds);

        // No question is answered here, because Odile takes a vacant place and nobody leaves. If a
        // change in the setup made somebody leave, the press would wait for a confirmation that
        // doesn't come.
        void Press()
        {
            Tap("Buttons/Fill");
            Run(1.2);
        }
    }

    [Fact]
    public void Free_places_are_filled_without_a_question_when_nobody_leaves_for_them()
    {
        // Three heroes are free for two vacant places, so the party can be completed while Bram
        // and Odile, who are at level 20, stay.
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

    [Theory]
    [InlineData("Bram Lirael Nyx Seren", "Seren", "Nyx", "Lirael", "Bram")]
    [InlineData("Odile Nyx Bram Seren", "Seren", "Nyx", "Bram", "Odile")]
    [InlineData("Lirael Nyx Seren Karrog", "Seren", "Karrog", "Nyx", "Lirael")]
    public void A_filled_party_has_its_shield_in_front_and_its_healer_behind(string party, params string[] heroes)
    {
        // Heroes who come later in the text are stronger, which decides between two of the same role.
        string[] places = party.Split(' ');
        // The levels are 20, 40, 60 and 80 from the first place to the last. In the first case
        // Bram gets 20 and Seren 80, so the strongest hero doesn't simply come first.
        for (int i = 0; i < places.Length; i++) GameScene.Own(places[i]).SetLevel(20 + 20 * i);
        // The heroes are handed over in another order than the expected one, so that the result
        // can't just echo the input. Own is used as a lookup here and must leave the levels set
        // above as they are.
        var picks = PartyFiller.FillStrongest(heroes.Select(static id => GameScene.Own(id)), [null, null, null, null], 4);
        Assert.Equal(places, picks);
        // Those who already have a place keep it, and the newcomer goes to the first vacant one. A
        // place for which no hero is left comes back as an empty string, though it went in as
        // null.
        Assert.Equal(["Odile", "Nyx", "Tamsin", ""], PartyFiller.FillStrongest([GameScene.Own("Tamsin")], ["Odile", "Nyx", null, null], 4));
    }

    /// <summary>Three heroes of the same people fight better in a lane, but not in a trial.</summary>
    [Theory]
    [InlineData("WhisperMeadow", "Hob")]
    [InlineData("SanctumStage", "Vesper")]
    public void Who_completes_a_formation_goes_before_somebody_a_little_stronger(string stage, string fourth)
    {
        foreach (string id in new[] { "Grunda", "Brannoch", "Lirael" }) GameScene.Own(id).SetLevel(60);
        GameScene.Own("Hob").SetLevel(40);
        // Vesper is seven levels below Hob and is still the one expected in the trial, so levels
        // alone don't rank the two. Changing either level can tip the balance that both cases
        // depend on.
        GameScene.Own("Vesper").SetLevel(33);
        // The worth is built from the mode of the stage alone. The heroes and levels are the same
        // in both cases, so the mode is what changes the fourth hero.
        var worth = new PartyWorth(GameStageFactory.Instance.Instances[stage].Definition.mode);
        string[] heroes = ["Hob", "Vesper", "Lirael", "Brannoch", "Grunda"];
        Assert.Contains(fourth, PartyFiller.FillBest(worth, heroes.Select(static id => GameScene.Own(id)), [null, null, null, null], 4));
    }

    [Fact]
    public void A_vacant_place_breaks_the_formation_in_the_score_as_well()
    {
        string[] heroes = ["Grunda", "Brannoch", "Hob", "Lirael"];
        foreach (int count in new[] { 3, 4 })
        {
            var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, heroes[..count]);
            // A vacant place may give a null character, which OfType drops. The bonus is thus
            // worked out from those present, and must notice by their number that the party isn't
            // full.
            double bonus = PartyWorth.At(lane.GetStageLevel()).BonusOf([.. lane.GetCharacters().OfType<Character>()]);
            // With three heroes the expected pair is (false, false), with four it is (true, true).
            // The buffs that the lane grants and the bonus in the score have to agree.
            Assert.Equal((count == 4, count == 4), (lane.Formations.SelectMany(static f => f.buffs).Any(), bonus > 1));
            lane.Stop();
        }
    }

    [Fact]
    public void A_party_is_filled_with_those_whom_the_land_doesnt_burn()
    {
        // Fire is strong against wind, and has no other advantage here.
        foreach (string id in new[] { "Ysolde", "Nyx", "Lirael", "Isha", "Ossus", "Tamsin", "Aldous", "Seren" }) GameScene.Own(id);
        // Heroes with higher levels are chosen even without a formation.
        foreach (string id in new[] { "Aldous", "Ossus", "Tamsin" }) GameScene.Own(id).SetLevel(60);
        // The lane is sent for its land alone. Resetting the characters afterwards makes sure that
        // the filler starts from vacant places.
        var lane = GameScene.Send("Lane0", "AmberOrchard", 0);
        lane.ResetCharacters();
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Shown<UITourDetailDisplay>().AutoFill();
        // The ids are sorted because the test is about who is chosen and not about where they
        // stand. Three were raised to level 60; Seren wasn't, and gets the fourth place through
        // the land.
        Assert.Equal(["Aldous", "Ossus", "Seren", "Tamsin"], lane.CharacterIds.Order());
        // In this land, wind is strong against the foes' element.
        lane.Stop();
        // Heroes and levels stay as they were and the land alone changes, so that Seren's absence
        // afterwards is due to it.
        lane.SetStageLevel("LanternWood", 0);
        Shown<UITourDetailDisplay>().AutoFill();
        Assert.DoesNotContain("Seren", lane.CharacterIds);
    }

    /// <summary>The map recommends the orchard to a lane without a land. There, fire is strong against wind.</summary>
    [Fact]
    public void A_party_that_is_filled_before_it_has_a_land_suits_the_one_where_it_goes()
    {
        // With all of them at level 30, no hero is chosen for a higher level, and the land can
        // decide.
        foreach (string id in new[] { "Ysolde", "Nyx", "Lirael", "Isha", "Ossus", "Tamsin", "Aldous", "Seren" }) GameScene.Own(id).SetLevel(30);
        var lane = GameScene.Send("Lane0", "AmberOrchard", 0);
        lane.ResetCharacters();
        lane.ResetStageLevel();
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        var page = Shown<UITourDetailDisplay>();
        page.AutoFill();
        // The land is looked up after the filling, and its id is checked so that the test fails
        // clearly if the map recommends another one.
        var land = FreeLands.FindBest(lane)!;
        Assert.Equal("AmberOrchard", land.Id);
        StageMoves.Take(lane, land);
        // After the move the page weighs the party in its real land. If the filling had reckoned
        // with another land, it would propose a change now.
        Assert.True(page.FindChange().IsNone);
    }

    /// <summary>
    /// In the orchard, for which "Best party" has chosen the heroes, fire is strong against wind. In the wood it isn't, so that other
    /// heroes would be proposed there.
    /// </summary>
    [Fact]
    public void A_lane_fights_in_its_first_land_with_the_heroes_who_were_sent()
    {
        foreach (string id in new[] { "Ysolde", "Nyx", "Lirael", "Isha", "Ossus", "Tamsin", "Aldous", "Seren" }) GameScene.Own(id).SetLevel(30);
        var lane = GameScene.Send("Lane0", "AmberOrchard", 0);
        lane.ResetCharacters();
        lane.ResetStageLevel();
        Stage("LanternWood").SetIsUnlocked(true);
        // The proposal is applied directly, without a page. At this moment the lane has no land,
        // so the heroes are chosen for the recommended one.
        lane.SetCharacterIds(new LaneFill(lane).FindChange().After);
        string?[] chosen = [.. lane.CharacterIds];
        StageMoves.Take(lane, Stage("LanternWood"));
        Run(0.1);
        Assert.Equal(chosen, lane.CharacterIds);
        // The second value proves that the setup is sharp: the wood does have a better party to
        // propose, and the lane still set out with the one it was given.
        Assert.Equal((true, false), (lane.HasManager, new LaneFill(lane).FindChange().IsNone));
    }

    [Theory]
    [InlineData("Bram", "Odile")]
    [InlineData("Bram", "Wren", "Pip", "Anselm")]
    public void Filling_a_party_never_makes_it_weaker(params string[] trained)
    {
        foreach (string id in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Select(static d => d.Id).Take(20)) GameScene.Own(id);
        // The trained heroes are owned here even if they aren't among the first twenty
        // definitions.
        foreach (string id in trained) GameScene.Own(id).SetLevel(60);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, trained);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        // This adds up the heroes' own battle scores and passes over vacant places. Formations and
        // the land don't enter into it.
        int PowerNow() => lane.CharacterIds.Where(static id => !string.IsNullOrEmpty(id)).Sum(static id => GameScene.Own(id!).BattleScore);
        int power = PowerNow();
        Shown<UITourDetailDisplay>().AutoFill();
        Run(0.5);
        // The lower bound is inclusive: a party that stays as strong as it was passes too.
        Assert.InRange(PowerNow(), power, int.MaxValue);
        Assert.DoesNotContain(lane.CharacterIds, string.IsNullOrEmpty);
    }

    /// <summary>A lane that is strong enough gives up no hero for such a small gain.</summary>
    [Fact]
    public void Whoever_adds_just_what_a_lane_lacks_is_called()
    {
        string[] party = ["Bram", "Odile", "Nyx", "Tamsin"];
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, party);
        lane.Stop();
        var comer = GameScene.Own("Rook");
        // Levels with boss variants are left out. The scores below are all taken at the first
        // level of this list and compared with the recommended scores of the others.
        GameStageLevel[] levels = [.. Enumerable.Range(0, lane.GetStage()!.Definition.LevelLimit).Select(lane.GetStage()!.Definition.GetLevel).Where(static l => l.BossVariantCount == 0)];
        GameStageLevel? missed = null;
        int now = 0;
        // The party rises by one level per pass until some stage level asks for more than it has,
        // but no more than it would have with Rook.
        for (int level = 20; missed == null; level++)
        {
            foreach (string id in party) GameScene.Own(id).SetLevel(level);
            // Rook starts from 0 in each pass and rises until the best four of the five are worth
            // at least 1% more. If the party has 10,000, he stops once they reach 10,100.
            comer.SetLevel(0);
            now = PartyWorth.ScoreAt(levels[0], lane.GetCharacters());
            while (Best() < now * 1.01) comer.SetLevel(comer.Level + 1);
            missed = Array.Find(levels, l => l.RecommendedBattleScore > now && l.RecommendedBattleScore <= Best());
        }
        // The gain must stay within the factor LeastGain, so that it is too small to be a reason
        // by itself. The missed level then is what makes the difference.
        Assert.InRange(Best(), now, now * PartyWorth.LeastGain);

        lane.SetStageLevel(missed);
        Run(0.1);
        Assert.Equal((true, true), (new LaneFill(lane).FindChange().Comers.Contains("Rook"), LaneFill.HasBetter(lane)));
        // This is the last level in the list that the party can meet without Rook. The heroes are
        // unchanged, so the same small gain is now refused.
        lane.SetStageLevel(levels.Last(l => l.RecommendedBattleScore <= now));
        Run(0.1);
        Assert.Equal((false, false), (new LaneFill(lane).FindChange().HasComers, LaneFill.HasBetter(lane)));

        // Each call reads the current levels, which the loop above relies on. Five heroes compete
        // for four places, so the value already accounts for the one who would leave.
        int Best() => PartyWorth.At(levels[0]).BestOf(lane.GetCharacters().OfType<Character>().Append(comer), party.Length);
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
        // The weakest member sets the limit: no hero who is still free may have a higher battle
        // score.
        int least = lane.CharacterIds.Min(static id => GameScene.Own(id!).BattleScore);
        Assert.All(CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree), c => Assert.InRange(c.BattleScore, 0, least));

        // Formations don't count if only battle scores do.
        foreach (string id in new[] { "Grunda", "Brannoch", "Lirael" }) GameScene.Own(id).SetLevel(60);
        GameScene.Own("Hob").SetLevel(40);
        // Nyx is one level above Hob, who stands in the party. Judged by battle score she replaces
        // him, although the party loses worth in this land.
        GameScene.Own("Nyx").SetLevel(41);
        lane.SetCharacterIds(["Grunda", "Brannoch", "Lirael", "Hob"]);
        // The new party is worth less here, and the description says so.
        var change = page.FindChange();
        Assert.StartsWith(Localization.Get("Score.Here"), change.DescribeScore(), StringComparison.Ordinal);
        Assert.StartsWith(Localization.Get("Heroes.BattleScore"), change.DescribeReason(), StringComparison.Ordinal);
        page.AutoFill();
        Assert.Equal(["Brannoch", "Grunda", "Lirael", "Nyx"], lane.CharacterIds.Order());
    }
}
