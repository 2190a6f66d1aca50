namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Marks a place of the party in a trial's landscape.</summary>
public sealed class TrialCharacterPivot : Component
{
    /// <summary>Asset by which trials identify the place.</summary>
    [Authored(Required = true)] public TrialCharacterPivotAsset asset;
}

/// <summary>A place of the party in trials.</summary>
public sealed class TrialCharacterPivotAsset : Asset
{
    /// <summary>Row to which the place belongs.</summary>
    [Authored] public TrialCharacterPivotGroupAsset? group;
}

/// <summary>A row of places in trials: front, middle or back.</summary>
public sealed class TrialCharacterPivotGroupAsset : Asset;
