namespace Corvane.EngineTools.Assets;

/// <summary>Root of the toolkit's authored assets: rules, values and actions that content files choose.</summary>
public abstract class AbstractAsset : Engine.Asset;
