namespace Stellan.Beta;

public sealed class MembershipAsset : EmptyAsset;

public sealed class MembershipAssetInstanceCollection : EmptyAssetInstanceCollection;
