/*
 * Lays out the sprites of one folder in a grid, with one step for each folder and a check that
 * every sprite on the sheet was found. Each step clears the shared sheet object first, so a check
 * judges only the folder shown last.
 */
using System.Numerics;
using Engine;

namespace Scenes;

/// <summary>The art of each folder, side by side: whatever is drawn anew is judged here first.</summary>
public sealed class ArtSheet : TestScene
{
    private static readonly (string Folder, int Columns, float Cell)[] Sheets =
        [("figures", 7, 150), ("portraits", 7, 150), ("icons", 7, 150), ("effects", 6, 175), ("lands", 2, 520)];

    private readonly SceneObject _sheet;

    public ArtSheet()
    {
        Size = new Vector2(1080, 1600);
        ShowWorld(800).ClearColour = Colour.Parse("#E6D3AE");
        _sheet = new SceneObject("Sheet", Root);
        foreach (var (folder, columns, cell) in Sheets)
        {
            AddStep(folder, () => Show(folder, columns, cell));
            AddCheck("none is missing", () => _sheet.AllBelow<SpriteView>().All(v => !v.Sprite!.IsMissing));
        }
    }

    private void Show(string folder, int columns, float cell)
    {
        foreach (var child in _sheet.Children.ToArray()) child.Destroy();
        bool isFigure = folder is "figures" or "portraits";
        // Figures and portraits are two views of the same XML files. The ordinal sort gives each
        // sprite a fixed cell, as GetFiles promises no order.
        var files = Directory.GetFiles(Path.Combine(Content.Root, isFigure ? "figures" : $"art/{folder}"), isFigure ? "*.xml" : "*.svg").Order(StringComparer.Ordinal).ToList();
        for (int i = 0; i < files.Count; i++)
        {
            var sprite = Sprite.Find($"{folder}/{Path.GetFileNameWithoutExtension(files[i])}");
            // The longer side fills the cell less 12: 300 by 150 in a cell of 150 gets 138 / 300 =
            // 0.46.
            float scale = (cell - 12) / Math.Max(sprite.Size.X, sprite.Size.Y);
            var middle = new Vector2((i % columns + 0.5f) * cell - 530, 780 - (i / columns + 0.5f) * (folder == "lands" ? cell / 3.4f : cell));
            // An object stands at its sprite's pivot, so this offset brings the sprite's middle to
            // the cell's. Y is subtracted below because it grows downwards in the sprite.
            var toPivot = (sprite.Pivot - sprite.Size / 2) * scale;
            var transform = new Transform { Position = new Vector3(middle.X + toPivot.X, middle.Y - toPivot.Y, 0), Scale = new Vector3(scale, scale, 1) };
            _ = new SceneObject(sprite.Path, _sheet, transform, new SpriteView { Sprite = sprite });
        }
    }
}
