/*
 * Exercises the overlay that lists what the player has been granted, and the reward definitions
 * that produce such grants. The overlay tests go through Open, which hands over the wrappers
 * together with a callback that counts closings in _closed, then lets a little time pass. Each
 * test then touches the overlay and steps the clock by chosen amounts, because the same touch has
 * a different effect early and late. The last test opens no screen and only checks what
 * WrapperDefinition returns.
 */
using System.Numerics;

namespace Tests.Shrine;

public sealed class GrantOverlayTests : ShrineTest
{
    /// <summary>
    /// Raised by the overlay's callback; xUnit builds a new object for each test, so it starts at 0
    /// there.
    /// </summary>
    private int _closed;

    [Fact]
    public void Few_are_large_and_many_are_small()
    {
        // The change of layout lies between 19 and 20 entries: 19 give 3 columns at full scale, 20
        // give 5 columns at 0.7.
        var overlay = Open([.. Enumerable.Repeat(0, 19).Select(static _ => Gold(5))]);
        Assert.Equal((3, 1f), (overlay.container!.Columns, overlay.container.Transform.Scale.X));
        // Only 0.05 seconds have passed since opening, so this touch must be ignored; the same
        // call a second later closes.
        overlay.OnClick();
        Assert.Equal(0, _closed);
        Game.Step(1);
        overlay.OnClick();
        Assert.Equal(1, _closed);
        Game.Step(1);

        // The same overlay is used again, with its views.
        Assert.Same(overlay, Open([.. Enumerable.Repeat(0, 20).Select(static _ => Gold(7))]));
        // The count of 20 also shows that the 19 views of the first opening are reused and not
        // added to, which would give 39.
        Assert.Equal((5, 0.7f, 20), (overlay.container.Columns, overlay.container.Transform.Scale.X, overlay.Owner.AllBelow<UIGrantCurrency>().Count));

        // If the window becomes wide meanwhile, there is room for more columns.
        Application.ScreenSize = new(1600, 900);
        Game.Step();
        Assert.Equal((true, 1f), (overlay.container.Columns > 5, overlay.container.Transform.Scale.X));
        Assert.InRange(overlay.stage!.Scale.X, 1.5f, 2);
        Application.ScreenSize = new(540, 960);
    }

    [Fact]
    public void Even_a_single_amount_is_listed_until_the_player_touches_it()
    {
        var page = new SceneObject("Page", null, new RectShape(), [new Canvas { SortingOrder = 650 }]);
        // A button beneath the overlay shows whether touches fall through: tapping it must fail
        // while the overlay is open.
        var below = new SceneObject("Below", page, new RectShape { Size = new Vector2(300, 100) }, [new Button()]);
        foreach (int count in new[] { 1, 2, 3 })
        {
            _closed = 0;
            var overlay = Open([.. Enumerable.Range(5, count).Select(Gold)]);
            Game.Step(10);
            Assert.Equal((0, false), (_closed, Pointer.Tap(below)));
            Assert.True(Pointer.Tap(overlay.Owner));
            Game.Step(1);
            Assert.Equal((1, null), (_closed, World.Find<UIGrantOverlay>()));
        }
    }

    [Fact]
    public void Second_heroes_turn_into_their_worth_one_after_the_other()
    {
        var summons = new[] { "Bram", "Odile", "Nyx" }.Select(static id =>
        {
            // A duplicate carries its worth, here 10 souls of the same hero; Isha below is new, so
            // her view must never turn.
            var summon = Hero(id, isDuplicate: true);
            (summon.currencyEquivalent, summon.currencyEquivalentAmount) = (CurrencyFactory.Instance.Instances[$"{id}Soul"], 10);
            return summon;
        });
        var overlay = Open([.. summons, Hero("Isha")]);
        var views = overlay.Owner.AllBelow<UIGrantCharacter>();
        bool HasTurned(int index) => views[index].currencyContextHolder!.Owner.ActiveSelf;
        // The 0.05 seconds in Open are enough for the first hero only; 0.3 seconds later the
        // second and third have followed.
        Assert.Equal((true, false, false), (HasTurned(0), HasTurned(1), HasTurned(2)));
        Game.Step(0.3);
        Assert.Equal((true, true, false), (HasTurned(1), HasTurned(2), HasTurned(3)));
    }

    [Fact]
    public void A_first_touch_uncovers_artifacts_and_the_next_one_closes()
    {
        var artifact = ItemFactory.Instance.Definitions.Values.First(static d => d.category == ItemCategory.Artifact);
        var overlay = Open([.. Enumerable.Repeat(0, 12).Select(_ => new ArtifactCollectWrapper(artifact))]);
        Game.Step(0.7);
        overlay.OnClick();
        Game.Step(0.1);
        Assert.Equal(0, _closed);
        Assert.All(overlay.Owner.AllBelow<UIGrantArtifact>(), static v => Assert.True(v.Owner.Find("Face")!.ActiveSelf));
        // No time passes between this touch and the check, so the callback must run within the
        // click itself.
        overlay.OnClick();
        Assert.Equal(1, _closed);
    }

    [Fact]
    public void An_authored_reward_makes_a_new_wrapper_each_time()
    {
        var hero = new WrapperDefinition { category = WrapperCategory.Character, character = CharacterFactory.Instance.Definitions["Nyx"], grade = 3 };
        var (first, second) = ((CharacterSummonWrapper)hero.GetWrapper(), (CharacterSummonWrapper)hero.GetWrapper());
        Assert.NotSame(first, second);
        // No amount is set for the hero, and the content amount of 3 equals its grade; for the
        // currency below it is the amount of 40.
        Assert.Equal(("Nyx", 3, 3, "Nyx"), (hero.GetContentId(), hero.GetContentAmount(), first.grade, second.definition!.Id));
        var gems = new WrapperDefinition { currency = CurrencyFactory.Instance.Definitions["Gem"], amount = 40 };
        Assert.Equal((40, 40, "Currency.Gem.Name"), (gems.GetContentAmount(), ((CurrencyWrapper)gems.GetWrapper()).amount, gems.GetContentNameKey()));
    }

    private static CurrencyWrapper Gold(int amount) => new("Gold", amount);

    private UIGrantOverlay Open(List<AbstractWrapper> wrappers)
    {
        Screens.OpenGrantOverlay(wrappers, () => _closed++);
        Game.Step(0.05);
        return World.Find<UIGrantOverlay>()!;
    }
}
