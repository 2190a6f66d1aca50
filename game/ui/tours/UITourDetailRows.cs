using System.Numerics;

namespace Stellan.Beta;

/// <summary>An upright lane's page is lower while no hero can be kept in his place yet.</summary>
public sealed class UITourDetailRows : Component
{
    /// <summary>Of the page in upright and in wide windows, and of the row that comes later.</summary>
    private const float Height = 1470, WideHeight = 812, KeepHeight = 84;

    /// <summary>The page, and what stands below the heroes.</summary>
    [Authored(Required = true)] public RectShape page, lower;

    /// <summary>Keeps a hero in his place; shown once that can be done.</summary>
    [Authored(Required = true)] public SceneObject keep;

    protected override void OnLateFrame()
    {
        bool isWide = Owner.GetAbove<Canvas>()!.Top.IsWide;
        float missing = keep.ActiveSelf || isWide ? 0 : KeepHeight, height = (isWide ? WideHeight : Height) - missing;
        if (page.Size.Y != height) page.Size = page.Size with { Y = height };
        if (lower.Offset.Y != missing) lower.Offset = new Vector2(0, missing);
    }
}
