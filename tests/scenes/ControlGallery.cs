using System.Numerics;
using Engine;

namespace Scenes;

/// <summary>One screen with every control, to use by hand; its steps do the same by code.</summary>
public sealed class ControlGallery : TestScene
{
    private readonly SceneObject _screen, _popup;

    public ControlGallery()
    {
        _screen = new SceneObject("Gallery", Root, new RectShape(), new Canvas(), new CanvasScaler(), new Box { Colour = Palette.Find("Teal") });
        AddChips();
        AddTabs();
        AddButtons();
        AddValues();
        AddInputs();
        AddCells();
        AddToast();
        _popup = AddPopup();
        AddSteps();
    }

    private void AddSteps()
    {
        AddStep("Open the popup", () => Tap("Travel"));
        AddStep("Tap what it covers", () => Pointer.Tap(Find("Level up")));
        AddCheck("the popup is open", () => _popup.IsActive);
        AddStep("Take", () => Tap("Take"));
        AddCheck("the popup is closed", () => !_popup.IsActive);
        AddStep("Choose a tab", () => Tap("Worn"));
        AddCheck("one tab is on", () => Find("Tabs").Get<ToggleGroup>()!.Current!.Name == "Worn");
        AddStep("Drag the slider", () => Pointer.Drag(Find("Slider"), new Vector2(600, 0)));
        AddCheck("the bar is full", () => Find("Progress").Get<ProgressBar>()!.Value == 40);
        AddStep("Switch", () => Tap("Off"));
        AddCheck("it is on", () => Find("Off").Get<Toggle>()!.IsOn);
        AddStep("Begin a name", () => Tap("Name"));
        AddStep("Type", () => InputQueue.Post(new InputEvent(InputKind.Text) { Text = "안녕 Mira" }));
        AddCheck("it is written", () => Find("Name").Get<TextField>()!.Text == "안녕 Mira");
        AddStep("Open the list", () => Tap("Language"));
        AddStep("Choose Korean", () => Tap("Option 1"));
        AddCheck("Korean is chosen", () => Find("Language").Get<Dropdown>()!.Value == 1);
        AddStep("Scroll", () => Pointer.Drag(Find("Cell 12"), new Vector2(0, 300)), 2);
        AddCheck("further cells are seen", () => Find("Items").Get<ScrollView>()!.NormalisedPosition.Y < 0.8f);
        AddStep("Hold a button", () => Pointer.Hold(Find("Level up"), 1), 0.5);
    }

    private static void Tap(string name)
    {
        if (!Pointer.Tap(Find(name))) throw new InvalidOperationException($"{name} can't be reached");
    }

    private static SceneObject Find(string name) => World.Find(name) ?? throw new InvalidOperationException($"{name} is not visible");

    private void AddChips()
    {
        var row = Add(_screen, "Chips", "anchor=top stretch;size=0 60;margin=20 24", new HorizontalGroup { Spacing = 16, Align = HorizontalAlign.Right });
        Chip("Gold", "icons/gold", "48.2K");
        Chip("Gems", "icons/gems", "1,240");

        void Chip(string name, string icon, string text)
        {
            var chip = Add(row, name, "size=0 60", new Panel { Style = PanelStyle.Find("Chip") }, new HorizontalGroup { Padding = new(2, 0, 28, 0), Spacing = 8, VerticalAlign = VerticalAlign.Middle });
            Add(chip, "Icon", "size=58 58", new Image { Sprite = Sprite.Find(icon) });
            Text(chip, text, 32, "Cream");
        }
    }

    private void AddTabs()
    {
        Add(_screen, "Body", "anchor=top;size=1040 1340;offset=0 -184", new Panel { Style = PanelStyle.Find("Panel") });
        var group = new ToggleGroup();
        var tabs = Add(_screen, "Tabs", "anchor=top;size=980 74;offset=0 -110", group, new HorizontalGroup { Spacing = 8 });
        foreach (string name in new[] { "All", "Worn", "New" })
        {
            var toggle = new Toggle { Group = group, IsOn = name == "All" };
            var tab = Add(tabs, name, "size=180 74", new Panel { Style = PanelStyle.Find("Tab") });
            toggle.Caption = Text(tab, name, 28, "Ink", "anchor=stretch");
            tab.Add(toggle);
        }
    }

    private void AddButtons()
    {
        var row = Add(_screen, "Buttons", "anchor=top;size=980 110;offset=0 -220", new HorizontalGroup { Spacing = 20, ExpandsWidth = true, ExpandsHeight = true });
        Button(row, "Level up", "MainButton", "Ink");
        Button(row, "Travel", "Button", "Cream").OnClick.Add(() => _popup.ActiveSelf = true);
        Button(row, "Locked", "MainButton", "Ink").IsInteractable = false;
    }

    private void AddValues()
    {
        var column = Add(_screen, "Values", "anchor=top;size=980 0;offset=0 -370", new VerticalGroup { Spacing = 24 });
        var bar = Add(column, "Progress", "size=980 40", new ProgressBar { Max = 40, Value = 28 });
        var amount = Text(bar, "28 / 40", 28, "Cream", "anchor=stretch");
        (amount.Outline, amount.OutlineColour) = (4, Palette.Find("Ink"));

        var pair = Add(column, "Pair", "size=980 22", new HorizontalGroup { Spacing = 40, ExpandsWidth = true });
        Add(pair, "Life", "size=0 22", new ProgressBar { Value = 0.8f, Style = PanelStyle.Find("Life") });
        Add(pair, "Foe", "size=0 22", new ProgressBar { Value = 0.45f, Style = PanelStyle.Find("Foe") });

        var row = Add(column, "Row", "size=980 60", new HorizontalGroup { Spacing = 24, VerticalAlign = VerticalAlign.Middle });
        var slider = new Slider { Max = 40, Value = 28, HasWholeNumbers = true };
        slider.OnChange.Add(v =>
        {
            bar.Get<ProgressBar>()!.Value = v;
            amount.Text = $"{v} / 40";
        });
        Add(row, "Slider", "size=0 52", slider, new LayoutItem { Weight = new(1, 0) });
        Add(row, "On", "size=112 60", new Toggle { IsSwitch = true, IsOn = true });
        Add(row, "Off", "size=112 60", new Toggle { IsSwitch = true });
    }

    private void AddInputs()
    {
        var row = Add(_screen, "Inputs", "anchor=top;size=980 84;offset=0 -592", new HorizontalGroup { Spacing = 20, ExpandsWidth = true, ExpandsHeight = true });
        Add(row, "Name", "", new Panel { Style = PanelStyle.Find("Well") }, new TextField { Placeholder = "Your name", CharacterLimit = 12 });
        var dropdown = Add(row, "Language", "", new Panel { Style = PanelStyle.Find("Button") }, new Dropdown { Options = ["English", "한국어"] });
        dropdown.Get<Dropdown>()!.Caption = Text(dropdown, "English", 30, "Cream", "anchor=stretch");
    }

    private void AddCells()
    {
        var view = Add(_screen, "Items", "anchor=top;size=980 770;offset=0 -710", new Panel { Style = PanelStyle.Find("Well") }, new Mask());
        var grid = Add(view, "Grid", "anchor=top stretch", new GridGroup { Columns = 5, CellSize = new(160), Spacing = new(24, 36), Padding = new(28), Align = HorizontalAlign.Centre });
        string[] tiers = ["Common", "Fine", "Rare", "Epic", "Mythic"], icons = ["boots", "tunic", "cap", "bow", "ring"];
        for (int i = 0; i < 30; i++)
        {
            var cell = Add(grid, $"Cell {i}", "", new Panel { Style = PanelStyle.Find("Cell" + tiers[i % 5]) }, new Button());
            Add(cell, "Icon", "size=100 100", new Image { Sprite = Sprite.Find("icons/" + icons[(i + i / 5) % 5]) });
            var level = Text(cell, $"+{i + 1}", 30, "Cream", "anchor=bottomRight;offset=-14 8");
            (level.Outline, level.OutlineColour) = (4, Palette.Find("Ink"));
        }
        view.Add(new ScrollView());
    }

    private void AddToast()
    {
        var toast = Add(_screen, "Toast", "anchor=bottom;size=0 84;offset=0 280", new Panel { Style = PanelStyle.Find("Toast") }, new HorizontalGroup { Padding = new(32, 0, 44, 0), Spacing = 14, VerticalAlign = VerticalAlign.Middle });
        Add(toast, "Icon", "size=58 58", new Image { Sprite = Sprite.Find("icons/chest") });
        Text(toast, "Found: Hollow-wood bow", 32, "Cream");
        var menu = Add(_screen, "Menu", "anchor=bottom stretch;size=0 200;margin=20 30", new HorizontalGroup { Spacing = 10, ExpandsWidth = true, ExpandsHeight = true });
        foreach (string name in new[] { "Kingdom", "Heroes", "Items", "Shrine", "World", "Quests" })
        {
            var button = Add(menu, name, "", new Panel { Style = PanelStyle.Find("MenuButton") }, new Button());
            Add(button, "Icon", "anchor=top;size=100 100;offset=0 -24", new Image { Sprite = Sprite.Find("icons/" + name.ToLowerInvariant()) });
            Text(button, name, 27, "Cream", "anchor=bottom;offset=0 18");
            if (name != "Quests") continue;
            var badge = Add(button, "Badge", "anchor=topRight;pivot=center;size=48 48;offset=-16 -8", new Panel { Style = PanelStyle.Find("Badge") });
            Text(badge, "3", 27, "Ink", "anchor=stretch");
        }
    }

    private SceneObject AddPopup()
    {
        var popup = Add(_screen, "Popup", "anchor=stretch", new Canvas { SortingOrder = 10 }, new Panel { Style = PanelStyle.Find("Dim") });
        popup.ActiveSelf = false;
        var frame = Add(popup, "Frame", "size=800 640", new Panel { Style = PanelStyle.Find("Popup") });
        var header = Add(frame, "Header", "anchor=top stretch;size=0 190;margin=16 16", new Panel { Style = PanelStyle.Find("PopupHeader") });
        var title = Text(header, "Reward", 56, "Cream", "anchor=topLeft;offset=44 -32");
        title.Font = Font.Title;
        var close = new Button();
        close.OnClick.Add(() => popup.ActiveSelf = false);
        Add(Add(header, "Close", "anchor=topRight;size=80 80;offset=-24 -24", close, new Panel { Style = PanelStyle.Find("Button") }), "Cross", "size=40 40", new Image { Sprite = Sprite.Find("icons/close") });
        Add(frame, "Chest", "size=200 200;offset=0 -20", new Image { Sprite = Sprite.Find("icons/chest") });
        Button(Add(frame, "Take", "anchor=bottom;size=420 110;offset=0 48"), "Take", "MainButton", "Ink", "anchor=stretch").OnClick.Add(() => popup.ActiveSelf = false);
        return popup;
    }

    private static Button Button(SceneObject parent, string text, string style, string colour, string attributes = "")
    {
        var button = new Button();
        Text(Add(parent, text, attributes, new Panel { Style = PanelStyle.Find(style) }, button), text, 38, colour, "anchor=stretch");
        return button;
    }

    private static Label Text(SceneObject parent, string text, float size, string colour, string attributes = "")
    {
        var label = new Label { Text = text, Size = size, Colour = Palette.Find(colour) };
        Add(parent, "Text", attributes, label);
        return label;
    }

    private static SceneObject Add(SceneObject parent, string name, string attributes, params Component[] components)
    {
        var values = attributes.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(a => a.Split('=')).ToDictionary(a => a[0], a => a[1]);
        return new SceneObject(name, parent, ShapeText.Read(a => values.GetValueOrDefault(a)), components);
    }
}
