namespace Stellan;

public static class LayerExtensions
{
    public static int ToInt(this Layer layer) => (int)layer;

    /// <summary>The mask with only this layer's bit.</summary>
    public static int ToLayerMask(this Layer layer) => 1 << ((int)layer % 32);
}
