namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Marks a place of a trial's landscape.</summary>
public sealed class TrialCharacterPivot : Component
{
    /// <summary>The name by which trials find this place.</summary>
    [Authored(Required = true)] public TrialCharacterPivotAsset asset;
}

/// <summary>One place of a party in trials.</summary>
public sealed class TrialCharacterPivotAsset : Asset
{
    /// <summary>The row that it belongs to.</summary>
    [Authored] public TrialCharacterPivotGroupAsset? group;
}

/// <summary>A row of places in trials: front, middle, back.</summary>
public sealed class TrialCharacterPivotGroupAsset : Asset;
