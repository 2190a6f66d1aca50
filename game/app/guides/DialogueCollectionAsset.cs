namespace Stellan.Beta;

public sealed class DialogueCollectionAsset : EmptyAsset;

/// <summary>A part of the story, as it stands for the player.</summary>
public sealed class DialogueCollectionAssetInstance;

public sealed class DialogueCollectionAssetInstanceCollection : EmptyAssetInstanceCollection
{
    public DialogueCollectionAssetInstance? this[int index] => null;
}
