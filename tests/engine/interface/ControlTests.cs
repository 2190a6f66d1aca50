/*
 * Drives controls on a simulated screen by posted mouse and key input or by setting properties,
 * then checks what they report and how they look. Handlers write a word per event into one shared
 * list, so a test compares the whole order of events and notices those that must not come. Pointer
 * positions count from the middle of the screen with y up, and each click or key runs its own
 * frames.
 */
using System.Numerics;

namespace Engine.Tests.Interface;

public sealed class ControlTests : ScreenTest
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so the list starts empty in each.
    /// </summary>
    private readonly List<string> _seen = [];

    [Fact]
    public void A_balloon_grows_with_its_text_and_then_wraps()
    {
        var label = new Label { Text = "Hi", Size = 30 };
        var balloon = (RectShape)Add("Balloon", "", null, new Panel(), new VerticalGroup { Padding = new(20) }).Transform;
        Add("Text", "", balloon.Owner, label, new LayoutItem { MaxSize = new(300, 0) });

        Assert.Equal(label.PreferredSize.X + 40, balloon.Width, 1f);
        float line = balloon.Height - 40;
        Assert.Equal(line, label.PreferredSize.Y, 0.01);

        // The text may be 300 wide, so the balloon stops at 300 + 2 × 20 = 340 and grows in height
        // instead.
        label.Text = "A much longer sentence that can't stand on one line";
        Assert.Equal(340, balloon.Width);
        Assert.True(balloon.Height >= 40 + 3 * line, $"{balloon.Height} for lines of {line}");

        // Tags don't count as characters, and a short text has to bring the balloon back to one
        // line.
        label.Text = "<color=#FF0000>Hi</color>";
        Assert.Equal((2, line + 40), (label.CharacterCount, balloon.Height));
    }

    [Fact]
    public void A_slider_tells_of_changes_by_hand_and_by_code()
    {
        var slider = new Slider { Max = 10, HasWholeNumbers = true };
        slider.OnChange.Add(v => _seen.Add($"{v}"));
        Add("Slider", "size=540 40", null, slider);

        // 20 is held to the maximum and reported as 10, and the lower maximum pulls the value down
        // to 8. The silent 2 reports nothing, and 2.2 rounds to the 2 already there, so it is no
        // change.
        slider.Value = 20;
        slider.Max = 8;
        slider.SetSilently(2);
        slider.Value = 2.2f;
        // The knob's middle runs over 500 of the 540 units.
        Press(-125, 0);
        // The value runs from 0 to 8 between -250 and 250. The press at -125 meant the 2 already
        // set; 10 means 260 / 500 × 8 = 4.16, rounded to 4. The drag goes on outside the slider
        // and ends at 8, from which Left takes one.
        Move(10, 0);
        Move(900, 300);
        Release(900, 300);
        Key("Left");
        Assert.Equal(["10", "8", "4", "8", "7"], _seen);
    }

    [Fact]
    public void In_a_group_one_toggle_is_on()
    {
        var group = new ToggleGroup();
        var tabs = Add("Tabs", "size=600 100", null, group);
        var toggles = new Toggle[3];
        for (int i = 0; i < 3; i++)
        {
            // Declared in the loop's body, so each handler keeps its own name; one that used i
            // would see 3 in the end.
            string name = $"{i}";
            toggles[i] = new Toggle { Group = group, IsOn = i == 0, Mark = Add("Mark", "", tabs) };
            Add(name, $"size=100 100;offset={i * 200 - 200} 0", tabs, toggles[i]);
            toggles[i].OnChange.Add(isOn => _seen.Add($"{name}{(isOn ? "+" : "-")}"));
        }
        // Toggle 1 lies in the middle. The toggle going off reports before the one coming on, and
        // the three steps after this click together leave just one "1-".
        Click(0, 0);
        Click(0, 0);
        toggles[1].IsOn = false;
        toggles[2].IsOn = true;
        Assert.Equal(["0-", "1+", "1-", "2+"], _seen);
        Assert.Equal((toggles[2], "--+"), (group.Current, string.Concat(toggles.Select(t => t.Mark!.ActiveSelf ? '+' : '-'))));

        group.MayAllBeOff = true;
        Click(200, 0);
        Assert.Null(group.Current);
    }

    [Fact]
    public void A_dropdown_opens_a_list_to_choose_from()
    {
        var dropdown = new Dropdown { Options = ["English", "한국어", "Other"] };
        dropdown.OnChange.Add(v => _seen.Add($"{v}"));
        var caption = new Label();
        var box = Add("Language", "size=300 80", null, dropdown);
        Add("Caption", "", box, caption);

        // A label that is added later has to be set as the caption by code.
        dropdown.Caption = caption;
        // Options are named by their index from 0, so "Option 1" is the second one and is reported
        // as 1.
        Click(0, 0);
        Assert.True(Pointer.Tap(World.Find("Option 1")!));
        Step();
        Assert.Equal(("한국어", false, "1"), (caption.Text, dropdown.IsOpen, Assert.Single(_seen)));

        Click(0, 0);
        Key("Escape");
        Assert.False(dropdown.IsOpen);
        Click(0, 0);
        Click(0, 800);
        Assert.Equal((false, null), (dropdown.IsOpen, World.Find("Dropdown List", true)));
    }

    [Fact]
    public void The_list_of_a_dropdown_stands_at_it_on_an_enlarged_page()
    {
        Application.ScreenSize = new(2160, 1920);
        var canvas = Sheet.Get<Canvas>()!;
        (canvas.MostWidth, canvas.MostZoom, canvas.Bars) = (1080, 1.5f, new Edges(0, 100, 0, 0));
        var dropdown = new Dropdown { Options = ["English", "Other"] };
        Add("Language", "size=300 80;offset=100 200", null, dropdown);
        dropdown.Submit();
        // The window is twice as wide as the page's 1080 units, but the zoom stops at 1.5. In
        // world units the gap is therefore 18, which is 12 × 1.5.
        Rect place = dropdown.Shape.WorldRect, list = ((RectShape)World.Find("Dropdown List/Panel")!.Transform).WorldRect;
        Assert.Equal((place.X, place.Width, place.Y - 18), (list.X, list.Width, list.Bottom));
    }

    [Fact]
    public void Enter_presses_the_one_thing_to_do_on_the_uppermost_page()
    {
        void AddAnswer(string name, SceneObject page)
        {
            var button = new Button { IsAnswer = true };
            button.OnClick.Add(() => _seen.Add(name));
            Add(name, "size=200 100", page, button);
        }
        AddAnswer("Begin", Sheet);
        var popup = NewScreen("Popup", 1);
        AddAnswer("OK", popup);
        var field = new TextField();
        Add("Name", "size=200 100;offset=0 300", popup, field);
        // The popup's order puts it on top, so Return presses OK and not Begin. While the field is
        // edited, Space presses nothing; without focus and popup it reaches Begin.
        Key("Return");
        field.Submit();
        Key("Space");
        Keyboard.SetFocus(null, false);
        popup.ActiveSelf = false;
        Key("Space");
        Assert.Equal(["OK", "Begin"], _seen);
    }

    [Fact]
    public void After_a_double_click_a_key_or_a_click_elsewhere_begins_anew()
    {
        var button = new Button();
        button.OnClick.Add(() => _seen.Add(Pointer.IsSecondClick() ? "ignored" : "bought"));
        Add("Buy", "size=200 100", null, button);
        Click(0, 0);
        Click(0, 0);
        // A key ends the double click, so Return on the button that Tab has focused buys at once.
        // The click at 400, outside the button's 200 units, does the same for the last one.
        Key("Tab");
        Key("Return");
        Click(400, 0);
        Click(0, 0);
        Assert.Equal(["bought", "ignored", "bought", "bought"], _seen);
    }

    [Fact]
    public void A_press_that_stops_a_moving_list_is_no_click()
    {
        var list = new ScrollView();
        var button = new Button();
        button.OnClick.Add(() => _seen.Add("bought"));
        list.Content = (RectShape)Add("Goods", "size=400 4000", Add("List", "size=400 400", null, list), button).Transform;
        // The first press is spent on stopping the list, though it lands on the button; the second
        // finds the list at rest.
        list.Velocity = new(0, 1000);
        Click(0, 0);
        Assert.Empty(_seen);
        Click(0, 0);
        Assert.Single(_seen);
    }

    [Fact]
    public void A_downloaded_picture_is_shown_until_it_is_disposed_of_and_anything_else_refused()
    {
        byte[] file = Picture.Render(8, 8, p => p.Clear(Colour.Parse("#FF0000")));
        var texture = LoadedTexture.Decode(file)!;
        Add("Banner", "anchor=stretch", null, new RawImage { Texture = texture });
        Application.ScreenSize = new(8, 8);
        using var shown = SkiaSharp.SKBitmap.Decode(Screen.TakePicture());
        Assert.Equal((new Vector2(8), SkiaSharp.SKColors.Red), (texture.Size, shown.GetPixel(4, 4)));
        // The size stays readable after disposal, while the picture is no longer drawn.
        texture.Dispose();
        using var gone = SkiaSharp.SKBitmap.Decode(Screen.TakePicture());
        Assert.Equal((new Vector2(8), SkiaSharp.SKColors.Black), (texture.Size, gone.GetPixel(4, 4)));
        Assert.Null(LoadedTexture.Decode([1, 2, 3]));
        Assert.Null(LoadedTexture.Decode([]));
    }

    [Fact]
    public void A_quiet_screen_is_drawn_without_garbage_and_a_hidden_one_not_at_all()
    {
        var probe = new Probe();
        var list = Add("List", "size=800 900", null, new Panel { Style = PanelStyle.Find("Panel") }, new GridGroup { Columns = 4 }, new Mask(), new ScrollView());
        for (int i = 0; i < 40; i++)
        {
            var cell = Add("Cell", "", list, new Panel { Style = PanelStyle.Find("Button") }, new Button(), new CanvasGroup { Alpha = 0.5f });
            Add("Text", "anchor=stretch", cell, new Label { Text = $"Cell {i}", Size = 24, Outline = 2 });
        }
        Add("Probe", "size=10 10", null, probe);
        using var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(540, 960));
        var painter = new Painter();
        Application.ScreenSize = new(540, 960);
        void Frame()
        {
            World.Step(1 / 60.0);
            painter.Begin(surface.Canvas, 1, new Rect(0, 0, 540, 960));
            Screen.Draw(painter);
            painter.End();
        }
        for (int i = 0; i < 30; i++) Frame();

        // A single object per frame, at least 24 bytes in a 64-bit process, would make 240 in ten
        // frames and fail. The 30 frames before may allocate what is kept for later ones.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++) Frame();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100);

        Assert.Equal(40, probe.Drawn);
        Sheet.ActiveSelf = false;
        Frame();
        Assert.Equal(40, probe.Drawn);
    }

    private sealed class Probe : Graphic
    {
        public int Drawn;

        protected internal override void Draw(Painter painter, in Rect area, float alpha) => Drawn++;
    }
}
