namespace Stellan.Beta;

public sealed class MarketProductCollectionAsset : EmptyAsset;
