namespace Stellan.Beta;

/// <summary>Upgrades items.</summary>
public sealed class UIItemUpgradeDisplay
{
    public static bool HasInstance => false;

    public static UIItemUpgradeDisplay? I => null;

    public bool IsActive => false;

    public ItemUpgradeType UpgradeType => ItemUpgradeType.GradeLevel;
}
