namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public StampSettings Stamp = new();
}

/// <summary>Settings of the stamp cards.</summary>
public sealed class StampSettings : AbstractAsset
{
    /// <summary>The storage of the cards.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>All cards that players can get. Other cards never get stamps.</summary>
    [Authored] public StampAsset[] stamps = [];

    public override string ID => Id;

    public ProjectManager.StampModule Module => ProjectManager.I.Stamp;

    public IReadOnlyList<StampAsset> Stamps => stamps;

    /// <summary>Allows cards to open automatically.</summary>
    public void SetAutoPopup() => Module.AutoPopup = true;

    /// <summary>Deletes the saved values of all cards.</summary>
    public void ResetAllStamps()
    {
        foreach (var stamp in stamps) stamp.ResetSaves();
    }
}
