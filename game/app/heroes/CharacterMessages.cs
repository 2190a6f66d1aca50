namespace Stellan.Beta;

public readonly record struct CharacterSummonComplete(string summonType, string summonId, int summonCount);

/// <summary>What can be paid of one kind of upgrade may have changed.</summary>
public readonly record struct CharacterPropertyChanged(CharacterUpgradeType type);

public readonly record struct CharacterContextCollectionPropertyChanged;
public readonly record struct LoadoutContextPropertyChanged(string LoadoutId);
public readonly record struct UICharacterUpgradeDisplaySelect(Character? character);

/// <summary>An upgrade page shows another of its panels.</summary>
public readonly record struct UIUpgradePanelSelect(AbstractUICanvas canvas);
