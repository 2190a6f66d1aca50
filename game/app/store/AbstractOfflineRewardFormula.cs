namespace Stellan.Beta;

public abstract class AbstractOfflineRewardFormula : EmptyAsset;
