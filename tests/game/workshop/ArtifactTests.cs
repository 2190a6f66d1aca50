/*
 * Plays through the artifact page, from the purchase with maps and gems to the highest level. Hold
 * sets a currency to an amount and returns it, a Screens call opens the page, and Run lets time
 * pass so that the page is there or up to date before a test reads it. The purchases follow one
 * rule: maps pay as far as they go, and each find they don't cover costs 300 gems.
 */
using Scenes.Game;
using Tests.Shrine;

namespace Tests.Workshop;

public sealed class ArtifactTests : ShrineTest
{
    [Fact]
    public void Maps_and_gems_buy_ten_a_double_tap_no_more_and_all_heroes_feel_it()
    {
        // Five maps cover five of the ten finds. The other five cost 5 * 300 = 1,500 gems, which
        // leaves 3,500 of the 5,000.
        var (maps, gems, bought) = (Hold("RelicMap", 5), Hold("Gem", 5000), Hear<ArtifactSummonComplete>());
        Tools.Data.Save(GemQuestion.TicketsKey, true);
        var heroes = new[] { GameScene.Own("Bram"), GameScene.Own("Lirael") };
        int[] scores = [.. heroes.Select(static h => h.BattleScore)];
        Screens.OpenArtifactPopup();
        Run(0.5);
        var popup = World.Find<UIArtifactPopup>()!;
        var ten = popup.Owner.Find("Window/Collect/Ten")!.Get<UIArtifactPopupCollect>()!;
        Assert.Equal(("5", "1,500"), (ten.enabledMainValueText!.Text, ten.enabledGemValueText!.Text));
        ten.OnCollectClick();
        // No time passes between the two clicks. The 3,500 gems that are left would pay for ten
        // more finds at 3,000, so the second click has to be refused for another reason than the
        // price.
        ten.OnCollectClick();
        Assert.Equal((0, 3500, 10), (maps.Amount, gems.Amount, Assert.Single(bought).summonCount));
        Game.StepUntil(static () => World.Find<UIGrantOverlay>() != null);
        Run(1);
        Assert.All(heroes.Zip(scores), static h => Assert.True(h.First.BattleScore > h.Second));

        // Each further copy of an artifact becomes dust for it.
        var found = ItemFactory.Instance.Instances.Values.ToArray();
        Assert.Equal(10, found.Sum(static a => CurrencyTools.GetAmount(a.Definition.CurrencyEquivalent!)));
        // The first taps reveal what was found.
        while (World.Find<UIGrantOverlay>() is { } overlay)
        {
            overlay.OnClick();
            Run(0.5);
        }
        var card = popup.items.First(static i => i.contextHolder!.Artifact != null);
        Assert.Contains(found, a => a == card.contextHolder!.Artifact);

        var artifact = card.contextHolder!.Artifact!;
        Hold(artifact.Definition.CurrencyEquivalent!.Id, 6);
        Run(0.1);
        Assert.True(popup.levelUpAllEnabled!.ActiveSelf);
        popup.OnLevelUpAllClick();
        // The first level costs 2 of the 6, and the second one 3.
        Assert.Equal((2, "1 / 4"), (artifact.Level, card.sliderText!.Text));
        Run(0.1);
        // The third level costs 4 and only 1 is left, so the button has to go.
        Assert.False(popup.levelUpAllEnabled.ActiveSelf);
    }

    /// <summary>
    /// This also works if a find costs two maps: a single map that is left pays for nothing, and the price is never negative.
    /// </summary>
    [Fact]
    public void Gems_pay_for_the_finds_that_maps_do_not_cover()
    {
        // At two maps for a find, 15 maps cover seven finds and one map stays. The other three
        // finds cost 3 * 300 = 900 of the 1,000 gems.
        var (maps, gems) = (Hold("RelicMap", 15), Hold("Gem", 1000));
        Screens.OpenArtifactPopup();
        Run(0.5);
        var ten = World.Find("Collect/Ten")!.Get<UIArtifactPopupCollect>()!;
        ten.mainCost = 2;
        ten.Collect(10);
        Assert.Equal((1, 100), (maps.Amount, gems.Amount));
    }

    [Fact]
    public void A_click_on_the_closing_page_buys_nothing()
    {
        var maps = Hold("RelicMap", 15);
        Screens.OpenArtifactPopup();
        Run(0.5);
        World.Find<UIArtifactPopup>()!.OnExitClick();
        // The wait is so short that the page is still there while it closes. The tap has to land
        // on the button, or the unchanged maps would prove nothing.
        Run(0.05);
        Assert.True(Pointer.Tap(World.Find("Collect/One")!));
        Run(0.05);
        Assert.Equal(15, maps.Amount);
    }

    [Fact]
    public void Whoever_has_no_maps_pays_in_gems_or_reads_what_is_missing()
    {
        Hold("RelicMap", 0);
        var gems = Hold("Gem", 3000);
        Screens.OpenArtifactPopup();
        Run(0.5);
        var ten = World.Find("Collect/Ten")!.Get<UIArtifactPopupCollect>()!;
        // Without maps, the main price itself turns into gems, 10 * 300, and the second price
        // beside it is hidden.
        Assert.Equal(("3,000", gems, false), (ten.enabledMainValueText!.Text, ten.mainContextHolder!.Currency, ten.gemContextHolder!.Owner.ActiveSelf));
        gems.SetAmount(2999);
        Run(0.1);
        Assert.True(ten.buttonDisabled!.ActiveSelf);
        ten.OnCollectClick();
        Assert.Equal((2999, 0), (gems.Amount, ItemFactory.Instance.Instances.Count));
    }

    [Fact]
    public void Gems_find_nothing_once_no_artifact_is_lost()
    {
        Hold("RelicMap", 4);
        var gems = Hold("Gem", 3000);
        foreach (var definition in ProjectManager.I.Artifact.Definitions) ItemFactory.Instance.CreateInstance(definition.CreateSaveData(0, 0), out _);
        Screens.OpenArtifactPopup();
        Run(0.5);
        var (one, ten) = (World.Find("Collect/One")!.Get<UIArtifactPopupCollect>()!, World.Find("Collect/Ten")!.Get<UIArtifactPopupCollect>()!);
        // All artifacts are owned, so gems may not fill up what the maps lack. One map still buys
        // a single find, but four maps don't buy ten, although the 3,000 gems would cover the
        // other six.
        Assert.Equal((true, false), (one.buttonEnabled!.ActiveSelf, ten.buttonEnabled!.ActiveSelf));
        ten.OnCollectClick();
        Assert.Equal((3000, 4), (gems.Amount, CurrencyTools.GetAmount(one.mainDefinition!)));
    }

    [Fact]
    public void One_that_is_still_lost_says_where_it_comes_from()
    {
        Screens.OpenArtifactPopup();
        Run(0.5);
        Assert.True(Pointer.Tap(World.Find("Cards/SunDial")!));
        Run(0.5);
        var window = World.Find<UIArtifactDetailPopup>()!.Owner.Find("Window")!;
        Assert.Equal((true, false), (window.Find("Lost")!.IsActive, window.Find("Found")!.IsActive));
    }

    [Fact]
    public void One_that_comes_by_letter_is_found_on_the_open_page()
    {
        Screens.OpenArtifactPopup();
        Run(0.5);
        // The card is taken before the artifact exists. The same card has to pick it up while the
        // page stays open.
        var card = World.Find<UIArtifactPopup>()!.items[0];
        ItemFactory.Instance.CreateInstance(card.contextHolder.Definition!.CreateSaveData(0, 0), out var artifact);
        Run(0.1);
        Assert.Equal((artifact, false), (card.contextHolder.Artifact, card.Owner.Find("Lost")!.IsActive));
    }

    [Fact]
    public void At_its_end_an_artifact_asks_for_nothing()
    {
        foreach (var definition in ProjectManager.I.Artifact.Definitions)
        {
            ItemFactory.Instance.CreateInstance(definition.CreateSaveData(0, 0), out var artifact);
            Hold(definition.CurrencyEquivalent!.Id, 100_000);
            // The dust has to last up to the highest level; the next line fails if it runs out
            // before.
            Assert.True(ArtifactLevelTable.Instance.TryPromoteAsMuch(artifact!, out _));
            Assert.True(ArtifactLevelTable.Instance.IsLevelMax(artifact!.Level));
        }
        Screens.OpenArtifactPopup();
        Run(0.5);
        var popup = World.Find<UIArtifactPopup>()!;
        Assert.All(popup.items, static i => Assert.Equal((true, false, false), (i.maxRect!.ActiveSelf, i.button!.ActiveSelf, i.slider!.Owner.ActiveSelf)));
        Assert.Equal((false, false), (popup.levelUpAllEnabled!.ActiveSelf, ProjectManager.I.Artifact.CanLevelUp));
        // The intended bonuses of all six artifacts at their highest level.
        var bram = GameScene.Own("Bram");
        string[] artifacts = ["SunDial", "StormJar", "RootHeart", "EmberEye", "GoldTooth", "TearStone"];
        // Single also demands that each artifact has exactly one bonus. The values stand in the
        // order of the ids above.
        Assert.Equal([24, 99, 99, 495, 495, 4952], artifacts.Select(static id => ItemFactory.Instance.Instances[id].Specs.Values.Single()));
        Assert.True(bram.Specs["Power"] > 495);
    }
}
