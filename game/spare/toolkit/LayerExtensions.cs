namespace Stellan;

public static class LayerExtensions
{
    public static int ToInt(this Layer layer) => (int)layer;

    /// <summary>Returns a mask that contains only this layer.</summary>
    public static int ToLayerMask(this Layer layer) => 1 << ((int)layer % 32);
}
