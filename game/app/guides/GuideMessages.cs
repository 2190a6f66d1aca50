/*
 * Defines the messages with which goals and tales report progress and request unlocks. GuideModule
 * listens for goals being achieved and completed, while GuideUnlocks sends the unlock requests for
 * features and tales.
 */
namespace Stellan.Beta;

/// <summary>Buttons that goals show for a while.</summary>
public enum UIShowType
{
    Invasion = 100,
    Village = 200,
}

public readonly record struct DialogueCollectionPropertyChanged(string dialogueAssetId);
public readonly record struct DialogueGrantComplete(string dialogueAssetId);
public readonly record struct DialogueUnlockComplete(string dialogueAssetId);
public readonly record struct DialogueUnlockRequest(string dialogueAssetId);
public readonly record struct GuideAchieve(string assetID, string assetInstanceID);
public readonly record struct GuideActivateBegin(string assetInstanceID);
public readonly record struct GuideActivateEnd(string assetInstanceID);
/// <summary>
/// Moves the chain on only if assetInstanceID matches the current goal; otherwise GuideModule
/// ignores it.
/// </summary>
public readonly record struct GuideComplete(string assetID, string assetInstanceID);
public readonly record struct GuideDeactivateBegin(string assetInstanceID);
public readonly record struct GuideDeactivateEnd(string assetInstanceID);
public readonly record struct UIShowRequest(UIShowType showType, bool isShow);
/// <summary>
/// isUnlock comes from the goal's isUIUnlockValue, so it can also be false.
/// </summary>
public readonly record struct UIUnlockRequest(UILockType lockType, bool isUnlock);
