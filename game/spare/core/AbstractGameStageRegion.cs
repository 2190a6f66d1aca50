namespace Corvane.Halcyte;

public abstract class AbstractGameStageRegion : Asset
{
    /// <summary>Stands for the region.</summary>
    [Authored] public Sprite? icon;
}
