namespace Stellan.Beta;

/// <summary>A card that is stamped once a day.</summary>
public sealed class StampAsset : ProjectManager.AbstractWritableModuleItem<ProjectManager.StampModule>
{
    /// <summary>The popup that shows the card.</summary>
    [Authored(Required = true)] public UIStampPopup? prefab;

    public override ProjectManager.StampModule Module => ProjectManager.I.Stamp;

    /// <summary>The last box that is stamped; -1 for none.</summary>
    public int ProgressLevel => -1;

    /// <summary>The last box whose reward was taken; -1 for none.</summary>
    public int ConsumeLevel => -1;
}
