using System.Numerics;

namespace Stellan.Beta;

/// <summary>Makes a lane's page lower in upright windows until heroes can be locked in their places.</summary>
public sealed class UITourDetailRows : Component
{
    /// <summary>Heights of the page in upright and in wide windows, and of the row with the locks.</summary>
    private const float Height = 1470, WideHeight = 812, KeepHeight = 84;

    /// <summary>The page, and the part of it below the heroes.</summary>
    [Authored(Required = true)] public RectShape page, lower;

    /// <summary>Locks a hero in a place. Shown once that is possible.</summary>
    [Authored(Required = true)] public SceneObject keep;

    protected override void OnLateFrame()
    {
        bool isWide = Owner.GetAbove<Canvas>()!.Top.IsWide;
        float missing = keep.ActiveSelf || isWide ? 0 : KeepHeight, height = (isWide ? WideHeight : Height) - missing;
        if (page.Size.Y != height) page.Size = page.Size with { Y = height };
        if (lower.Offset.Y != missing) lower.Offset = new Vector2(0, missing);
    }
}
