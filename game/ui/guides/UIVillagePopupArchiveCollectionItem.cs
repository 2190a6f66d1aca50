namespace Stellan.Beta;

/// <summary>Puts a part of the story on a piece of screen.</summary>
public sealed class DialogueCollectionAssetInstanceContextHolder : Component
{
    public void SetContext(DialogueCollectionAssetInstance? instance) { }
}

/// <summary>A part of the story in the village's archive.</summary>
public sealed class UIVillagePopupArchiveCollectionItem : InfiniteScrollViewItem
{
    /// <summary>Shows it to everything below it.</summary>
    [Authored(Required = true)] public DialogueCollectionAssetInstanceContextHolder? contextHolder;

    protected override void OnSetItem() => contextHolder!.SetContext(DataHub.DialogueCollections[contentIndex]);
}
