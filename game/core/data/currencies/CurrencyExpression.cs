namespace Corvane.Halcyte.Types;

/// <summary>An amount of an owned currency with a bonus that rules may change before it is paid.</summary>
public sealed class CurrencyExpression
{
    private int _valueBase;
    private float _valueBonusFactor;
    private int _valueFiltered;
    private bool _isDirty = true;

    public CurrencyExpression(CurrencyExpression other) : this(other.Currency, other.ValueBase, other.ValueBonusFactor) { }

    public CurrencyExpression(string currencyId, int amount, float bonusFactor = 0) : this(CurrencyFactory.Instance.Instances[currencyId], amount, bonusFactor) { }

    public CurrencyExpression(CurrencyDefinition currency, int amount, float bonusFactor = 0) : this(currency.Id, amount, bonusFactor) { }

    public CurrencyExpression(Currency currency, int amount, float bonusFactor = 0) => (Currency, _valueBase, _valueBonusFactor) = (currency, amount, bonusFactor);

    public Currency Currency { get; }

    public int ValueBase
    {
        get => _valueBase;
        set => (_valueBase, _isDirty) = (value, true);
    }

    /// <summary>A part of the base: 0.25 is a quarter more.</summary>
    public float ValueBonusFactor
    {
        get => _valueBonusFactor;
        set => (_valueBonusFactor, _isDirty) = (value, true);
    }

    /// <summary>Base and bonus, to the nearest whole number, halves to the even one; within what can be held.</summary>
    public int ValueFiltered
    {
        get
        {
            if (_isDirty) Recalculate();
            return _valueFiltered;
        }
    }

    public void SetValueBase(int value) => ValueBase = value;

    public void SetValueBonusFactor(float value) => ValueBonusFactor = value;

    public int GetValueFiltered() => ValueFiltered;

    public void Recalculate()
    {
        float product = (_valueBonusFactor + 1) * _valueBase;
        _valueFiltered = (int)Math.Clamp(Math.Round((double)product), -FactoryTypes.Currency.AmountMax, FactoryTypes.Currency.AmountMax);
        _isDirty = false;
    }

    public override string ToString() => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{Currency.Id} => {ValueFiltered} = {ValueBase} + {ValueBonusFactor:P}");
}
