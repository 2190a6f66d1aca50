/*
 * Opens the screens of two worlds, the running event's and the special one, by handing each call
 * to that world's EventDimensionData. The data is looked up anew on each call through Find, so
 * nothing is cached here and a change of world takes effect with the next call. If the lookup
 * fails, Find logs an error and the null-conditional call opens nothing.
 */
namespace Stellan.Beta;

// The screens of the running event and of the special world. Each world brings its own templates.
public sealed partial class UISettings
{
    public void OpenEventSectorDisplay(GameStageDefinition gameStage) => ActiveEvent?.OpenSectorDisplay(gameStage);

    public void OpenEventSectorInstantClearPopup(GameStage gameStage, int level) => ActiveEvent?.OpenSectorInstantClearPopup(gameStage, level);

    public void OpenEventTowerDisplay() => ActiveEvent?.OpenTowerDisplay();

    /// <summary>
    /// The description is read only if the data was found, because the null-conditional call skips
    /// its arguments too.
    /// </summary>
    public void OpenEventStorePopup() => ActiveEvent?.OpenStorePopup(Dimensions.ActiveEventStoreDescription);

    public void OpenEventQuestPopup() => ActiveEvent?.OpenEventPopup();

    public void OpenEventStampPopup() => ActiveEvent?.OpenStampPopup();

    public void OpenEventPackagePopup() => ActiveEvent?.OpenPackagePopup();

    /// <summary>
    /// Uses the dimension whose store is still kept from before, not the running one, though a
    /// failed lookup logs the same text for both.
    /// </summary>
    public void OpenOldEventStorePopup() => Find(Dimensions.PrevEventStoreDimension, "EventDimensionData not found!")?.OpenStorePopup(Dimensions.PrevEventStoreDescription);

    public void OpenSpecialSectorDisplay(GameStageDefinition gameStage) => Special?.OpenSectorDisplay(gameStage);

    public void OpenSpecialSectorInstantClearPopup(GameStage gameStage, int level) => Special?.OpenSectorInstantClearPopup(gameStage, level);

    public void OpenSpecialTowerDisplay() => Special?.OpenTowerDisplay();

    public void OpenSpecialStorePopup() => Special?.OpenStorePopup(Dimensions.SpecialStoreDescription);

    public void OpenSpecialQuestPopup() => Special?.OpenEventPopup();

    public void OpenSpecialStampPopup() => Special?.OpenStampPopup();

    public void OpenSpecialPackagePopup() => Special?.OpenPackagePopup();

    private static ProjectManager.DimensionModule Dimensions => ProjectManager.I.Dimension;

    private static EventDimensionData? ActiveEvent => Find(Dimensions.ActiveEventDimension, "EventDimensionData not found!");

    private static EventDimensionData? Special => Find(SettingHub.I.Dimension.specialDimension, "SpecialDimensionData not found!");

    private static EventDimensionData? Find(DimensionAsset? dimension, string error)
    {
        // A null dimension and data of another type both end as null, so callers have one case to
        // handle.
        var data = dimension?.spec.data as EventDimensionData;
        if (data == null) Log.Error(error);
        return data;
    }
}
