namespace Stellan.Beta;

/// <summary>Shows an amount that counts up to what has come in.</summary>
public sealed class CountingAmountSetter : AbstractCountingSetter
{
    /// <summary>What the player still looks at, or what is on its way, is not in the purse yet.</summary>
    protected override bool IsHeld => Floor.IsTakenBy(Turn.Reward);

    protected override string Write(int number) => CurrencyFactory.Instance.ToAbbreviatedString(number);
}
