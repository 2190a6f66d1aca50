namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A kind of thing that may have a currency standing for it, its own or its prototype's.</summary>
public interface ICurrencyEquivalentOwner
{
    bool HasCurrencyEquivalent { get; }

    CurrencyDefinition? CurrencyEquivalent { get; }
}
