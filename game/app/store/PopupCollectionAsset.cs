namespace Stellan.Beta;

public sealed class PopupCollectionAsset : EmptyAsset;

public sealed class PopupCollectionAssetInstanceCollection : EmptyAssetInstanceCollection;
