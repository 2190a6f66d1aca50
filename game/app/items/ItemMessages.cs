namespace Stellan.Beta;

public enum UIEquipmentShrineType
{
    Weapon = 0,
    Armor = 1,
    Fixed = 2,
}

public readonly record struct ArtifactSummonComplete(string summonType, string summonId, int summonCount);
public readonly record struct ItemSummonComplete(string summonType, string summonId, int summonCount);

/// <summary>Sent when it may have changed which upgrades of this type the player can pay for.</summary>
public readonly record struct ItemPropertyChanged(ItemUpgradeType type);

public readonly record struct ArtifactPropertyChanged;
public readonly record struct ItemContextCollectionPropertyChanged;
public readonly record struct ArtifactContextCollectionPropertyChanged;
public readonly record struct UIEquipmentShrineSelect(UIEquipmentShrineType type);
public readonly record struct UIItemUpgradeDisplaySelect(Item? item);
