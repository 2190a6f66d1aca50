namespace Stellan.Beta;

public sealed class DialogueAsset : EmptyAsset;

public sealed class DialogueAssetInstanceCollection : EmptyAssetInstanceCollection;
