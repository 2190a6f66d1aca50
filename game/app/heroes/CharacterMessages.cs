namespace Stellan.Beta;

public readonly record struct CharacterSummonComplete(string summonType, string summonId, int summonCount);

/// <summary>Sent when it may have changed which upgrades of this type the player can pay for.</summary>
public readonly record struct CharacterPropertyChanged(CharacterUpgradeType type);

public readonly record struct CharacterContextCollectionPropertyChanged;
public readonly record struct LoadoutContextPropertyChanged(string LoadoutId);
public readonly record struct UICharacterUpgradeDisplaySelect(Character? character);

/// <summary>Sent when an upgrade page has switched to another panel.</summary>
public readonly record struct UIUpgradePanelSelect(AbstractUICanvas canvas);
