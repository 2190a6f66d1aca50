using System.Numerics;

namespace Stellan.Beta;

/// <summary>A lane's page is as high as what it holds: rows that come later in the game take no room before.</summary>
public sealed class UITourDetailRows : Component
{
    /// <summary>Of the whole page, and what it has less of without a row.</summary>
    private const float Height = 1470, FootHeight = 250, FormationHeight = 80, KeepHeight = 84;

    /// <summary>The same where the party stands beside the battle.</summary>
    private const float WideHeight = 812, WideFootHeight = 130, WideFormationHeight = 72;

    /// <summary>The page, and what stands below the heroes.</summary>
    [Authored(Required = true)] public RectShape page, lower;

    /// <summary>Shown once their rows have come: the buttons at the foot, the formations, and what keeps a hero in his place.</summary>
    [Authored(Required = true)] public SceneObject foot, formations, keep;

    /// <summary>Needs its room also before there are buttons.</summary>
    [Authored(Required = true)] public SceneObject help;

    protected override void OnLateFrame()
    {
        bool isWide = Owner.GetAbove<Canvas>()!.Top.IsWide;
        float withoutFoot = foot.ActiveSelf || help.ActiveSelf ? 0 : isWide ? WideFootHeight : FootHeight;
        float withoutFormations = formations.ActiveSelf ? 0 : isWide ? WideFormationHeight : FormationHeight;
        float withoutKeep = keep.ActiveSelf || isWide ? 0 : KeepHeight;
        float height = (isWide ? WideHeight : Height) - withoutFoot - withoutFormations - withoutKeep;
        if (page.Size.Y != height) page.Size = page.Size with { Y = height };
        if (lower.Offset.Y != withoutKeep) lower.Offset = new Vector2(0, withoutKeep);
    }
}
