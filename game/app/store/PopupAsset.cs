namespace Stellan.Beta;

public sealed class PopupAsset : EmptyAsset;

public sealed class PopupAssetInstanceCollection : EmptyAssetInstanceCollection;
