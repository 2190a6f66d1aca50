/*
 * Builds a catalogue screen from an inline template and lets its buttons change the chosen entry.
 * The constructor wraps playable heroes, items and currencies in Things, which hide how each kind
 * is given, raised and taken away, and gives each Thing a cell in one shared grid. A click on a
 * cell sets _chosen, a click on a button runs a method of the chosen Thing, and both end in
 * Refresh, which redraws the screen from the game's current state. System messages land in _told
 * and appear below the description. The steps at the end play this through with taps.
 */
namespace Scenes.Game;

/// <summary>
/// Lists all heroes, items and currencies, with numbers for those that the player has, and buttons that change the selected one.
/// </summary>
public sealed class RosterScene : GameScene
{
    /// <summary>
    /// The code finds objects by the names given here, such as Paper/Grid or Buttons/Level, so a
    /// name has to be changed in both places. The names of the tabs must also equal the tab strings
    /// that the Thing classes pass to their base.
    /// </summary>
    private const string Template = """
        <Object anchor="stretch">
          <Canvas/><CanvasScaler/>
          <Box colour="Teal"/>
          <Object name="Tabs" anchor="top" size="1040 74" offset="0 -30">
            <ToggleGroup/>
            <HorizontalGroup spacing="8"/>
            <Include part="Tab" name="Heroes" text="Heroes" isOn="true"/>
            <Include part="Tab" name="Items" text="Items"/>
            <Include part="Tab" name="Currencies" text="Currencies"/>
          </Object>
          <Object name="Paper" anchor="stretch" margin="20 104 20 420">
            <Panel style="Panel"/><Mask/><ScrollView/>
            <Object name="Grid" anchor="top stretch"><GridGroup columns="6" cellSize="150 150" spacing="16 16" padding="28" align="Centre"/></Object>
          </Object>
          <Object name="Chosen" anchor="bottom" size="1040 270" offset="0 140"><Panel style="Panel"/><Label name="Text" size="30" minSize="18" align="Left" anchor="stretch" margin="36 24"/></Object>
          <Object name="Buttons" anchor="bottom" size="1040 100" offset="0 24">
            <HorizontalGroup spacing="16" expandsWidth="true" expandsHeight="true"/>
            <Include part="GoldButton" name="Give" text="Give"/>
            <Include part="TealButton" name="Level" text="Level up"/>
            <Include part="TealButton" name="Grade" text="Grade up"/>
            <Include part="TealButton" name="Take" text="Take away"/>
          </Object>
        </Object>
        """;

    private readonly SceneObject _screen, _cell = Content.Get<SceneObject>("Cell");
    private readonly List<Thing> _things = [];
    /// <summary>
    /// Set before the first Refresh and never null after that, so the buttons have a target even
    /// when nobody has clicked a cell.
    /// </summary>
    private Thing _chosen;
    /// <summary>
    /// The last system message since the latest click on a cell or button; empty if the game had
    /// nothing to say.
    /// </summary>
    private string _told = "";

    public RosterScene()
    {
        _screen = Content.Read(Template, nameof(RosterScene)).Copy(Root);
        // Catches what the game would tell the player, for example in answer to a button, so that
        // Refresh can show it.
        App.Instance.systemMessagePlayer = new Teller(text => _told = text);
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer)) Add(new HeroThing(hero));
        foreach (var item in ItemFactory.Instance.Definitions.Values) Add(new ItemThing(item));
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) Add(new CurrencyThing(currency));
        // Heroes are added first, so the first playable one is chosen at the start. The list must
        // not be empty here.
        _chosen = _things[0];
        OnClick("Give", static t => t.Give());
        OnClick("Level", static t => t.LevelUp());
        OnClick("Grade", static t => t.GradeUp());
        OnClick("Take", static t => t.Take());
        // The handler ignores its argument, because Refresh asks the toggle group itself which tab
        // is current.
        foreach (string tab in new[] { "Heroes", "Items", "Currencies" }) _screen.Find("Tabs/" + tab)!.Get<Toggle>()!.OnChange.Add(_ => Refresh());
        // Until this first call, the cells of all three tabs are active together in the grid and
        // have no marks.
        Refresh();

        // Cells carry the id of their Thing as their name, so a tap on an id reaches the right
        // cell, provided that its tab is shown.
        AddStep("Choose a hero", () => Tap("Lirael"));
        AddStep("Give", () => Tap("Give"));
        AddStep("Level up", () => Tap("Level"));
        AddStep("Grade up", () => Tap("Grade"));
        // Level counts from 0, so one level up gives 1 here, while the cell shows 2.
        AddCheck("she has grown", static () => Own("Lirael") is { Level: 1, Grade: 3 });
        AddStep("Items", () => Tap("Items"));
        AddStep("Choose an item", () => Tap("FirstBlade"));
        AddStep("Give it", () => Tap("Give"));
        AddStep("Currencies", () => Tap("Currencies"));
        AddStep("Choose gold", () => Tap("Gold"));
        // For a currency, the Grade button fills it up and Give adds to it. Filling first makes
        // the next step add to a full amount, which must stay at AmountMax.
        AddStep("Fill up", () => Tap("Grade"));
        AddStep("Earn", () => Tap("Give"));
        AddCheck("there is no more than can be held", static () => CurrencyFactory.Instance.Instances["Gold"].Amount == Currency.AmountMax);
        AddStep("Spend", () => Tap("Take"));
        AddCheck("it is spent", static () => CurrencyFactory.Instance.Instances["Gold"].Amount == 0);
    }

    private void Add(Thing thing)
    {
        _things.Add(thing);
        thing.Cell = _cell.Copy(_screen.Find("Paper/Grid")!);
        thing.Cell.Name = thing.Id;
        thing.Cell.Add(new CanvasGroup());
        thing.Cell.Find("Icon")!.Get<Image>()!.Sprite = thing.Icon;
        // The handler keeps its own thing, so each cell chooses its own entry. The old message is
        // cleared, since it belonged to the entry chosen before.
        thing.Cell.Get<Button>()!.OnClick.Add(() =>
        {
            (_chosen, _told) = (thing, "");
            Refresh();
        });
    }

    private void OnClick(string button, Action<Thing> action) => _screen.Find("Buttons/" + button)!.Get<Button>()!.OnClick.Add(() =>
    {
        // The order matters: the old message goes first, then the action may bring a new one
        // through the Teller, and only then is the screen redrawn. The action gets what is chosen
        // at the time of the click, not at registration.
        _told = "";
        action(_chosen);
        Refresh();
    });

    private void Refresh()
    {
        string tab = _screen.Find("Tabs")!.Get<ToggleGroup>()!.Current!.Name;
        foreach (var thing in _things)
        {
            // Cells of other tabs are only switched off, so they keep their handlers and are ready
            // when the tab comes back.
            thing.Cell.ActiveSelf = thing.Tab == tab;
            thing.Cell.GetBelow<Label>()!.Text = thing.Mark;
            // An empty mark means that the player has none of it, and its cell is dimmed to 0.4
            // but can still be chosen, or it could never be given.
            thing.Cell.Get<CanvasGroup>()!.Alpha = thing.Mark == "" ? 0.4f : 1;
        }
        _screen.Find("Chosen")!.GetBelow<Label>()!.Text = $"{_chosen.Describe()}\n{_told}";
        _screen.Find("Buttons/Level")!.GetBelow<Label>()!.Text = _chosen.LevelUpText;
        _screen.Find("Buttons/Grade")!.GetBelow<Label>()!.Text = _chosen.GradeUpText;
    }

    private static void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name)!)) throw new InvalidOperationException($"{name} can't be reached");
    }

    /// <summary>
    /// One entry of the catalogue. It holds what stays the same, while the subclasses read
    /// everything that can change from the game whenever they are asked, so that Refresh needs no
    /// notice of changes.
    /// </summary>
    private abstract class Thing(string id, Sprite? icon, string tab)
    {
        public string Id => id;
        public Sprite? Icon => icon;
        public string Tab => tab;
        /// <summary>
        /// Filled in by Add right after construction; nothing may read it before.
        /// </summary>
        public SceneObject Cell { get; set; } = null!;

        /// <summary>Short text for what the player has; empty for what he doesn't have.</summary>
        public abstract string Mark { get; }

        /// <summary>
        /// Both captions can be overridden because the same two buttons do something else for
        /// currencies.
        /// </summary>
        public virtual string LevelUpText => "Level up";
        public virtual string GradeUpText => "Grade up";

        public abstract string Describe();
        public abstract void Give();
        public abstract void Take();
        public abstract void LevelUp();
        public abstract void GradeUp();

        /// <summary>
        /// Leaves out values of 0, so a spec with Attack 1200 and Speed 0 becomes just "Attack"
        /// with its number, grouped in thousands by the current culture.
        /// </summary>
        protected static string Write(IEnumerable<KeyValuePair<string, int>> spec) => string.Join(", ", spec.Where(static p => p.Value != 0).Select(static p => $"{p.Key} {p.Value:N0}"));
    }

    private sealed class HeroThing(CharacterDefinition definition) : Thing(definition.Id, definition.icon, "Heroes")
    {
        /// <summary>
        /// Looked up anew at each use, never stored, because Give and Take can create or dispose of
        /// the instance between two calls.
        /// </summary>
        private Character? Owned => CharacterFactory.Instance.Instances.GetValueOrDefault(Id);

        public override string Mark => Owned is { } hero ? $"{hero.Level + 1}" : "";

        /// <summary>
        /// Without an instance there are no level or specs to show, so the text falls back to the
        /// definition's description.
        /// </summary>
        public override string Describe() => $"{Localization.Get(definition.NameKey)}, {definition.tier!.Id} {definition.job!.Id}\n" +
            (Owned is not { } hero ? Localization.Get(definition.DescKey) : $"Level {hero.Level + 1}, grade {hero.Grade}, score {hero.BattleScore:N0}\n{Write(hero.Specs)}");

        public override void Give() => definition.TestPickUp();
        /// <summary>
        /// Does nothing for a hero that the player doesn't have; the same goes for the next two
        /// methods.
        /// </summary>
        public override void LevelUp() => Owned?.LevelUp();
        public override void GradeUp() => Owned?.GradeUp();
        public override void Take()
        {
            if (Owned is { } hero) CharacterFactory.Instance.DisposeInstance(hero);
        }
    }

    private sealed class ItemThing(ItemDefinition definition) : Thing(definition.Id, definition.icon, "Items")
    {
        private Item? Owned => ItemFactory.Instance.Instances.GetValueOrDefault(Id);

        /// <summary>
        /// Levels count from 0 here as well, so a new item of level 0 is marked 1 and can't be
        /// mistaken for one that is missing.
        /// </summary>
        public override string Mark => Owned is { } item ? $"{item.Level + 1}" : "";

        public override string Describe() => $"{Localization.Get(definition.NameKey)}\n" +
            (Owned is not { } item ? Localization.Get(definition.DescKey) : $"Level {item.Level + 1}, grade {item.Grade}\n{Write(item.Specs)}\n{item.OptionString}");

        public override void Give() => definition.TestPickUp();
        public override void LevelUp() => Owned?.LevelUp();
        public override void GradeUp() => Owned?.GradeUp();
        public override void Take()
        {
            if (Owned is { } item) ItemFactory.Instance.DisposeInstance(item);
        }
    }

    /// <summary>
    /// Wraps the currency itself, not just a definition, because it exists even when the player has
    /// none. An amount of 0 takes the place of a missing instance.
    /// </summary>
    private sealed class CurrencyThing(Currency currency) : Thing(currency.Id, currency.Definition.icon, "Currencies")
    {
        public override string Mark => currency.Amount == 0 ? "" : CurrencyFactory.Instance.ToAbbreviatedString(currency.Amount);

        public override string Describe() => $"{Localization.Get(currency.Definition.NameKey)}: {currency.Amount:N0}\n{Localization.Get(currency.Definition.DescKey)}";

        public override string LevelUpText => "Give one";
        public override string GradeUpText => "Fill up";

        public override void Give() => currency.Definition.AddTestAmount();
        /// <summary>
        /// The buttons get other meanings here: Level adds a single one, Grade fills up to the
        /// maximum and Take empties the whole amount.
        /// </summary>
        public override void LevelUp() => currency.Definition.AddSingleAmount();
        public override void GradeUp() => currency.Definition.SetMax();
        public override void Take() => currency.Definition.ResetAmount();
    }

    /// <summary>
    /// Adapts a delegate to the asset type that the app expects for its system messages.
    /// </summary>
    private sealed class Teller(Action<string> tell) : AbstractStringSetterAsset
    {
        public override void Invoke(string message) => tell(message);
    }
}
