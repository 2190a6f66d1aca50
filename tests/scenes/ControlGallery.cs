/*
 * Builds a screen from the "Gallery" content, wires its popup and slider, and fills its grid with
 * copies. The steps then work the controls through simulated input, found by object name, and the
 * checks read the controls' state. The steps build on each other, so their order matters, and
 * renaming an object in the content breaks them.
 */
namespace Scenes;

/// <summary>Shows every control and shared part on one screen. They can be used by hand, and the scene's steps use them by code.</summary>
public sealed class ControlGallery : TestScene
{
    private const int Cells = 30;

    private readonly SceneObject _popup;

    public ControlGallery()
    {
        var screen = Content.Get<SceneObject>("Gallery").Copy(Root);
        _popup = screen.Find("Popup")!;
        Find("Travel").Get<Button>()!.OnClick.Add(() => _popup.ActiveSelf = true);
        // Any button within the popup closes it, so the step that taps "Take" needs no handler of
        // its own.
        foreach (var button in _popup.AllBelow<Button>()) button.OnClick.Add(() => _popup.ActiveSelf = false);

        var amount = Find("Progress").GetBelow<Label>()!;
        Find("Slider").Get<Slider>()!.OnChange.Add(value => amount.Text = $"{value} / 40");

        var grid = Find("Grid");
        // The array holds only the first cells, though copies join the grid. With 5 of them, i = 5
        // copies the first one as "Cell 6" with the text "+6".
        var tiers = grid.Children.ToArray();
        for (int i = tiers.Length; i < Cells; i++)
        {
            var cell = tiers[i % tiers.Length].Copy(grid);
            cell.Name = $"Cell {i + 1}";
            cell.GetBelow<Label>()!.Text = $"+{i + 1}";
        }
        AddSteps();
    }

    private void AddSteps()
    {
        AddStep("Open the popup", () => Tap("Travel"));
        // This calls Pointer.Tap directly, because the popup should block the tap and the helper
        // below would throw when it fails.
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
        // The event names no target, so the field must have got the focus from the tap before.
        AddStep("Type", () => InputQueue.Post(new InputEvent(InputKind.Text) { Text = "안녕 Mira" }));
        AddCheck("it is written", () => Find("Name").Get<TextField>()!.Text == "안녕 Mira");
        AddStep("Open the list", () => Tap("Language"));
        AddStep("Choose Korean", () => Tap("Option 1"));
        AddCheck("Korean is chosen", () => Find("Language").Get<Dropdown>()!.Value == 1);
        // "Cell 12" is a name given in the constructor, so it exists only while the grid starts
        // with fewer than 12 cells.
        AddStep("Scroll", () => Pointer.Drag(Find("Cell 12"), new Vector2(0, 300)), 2);
        AddCheck("further cells are seen", () => World.FindAll<ScrollView>()[0].NormalisedPosition.Y < 0.8f);
        AddStep("Hold a button", () => Pointer.Hold(Find("Level up"), 1), 0.5);
    }

    private static void Tap(string name)
    {
        if (!Pointer.Tap(Find(name))) throw new InvalidOperationException($"{name} can't be reached");
    }

    private static SceneObject Find(string name) => World.Find(name) ?? throw new InvalidOperationException($"{name} is not visible");
}
