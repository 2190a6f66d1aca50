namespace Stellan.Beta;

public abstract class AbstractQuestAsset : EmptyAsset;
