/*
 * Builds a hero window from markup, gives it a Hero as context, and checks that the bound parts
 * follow when the hero trains, is swapped for another or the language changes. Buttons named in
 * the markup call actions from Hero's dictionary; these change properties, and the labels, bar and
 * pictures bound to the same keys show the new values. The steps build on each other's gold,
 * experience and language, so adding or moving one changes the numbers that later checks expect.
 */
namespace Scenes.UI;

/// <summary>Shows labels, bars, pictures, colours and buttons that follow a context and the selected language.</summary>
public sealed class BindingScene : TestScene
{
    /// <summary>
    /// Each bind, action and setter key must match an entry in Hero's dictionary. Where bind lists
    /// two keys, they fill {0} and {1} in that order, so "Level Missing" gives "Level 7, 1,800 to
    /// the next". The steps and checks find objects by the names given here.
    /// </summary>
    private const string Template = """
        <Include part="WindowFrame" titleKey="Demo.Title">
          <ContextHolder/>
          <Object name="Chips" anchor="top stretch" size="0 60" margin="20 24">
            <HorizontalGroup spacing="16" align="Right"/>
            <Include part="Chip" name="Gold" icon="icons/gold" bind="Gold" format="{0:N0}"/>
            <Include part="Chip" name="Trained" icon="icons/level-up" bind="Level"/>
          </Object>

          <Object name="Card" anchor="top" size="1040 850" offset="0 -236">
            <Panel style="Panel"/>
            <Object name="Portrait" anchor="topLeft" size="300 300" offset="36 -36">
              <Box bind="Colour" radius="40"/>
              <Object name="Picture" size="230 230"><Image bind="Picture" keepsAspect="true"/></Object>
            </Object>
            <Label name="Name" bind="NameKey" isTextKey="true" font="Title" size="58" minSize="30" wraps="false" align="Left" anchor="top stretch" margin="372 40 36 0"/>
            <Label name="Job" bind="JobKey" isTextKey="true" size="30" colour="Faded" align="Left" anchor="top stretch" margin="372 124 36 0"/>
            <Label name="Level" textKey="Demo.Level" bind="Level Missing:N0" size="32" align="Left" anchor="top stretch" margin="372 206 36 0"/>
            <Object name="Bar" anchor="top stretch" size="0 48" margin="372 268 36 0">
              <ProgressBar bind="Experience Needed"/>
              <Label name="Text" bind="Experience Needed" format="{0:N0} / {1:N0}" size="30" colour="Cream" outline="4" outlineColour="Ink" anchor="stretch"/>
            </Object>
            <Object name="Story" anchor="top stretch" size="0 190" margin="36 376">
              <Panel style="Well"/>
              <Label name="Text" textKey="Demo.Story" size="32" colour="Faded" anchor="stretch" margin="36 20"/>
            </Object>
            <Object name="Buttons" anchor="bottom stretch" size="0 120" margin="36 64">
              <HorizontalGroup spacing="20" expandsWidth="true" expandsHeight="true"/>
              <Include part="TealButton" name="Next" textKey="Demo.Next" textSize="38" action="Next"/>
              <Object name="Choice">
                <GameObjectActiveSetter key="CanTrain" activeOnTrue="Train" activeOnFalse="Full"/>
                <Include part="GoldButton" name="Train" textKey="Demo.Train" action="Train" anchor="stretch"/>
                <Label name="Full" textKey="Demo.Full" size="34" colour="Faded" anchor="stretch"/>
              </Object>
            </Object>
          </Object>

          <Include part="TealButton" name="Language" textKey="Demo.Language" size="480 110" anchor="bottom" offset="0 290"/>
        </Include>
        """;

    /// <summary>
    /// The last row is crossed on purpose: the button shows the name of the language that a tap
    /// leads to, so its Korean cell says "English".
    /// </summary>
    private const string Texts = """
        Key	Korean	English
        Demo.Title	영웅의 전당	Hall of heroes
        Demo.Bram	브람	Bram
        Demo.Lirael	리라엘	Lirael
        Demo.Warrior	전사	Warrior
        Demo.Archer	궁수	Archer
        Demo.Level	레벨 {0}, 다음 레벨까지 {1}	Level {0}, {1} to the next
        Demo.Story	훈련할 때마다 금화가 들고, 경험이 쌓이면 레벨이 오릅니다.	Every lesson costs gold. Enough of them, and a hero rises to the next level.
        Demo.Train	훈련	Train
        Demo.Next	다음 영웅	Next hero
        Demo.Full	금화가 부족합니다	Out of gold
        Demo.Language	English	한국어
        """;

    private readonly Hero _hero = new();

    public BindingScene()
    {
        Localization.InitializeByTexts([Texts], null);
        // Set explicitly, since the first checks compare English texts.
        Localization.Language = DeviceLanguage.English;
        var screen = Content.Read(Template, "BindingScene").Copy(Root);
        screen.Get<ContextHolder>()!.Context = _hero;
        // Wired by hand because switching the language isn't among the hero's actions.
        screen.Find("Language")!.Get<Button>()!.OnClick.Add(Localization.SetNextLanguage);

        AddStep("Open", () => screen.Get<Animator>()!.SetBool("Active Switch", true));
        AddCheck("all show the hero", () => (Text("Name"), Text("Gold"), Text("Bar"), Text("Level")) == ("Bram", "4,500", "1,200 / 3,000", "Level 7, 1,800 to the next"));
        AddStep("Train", () => Tap("Train"));
        // One lesson costs 1,500 of 4,500 gold and adds 1,000 to 1,200 experience. That makes
        // 2,200 of 3,000, so 800 are missing.
        AddCheck("number, bar and text have moved", () => (Text("Gold"), World.Find("Bar")!.Get<ProgressBar>()!.Value, Text("Level")) == ("3,000", 2200, "Level 7, 800 to the next"));
        AddStep("Next hero", () => Tap("Next"));
        // Only name, job, picture and colour change with the hero. Gold, level and experience
        // stay, which is why the Korean check below still expects 800.
        AddCheck("name, picture and colour are another's", () =>
            (Text("Name"), World.Find("Picture")!.Get<Image>()!.Sprite, World.Find("Portrait")!.Get<Box>()!.Colour) == ("Lirael", Sprite.Find("icons/bow"), Palette.Find("Wind")));
        AddStep("Korean", () => Tap("Language"));
        AddCheck("every text is Korean", () => (Text("Name"), Text("Level"), Text("ScreenTitle")) == ("리라엘", "레벨 7, 다음 레벨까지 800", "영웅의 전당"));
        AddStep("Train up", () => Tap("Train"));
        // The second lesson leaves 1,500 gold and reaches 3,200 experience, so the level rises to
        // 8 with 200 of 4,000. The third takes the last gold and turns CanTrain off.
        AddStep("Train on", () => Tap("Train"));
        // Relies on World.Find giving null for the button once the setter has switched it off.
        AddCheck("the button has made way for a word", () => World.Find("Train") == null && Text("Full") == "금화가 부족합니다");
        AddStep("English", () => Tap("Language"));
    }

    /// <summary>
    /// Serves a label itself, such as Name, as well as an object with a label inside, such as Bar.
    /// </summary>
    private static string Text(string name) => World.Find(name)!.GetBelow<Label>()!.Text;

    private static void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name)!)) throw new InvalidOperationException($"{name} can't be reached");
    }

    /// <summary>A view model like those of the game's screens: its properties are shown, and its actions are called by buttons.</summary>
    private sealed class Hero : AbstractContext
    {
        /// <summary>
        /// Both the experience that a lesson brings and the amount by which each new level raises
        /// the need.
        /// </summary>
        private const int Lesson = 1000;
        private const long Price = 1500;

        /// <summary>
        /// Typed as object because they carry text keys, a sprite and a colour alike.
        /// </summary>
        private readonly Property<object> _nameKey = new(), _jobKey = new(), _picture = new(), _colour = new();
        private readonly Property<long> _gold = new() { Value = 4500 };
        /// <summary>
        /// The starting 1800 is 3000 less 1200, worked out by hand. Train recomputes it from then
        /// on, so a change to either number must be carried over here.
        /// </summary>
        private readonly Property<int> _level = new() { Value = 7 }, _experience = new() { Value = 1200 }, _needed = new() { Value = 3000 }, _missing = new() { Value = 1800 };
        private readonly Property<bool> _canTrain = new() { Value = true };

        /// <summary>
        /// These four properties have no initial value, so the first hero is filled in here.
        /// </summary>
        public Hero() => Show("Demo.Bram", "Demo.Warrior", "icons/attack", "Fire");

        public override string ID => "Hero";

        /// <summary>
        /// Holds the properties themselves and not their current values, so that whatever is bound
        /// to them can follow later changes. Next leads to the same hero each time, so a second tap
        /// would change nothing visible.
        /// </summary>
        protected override Dictionary<string, object?> GetDictionary() => new()
        {
            ["NameKey"] = _nameKey,
            ["JobKey"] = _jobKey,
            ["Picture"] = _picture,
            ["Colour"] = _colour,
            ["Gold"] = _gold,
            ["Level"] = _level,
            ["Experience"] = _experience,
            ["Needed"] = _needed,
            ["Missing"] = _missing,
            ["CanTrain"] = _canTrain,
            ["Train"] = (Action)Train,
            ["Next"] = (Action)(() => Show("Demo.Lirael", "Demo.Archer", "icons/bow", "Wind")),
        };

        /// <summary>
        /// The right side is evaluated in full before the first property is set, so both lookups
        /// are done by the time any change is announced.
        /// </summary>
        private void Show(string nameKey, string jobKey, string picture, string colour) =>
            (_nameKey.Value, _jobKey.Value, _picture.Value, _colour.Value) = (nameKey, jobKey, Sprite.Find(picture), Palette.Find(colour));

        /// <summary>
        /// Expects the gold to cover the price. It doesn't check this itself but leaves it to
        /// CanTrain, which hides the button.
        /// </summary>
        private void Train()
        {
            _gold.Value -= Price;
            // Compared after paying, so it answers for the next lesson. Exactly 1500 left still
            // allows one.
            _canTrain.Value = _gold.Value >= Price;
            _experience.Value += Lesson;
            // A single test is enough: experience was below the need, and a lesson of 1000 is less
            // than any need, so one lesson can't bring two levels.
            if (_experience.Value >= _needed.Value)
            {
                // Must come before the need is raised: 3200 less the old 3000 leaves 200, while
                // the new 4000 would give -800.
                _experience.Value -= _needed.Value;
                _needed.Value += Lesson;
                _level.Value++;
            }
            // Comes last because both numbers may have changed above.
            _missing.Value = _needed.Value - _experience.Value;
        }
    }
}
