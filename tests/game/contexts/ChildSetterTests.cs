using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Scenes.Game;
using Stellan.Beta;
using Wendmoor.Fablewick;
using Wendmoor.Fablewick.Types;

namespace Tests.Game.Contexts;

/// <summary>Views that show the parts of what they show, as templates write them.</summary>
public sealed class ChildSetterTests : ContextTest
{
    [Fact]
    public void A_party_is_drawn_once_however_many_places_change()
    {
        var view = Show("""<GameSlotContextHolder gameSlot="Lane0"/><GameSlotCharactersSetter contextHolders="A B C D"/>""", "CharacterContextHolder");
        Game.Step();
        var places = view.AllBelow<CharacterContextHolder>();
        Assert.All(places, static p => Assert.Null(p.Context));
        int draws = 0;
        places[1].OnContextSetAction += _ => draws++;
        GameScene.Own("Bram");
        GameScene.Own("Odile");
        Slot("Lane0").SetCharacterIds(["", "Bram", "", "Odile"]);
        Slot("Lane0").SetCharacterIds(["", "Odile", "", "Bram"]);
        Assert.Equal(0, draws);
        Game.Step();
        Assert.Equal(1, draws);
        Assert.Equal([null, "Odile", null, "Bram"], places.Select(static p => p.Character?.Id));
    }

    [Fact]
    public void A_character_shows_its_equipment_stats_and_prices()
    {
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["LeatherApron"].CreateSaveData(4, 1), out var apron);
        var bram = GameScene.Own("Bram");
        var view = Show("""
            <CharacterContextHolder/><CharacterItemsSetter contextHolders="A B C"/>
            <Object name="Prices"><CharacterGradeCurrencySetter contextualCurrencyContextHolder="Own"/><Object name="Own"><CurrencyContextHolder/></Object></Object>
            """, "ItemContextHolder");
        var (items, price) = (view.AllBelow<ItemContextHolder>(), view.Find("Prices")!);
        Assert.False(price.ActiveSelf);
        var holder = view.Get<CharacterContextHolder>()!;
        holder.SetContext(bram);
        Assert.Equal([("FirstBlade", true), ("LeatherApron", false), (null, false)], items.Take(3).Select(static i => (i.Definition?.Id, i.isSpecificContext)));
        Assert.Same(apron, items[1].Item);
        Assert.Equal(("BramSoul", true), (price.GetBelow<CurrencyContextHolder>()!.Currency!.Id, price.ActiveSelf));

        int listeners = EventSystem.Instance.SubscriptionCount;
        for (int i = 0; i < 5; i++) holder.SetContext(bram);
        Assert.Equal(listeners, EventSystem.Instance.SubscriptionCount);
        holder.RemoveContext();
        Assert.Equal((false, null, null), (price.ActiveSelf, items[0].Context, items[1].Context));
        Assert.True(EventSystem.Instance.SubscriptionCount < listeners);
    }

    [Fact]
    public void A_lane_shows_what_its_level_gives_also_when_it_gets_its_first_stage()
    {
        var view = Show("""<GameSlotContextHolder gameSlot="Lane0"/><Object name="Gifts"><GameSlotRewardsSetter contextHolders="A B C D" rewardType="Kill"/></Object>""", "CurrencyContextHolder");
        var gifts = view.Find("Gifts")!;
        Assert.False(gifts.ActiveSelf);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var rewards = Stage("WhisperMeadow").Definition.GetLevel(0).GetKillRewards(true)!;
        var holders = view.AllBelow<CurrencyContextHolder>();
        Assert.True(gifts.ActiveSelf);
        Assert.Equal(rewards.Select(static r => r.Currency), holders.TakeWhile(static h => h.Owner.ActiveSelf).Select(static h => h.Currency));
        Assert.Equal(rewards[0].ValueFiltered, Read(holders[0].Context!, "Amount"));
    }

    [Fact]
    public void A_rivals_profile_reaches_the_views_that_its_template_names()
    {
        var view = Content.Read("""
            <Object anchor="stretch"><Canvas/>
              <AccountProfileView nicknameSetter="AccountNicknameView.Set" achievementsSetter="AccountAchievementsView.Set"/>
              <AccountNicknameView nicknameSetter="Name:Label.Text"/><AccountAchievementsView tourScoreSetter="Tour:Label.Text" arenaScoreSetter="Arena:Label.Text"/>
              <Label name="Name" anchor="center"/><Label name="Tour" anchor="center"/><Label name="Arena" anchor="center"/>
            </Object>
            """, "View").Copy(Game.Root);
        view.Get<AccountProfileView>()!.Set(new AccountProfileData { Nickname = new("Moth", null, null), Achievements = new(7_654_321, 0) });
        Assert.Equal(["Moth", "7,654,321", "0"], new[] { "Name", "Tour", "Arena" }.Select(n => view.Find(n)!.Get<Label>()!.Text));
    }

    private SceneObject Show(string contents, string places) => Content.Read(
        $"<Object>{contents}{string.Concat("ABCD".Select(n => $"""<Object name="{n}"><{places}/></Object>"""))}</Object>", "View").Copy(Game.Root);
}
