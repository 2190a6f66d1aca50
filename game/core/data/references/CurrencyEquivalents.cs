namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Something that can have a currency as its equivalent, either its own or its prototype's.</summary>
public interface ICurrencyEquivalentOwner
{
    bool HasCurrencyEquivalent { get; }

    CurrencyDefinition? CurrencyEquivalent { get; }
}
