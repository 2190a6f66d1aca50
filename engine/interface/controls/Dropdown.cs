using System.Numerics;

namespace Engine;

/// <summary>Shows one of several options, and all of them in a list when clicked.</summary>
public sealed class Dropdown : Control, IClickHandler
{
    private int _value;
    private DropdownList? _list;

    /// <summary>The texts to choose from.</summary>
    [Authored]
    public List<string> Options { get; set; } = [];

    /// <summary>Index of the chosen option, from 0. A change raises <see cref="OnChange"/>.</summary>
    [Authored]
    public int Value
    {
        get => _value;
        set => Set(value, true);
    }

    /// <summary>Label that shows the chosen option; the first label below the object when left out.</summary>
    [Authored]
    public Label? Caption { get; set; }

    /// <summary>Raised with the index of the new option, chosen by the player or by code.</summary>
    [Authored]
    public BindableEvent<int> OnChange { get; } = new();

    public bool IsOpen => _list is { Exists: true, IsRunning: true };

    protected internal override bool MovesContent => true;

    protected override void OnCreate()
    {
        Caption ??= Owner.GetBelow<Label>();
        ShowCaption();
    }

    protected override void OnDisable()
    {
        Close();
        base.OnDisable();
    }

    void IClickHandler.OnClick(PointerEvent e) => Submit();

    public override void Submit()
    {
        if (!IsUsable) return;
        if (IsOpen) Close();
        else _list = DropdownList.Open(this);
    }

    /// <summary>Sets the value without raising <see cref="OnChange"/>.</summary>
    public void SetSilently(int value) => Set(value, false);

    /// <summary>Updates the text of the chosen option. Must be called after the options have changed.</summary>
    public void ShowCaption()
    {
        if (Caption != null) Caption.Text = _value >= 0 && _value < Options.Count ? Options[_value] : "";
    }

    public void Close()
    {
        _list?.Close();
        _list = null;
    }

    private void Set(int value, bool tells)
    {
        if (LifeStage != LifeStage.Made) value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
        if (value == _value) return;
        _value = value;
        if (LifeStage == LifeStage.Made) return;
        ShowCaption();
        if (tells) OnChange.Invoke(value);
    }
}

/// <summary>The open list of a dropdown. A click beside it or the back key closes it.</summary>
internal sealed class DropdownList : Component, IBackHandler
{
    private const float RowHeight = 76;
    private const int MostRows = 8;

    public static DropdownList Open(Dropdown dropdown)
    {
        var canvas = dropdown.Owner.GetAbove<Canvas>()!.Top;
        var list = new DropdownList();
        var sheet = new SceneObject("Dropdown List", canvas.Owner, Filling(), new Canvas { SortingOrder = Canvas.All[^1].SortingOrder }, list);
        var cover = new Button();
        _ = new SceneObject("Cover", sheet, Filling(), cover);
        cover.OnClick.Add(dropdown.Close);

        var world = dropdown.Shape.WorldRect;
        var place = Rect.Between(OnPage(world.X, world.Y), OnPage(world.Right, world.Bottom));
        float height = Math.Min(MostRows, dropdown.Options.Count) * RowHeight + 16;
        // Below the dropdown where there is room, else above it.
        bool isBelow = place.Y - height - 20 > OnPage(0, -canvas.Size.Y / 2).Y;
        var at = new Vector2(place.X + place.Width / 2, isBelow ? place.Y - 12 - height / 2 : place.Bottom + 12 + height / 2);
        var panel = new SceneObject("Panel", sheet, new RectShape { Size = new(place.Width, height), Offset = at }, new Panel { Style = PanelStyle.Find("Panel") });
        var view = new RectShape();
        view.Stretch(8);
        var viewport = new SceneObject("Viewport", panel, view, new Mask());
        var rows = new SceneObject("Rows", viewport, ShapeText.Read(static name => name == "anchor" ? "top stretch" : null), new VerticalGroup { ExpandsWidth = true });
        viewport.Add(new ScrollView());
        for (int i = 0; i < dropdown.Options.Count; i++) AddRow(dropdown, rows, i);
        return list;

        // The page can be enlarged, and the list with it.
        Vector2 OnPage(float x, float y)
        {
            var point = canvas.Transform.ToLocal(new Vector3(x, y, 0));
            return new Vector2(point.X, point.Y);
        }
    }

    public void Close()
    {
        Owner.ActiveSelf = false;
        Owner.Destroy();
    }

    bool IBackHandler.OnBack()
    {
        Close();
        return true;
    }

    private static void AddRow(Dropdown dropdown, SceneObject rows, int index)
    {
        var button = new Button();
        button.OnClick.Add(() =>
        {
            dropdown.Close();
            dropdown.Value = index;
        });
        var row = new SceneObject($"Option {index}", rows, new RectShape { Size = new(0, RowHeight) }, button);
        if (index == dropdown.Value) row.Add(new Panel { Style = PanelStyle.Find("Well") });
        _ = new SceneObject("Text", row, Filling(), new Label { Text = dropdown.Options[index], Size = 30 });
    }

    private static RectShape Filling()
    {
        var shape = new RectShape();
        shape.Stretch();
        return shape;
    }
}
