using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.BackEndTypes;

namespace Stellan.Beta;

/// <summary>The shrines from which a panel can draw.</summary>
public enum ShrineType
{
    Normal = 0,
    Advanced = 1,
    NormalPickUp = 2,
    SpecialPickUp = 3,
    NormalWeapon = 100,
    AdvancedWeapon = 101,
    NormalArmor = 110,
    AdvancedArmor = 111,
    NormalArtifact = 200,
}

public readonly struct UIShrineRegistry(SceneObject prefab, int? tabIndex = null) : IUICanvasRegistry
{
    public SceneObject Prefab { get; } = prefab;

    public int TabIndex { get; } = tabIndex ?? 0;
}

/// <summary>The window in which the player summons characters and items.</summary>
public sealed class UIShrineWindow : AbstractUIWindowCanvas<UIShrineWindow, UIShrineRegistry>
{
    /// <summary>A tab for each kind of summon.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>Tabs for the last tab's own pages. Their indices continue those of the tabs before it.</summary>
    [Authored(Required = true)] public TabGroup lastPages;

    public override bool Escape()
    {
        SettingHub.I.UI.OpenToursWindow();
        return true;
    }

    protected override void ConstructWindow() => launchAction += () =>
    {
        tabGroup.Select(Registry.TabIndex);
        int page = Registry.TabIndex - (tabGroup.Buttons.Count - 1);
        if (page >= 0) lastPages.Select(page);
    };
}

internal static class ShrineTypes
{
    /// <summary>Returns whether this kind of shrine can summon.</summary>
    public static bool CanSummon(ShrineType type) => type != ShrineType.NormalArtifact && Enum.IsDefined(type);

    /// <summary>
    /// Returns the ID of the server's table for a shrine, or for its mileage rewards. Null if the server doesn't name one.
    /// </summary>
    public static string? FindTable(ShrineType type, bool isReward)
    {
        var tables = BackEndDropTableManager.Instance;
        string? id;
        _ = type switch
        {
            ShrineType.Normal => tables.GetDropContextId(isReward ? DropTableContext.NormalReward : DropTableContext.Normal, out id),
            ShrineType.Advanced => tables.GetDropContextId(isReward ? DropTableContext.AdvancedReward : DropTableContext.Advanced, out id),
            ShrineType.NormalPickUp => tables.GetDropContextId(isReward ? DropTableContext.NormalPickUpReward : DropTableContext.NormalPickUp, out id),
            ShrineType.SpecialPickUp => tables.GetDropContextId(isReward ? DropTableContext.SpecialPickUpReward : DropTableContext.SpecialPickUp, out id),
            ShrineType.NormalWeapon => tables.GetItemDropContextId(ItemDropTableCategory.Weapon, isReward ? ItemDropTableContext.NormalReward : ItemDropTableContext.Normal, out id),
            ShrineType.AdvancedWeapon => tables.GetItemDropContextId(ItemDropTableCategory.Weapon, isReward ? ItemDropTableContext.AdvancedReward : ItemDropTableContext.Advanced, out id),
            ShrineType.NormalArmor => tables.GetItemDropContextId(ItemDropTableCategory.Armor, isReward ? ItemDropTableContext.NormalReward : ItemDropTableContext.Normal, out id),
            ShrineType.AdvancedArmor => tables.GetItemDropContextId(ItemDropTableCategory.Armor, isReward ? ItemDropTableContext.AdvancedReward : ItemDropTableContext.Advanced, out id),
            _ => throw new ArgumentOutOfRangeException(nameof(type), $"{type} has no table"),
        };
        return id;
    }
}
