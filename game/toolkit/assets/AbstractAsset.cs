namespace Corvane.EngineTools.Assets;

/// <summary>Root of the toolkit's authored assets: rules, values and actions that are chosen in content files.</summary>
public abstract class AbstractAsset : Engine.Asset;
