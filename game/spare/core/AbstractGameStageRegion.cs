/*
 * Base asset for stage regions, which adds an optional icon.
 */
namespace Corvane.Halcyte;

public abstract class AbstractGameStageRegion : Asset
{
    /// <summary>The region's symbol.</summary>
    [Authored] public Sprite? icon;
}
