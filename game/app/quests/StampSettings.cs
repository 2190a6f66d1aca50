namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public StampSettings Stamp = new();
}

/// <summary>The cards that are stamped once a day.</summary>
public sealed class StampSettings : AbstractAsset
{
    /// <summary>Keeps the cards.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Every card that players may get; others are never stamped.</summary>
    [Authored] public StampAsset[] stamps = [];

    public override string ID => Id;

    public ProjectManager.StampModule Module => ProjectManager.I.Stamp;

    public IReadOnlyList<StampAsset> Stamps => stamps;

    /// <summary>Lets cards open by themselves.</summary>
    public void SetAutoPopup() => Module.AutoPopup = true;

    /// <summary>As if no card had ever been stamped.</summary>
    public void ResetAllStamps()
    {
        foreach (var stamp in stamps) stamp.ResetSaves();
    }
}
