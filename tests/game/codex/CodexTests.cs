using Tests.Shrine;

namespace Tests.Codex;

public sealed class CodexTests : ShrineTest
{
    private static ProjectManager.CollectibleModule Module => ProjectManager.I.Collectible;

    private static Collectible Of(string targetId) => CollectibleExtensions.TryFindCollectible(targetId, out var found) ? found! : throw new KeyNotFoundException(targetId);

    [Fact]
    public void A_page_tells_what_it_gives_and_whether_something_can_rise()
    {
        var humans = Module.HumanCollectibleCollection!;
        Assert.Same(humans, Module.GetCollectibleCollection(RaceFactory.Instance.Definitions["Human"]));
        Assert.Contains(Of("Bram"), humans.CharacterCollectibles);
        int before = Module.TotalLevel;
        Of("Bram").AddStack(3);
        Run(0.1);
        Assert.Equal((true, true), (humans.CanLevelUp, Module.CanLevelUp));
        // One and two copies: two levels for Bram, his people and his job.
        Assert.True(CollectibleExtensions.TryCollectiblesLevelUp([Of("Bram")], out _));
        Run(0.1);
        Assert.Equal((2, 1f, before + 2), (humans.Level, humans.BuffValue, Module.TotalLevel));
        Assert.Equal(0, Module.OrcCollectibleCollection!.BuffValue);
    }

    [Fact]
    public void Every_level_of_a_page_and_its_gems_are_kept_also_when_the_game_ends_on_the_way()
    {
        var gems = Hold("Gem", 0);
        string[] heroes = [.. Module.HumanCollectibleCollection!.CharacterCollectibles.Select(static c => c.Definition.target!.Id)];
        foreach (string id in heroes) Of(id).AddStack(159);
        Screens.OpenCollectiblesDisplay();
        Run(0.5);
        Assert.True(Pointer.Tap(World.Find("Page/All")!));
        Run(0.5);
        int half = Levels();
        Assert.InRange(half, 11, heroes.Length * 10 - 1);
        Assert.Equal(Worth(), gems.Amount);
        Restart();
        // The level of their race has no limit of its own.
        Assert.Equal((half, half, Worth()), (Levels(), Of("Human").Level, CurrencyTools.GetAmount(CurrencyFactory.Instance.Definitions["Gem"])));

        int Levels() => heroes.Sum(static id => Of(id).Level);
        int Worth() => heroes.Sum(static id => Enumerable.Range(0, Of(id).Level).Sum(static level => CollectibleMonitor.Instance.levelTable!.GetLevelUpReward(level).ValueFiltered));
    }

    [Fact]
    public void One_tap_raises_all_of_the_open_page()
    {
        string[] heroes = ["Bram", "Briar", "Karrog"];
        // These entries can't rise yet. Trying it must not keep them from rising later.
        foreach (string id in heroes[1..]) Module.GetCollectibleCollection(CharacterFactory.Instance.Definitions[id].race!)!.LeveUpAll();
        Run(0.5);
        foreach (string id in heroes[1..]) Of(id).AddStack(1);
        Screens.OpenCollectiblesDisplay();
        Run(0.5);
        Assert.True(Pointer.Tap(World.Find("Page/All")!));
        Run(2);
        Assert.Equal([1, 0, 0], heroes.Select(static id => Of(id).Level));
        Assert.Single(World.FindAll<UIGrantOverlay>(), static list => list.IsActive);
        Assert.Null(World.Find("Page/All"));
    }

    [Fact]
    public void A_codex_that_is_full_asks_for_nothing()
    {
        foreach (var collectible in CollectibleFactory.Instance.Instances.Values) collectible.AddStack(500);
        foreach (var race in RaceFactory.Instance.Definitions.Values) CollectibleExtensions.TryCollectiblesLevelUp(Module.GetCollectibleCollection(race)!.CharacterCollectibles, out _);
        Run(1);
        Assert.False(Module.CanLevelUp);
        Screens.OpenCollectiblesDisplay();
        Run(0.5);
        Assert.Null(World.Find("Page/All"));
        Screens.OpenCollectibleDetailPopup(Of("Bram"));
        Run(0.5);
        Assert.Null(World.Find("Window/Raise"));
    }

    [Fact]
    public void A_letter_calls_one_hero_and_one_already_there_becomes_echoes()
    {
        var (letters, called) = (Hold("Letter", 2), Hear<CharacterSummonComplete>());
        var epic = TierFactory.Instance.Definitions["Epic"];
        var popup = Screens.OpenCharacterPickPopup(epic, "Letter");
        Run(0.5);
        var choices = World.FindAll<UICharacterPickPopupItem>();
        Assert.Equal(CharacterFactory.Instance.Definitions.Values.Where(d => d.isPlayer && d.tier == epic).Select(static d => d.Id), choices.Select(static c => c.contextHolder!.Definition!.Id));
        var wanted = choices[0].contextHolder!.Definition!;
        choices[0].OnClick();
        choices[1].OnClick();
        Assert.Equal((1, false), (letters.Amount, popup.IsActive));
        Assert.Equal(new CharacterSummonComplete("pick", wanted.Id, 1), Assert.Single(called));
        Assert.Equal(2, CharacterFactory.Instance.Instances[wanted.Id].Grade);

        var echoes = Hold(wanted.CurrencyEquivalent!.Id, 0);
        // Two pages for choosing a hero are open, but there is only one letter to write.
        var (first, second) = (Screens.OpenCharacterPickPopup(epic, "Letter"), Screens.OpenCharacterPickPopup(epic, "Letter"));
        Run(0.5);
        first.OnItemClick(wanted);
        second.OnItemClick(choices[1].Exists ? choices[1].contextHolder!.Definition! : CharacterFactory.Instance.Definitions["Ysolde"]);
        Assert.Equal((0, 2, true), (letters.Amount, called.Count, echoes.Amount > 0));
    }
}
