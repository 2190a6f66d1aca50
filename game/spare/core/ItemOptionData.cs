namespace Corvane.Halcyte.FactoryTypes;

/// <summary>An option of items with a weight.</summary>
public sealed class ItemOptionData
{
    /// <summary>The option.</summary>
    [Authored] public ItemOption? option;

    /// <summary>Weight with which the option is drawn.</summary>
    [Authored] public int weight;
}
