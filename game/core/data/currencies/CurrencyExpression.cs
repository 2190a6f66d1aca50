namespace Corvane.Halcyte.Types;

/// <summary>An amount of a currency, with a bonus that rules can change before it is paid.</summary>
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

    /// <summary>Bonus as a part of the base value: 0.25 adds a quarter.</summary>
    public float ValueBonusFactor
    {
        get => _valueBonusFactor;
        set => (_valueBonusFactor, _isDirty) = (value, true);
    }

    /// <summary>
    /// Base value with its bonus, rounded to the nearest whole number with halves to the even one, and limited to what a currency can hold.
    /// </summary>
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
