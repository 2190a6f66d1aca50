/*
 * Times 1000 properties that change under a label each, then the opening of a list and of an
 * alert. Numbers is the shared context: its keys are the indices as text, by which labels and
 * cells bind. MeasureOpening repeats an opening with one screen open at a time, and removes the
 * last one so that the next measurement starts without it.
 */
using Engine;
using Stellan.Beta;
using Stellan.DataBind;

namespace Bench;

/// <summary>Measures bound views that follow their context, and the opening of screens that have been open before.</summary>
public static class ScreenBench
{
    private const int Properties = 1000, Cells = 60;

    /// <summary>
    /// Run replaces CELLS with 60 copies of the cell below before the text is read.
    /// </summary>
    private const string Screen = """
        <Include part="WindowFrame" title="Heroes">
          <ContextHolder/>
          <Object name="List" anchor="stretch" margin="20 230 20 260">
            <Panel style="Panel"/><Mask/><ScrollView/>
            <Object name="Grid" anchor="top stretch"><GridGroup columns="5" cellSize="160 160" spacing="24 36" padding="28"/>CELLS</Object>
          </Object>
        </Include>
        """;

    /// <summary>
    /// All cells bind to the key 0, and so to the first property of Numbers.
    /// </summary>
    private const string Cell = """<Include part="Cell" icon="icons/bow" bind="0" action="1"/>""";

    [Bench("screens")]
    public static void Run()
    {
        var context = new Numbers();
        var view = new SceneObject("View", null, null, new ContextHolder { Context = context });
        for (int i = 0; i < Properties; i++)
            Content.Read($"""<Object size="100 40"><Label bind="{i}"/></Object>""", "Label").Copy(view);
        int value = 0;
        Figures.Measure($"{Properties} properties change, one label each", () =>
        {
            // A new number in each run makes every assignment a real change.
            value++;
            foreach (var property in context.Entries) property.Value = value;
        });
        // Without this, the 1000 labels would still hang on the context that the list uses next.
        view.Destroy();

        // Read once, so that an opening costs a copy and not the reading of the text.
        var template = Content.Read(Screen.Replace("CELLS", string.Concat(Enumerable.Repeat(Cell, Cells)), StringComparison.Ordinal), "Heroes");
        MeasureOpening($"opening a list of {Cells} bound cells", () =>
        {
            var screen = template.Copy();
            screen.Get<ContextHolder>()!.Context = context;
            return screen;
        });
        var hub = SettingHub.Essential;
        MeasureOpening("opening an alert", () =>
        {
            hub.OpenAlertPopup("Title", "Message", null, true, false);
            // The popup is looked up after the call, because MeasureOpening needs its object to
            // destroy it.
            return World.Find<UIAlertPopup>()!.Owner;
        });
    }

    /// <summary>Measures the opening of a screen with its first frame and layout, without drawing.</summary>
    private static void MeasureOpening(string what, Func<SceneObject> open)
    {
        SceneObject? screen = null;
        Figures.Measure(what, () =>
        {
            // Removing the previous screen is part of the measured time; in the first run there is
            // none.
            screen?.Destroy();
            screen = open();
            World.Step(1 / 60.0);
            // Reading the rectangles brings the layout into the measured time.
            foreach (var graphic in screen.AllBelow<Graphic>(false)) _ = graphic.Shape.Rect;
        }, 5);
        screen?.Destroy();
        World.Step(1 / 60.0);
    }

    private sealed class Numbers : AbstractContext
    {
        public List<Property<int>> Entries { get; } = [.. Enumerable.Range(0, Properties).Select(static _ => new Property<int>())];

        public override string ID => "Numbers";

        protected override Dictionary<string, object?> GetDictionary()
        {
            // The keys run from "0" to "999" and must match the numbers in the bind attributes.
            var entries = new Dictionary<string, object?>();
            for (int i = 0; i < Entries.Count; i++) entries.Add(i.ToString(System.Globalization.CultureInfo.InvariantCulture), Entries[i]);
            return entries;
        }
    }
}
