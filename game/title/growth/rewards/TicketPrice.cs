namespace Stellan.Beta;

/// <summary>The price of several draws: tickets as far as they suffice, and gems for the remaining draws.</summary>
/// <param name="Ticket">Currency of the tickets.</param>
/// <param name="Tickets">Number of tickets.</param>
/// <param name="Gem">Currency that replaces missing tickets; null for none.</param>
/// <param name="Gems">Amount of that currency.</param>
public readonly record struct TicketPrice(CurrencyDefinition Ticket, int Tickets, CurrencyDefinition? Gem, int Gems)
{
    /// <summary>Returns the price for the tickets that the player currently has.</summary>
    /// <param name="draws">Number of draws.</param>
    /// <param name="ticket">Currency of the tickets.</param>
    /// <param name="cost">Number of tickets for each draw.</param>
    /// <param name="gem">Currency that replaces missing tickets; null for none.</param>
    /// <param name="gemCost">Number of gems for each draw without tickets.</param>
    public static TicketPrice Of(int draws, CurrencyDefinition ticket, int cost, CurrencyDefinition? gem, int gemCost)
    {
        int covered = gem == null ? draws : Math.Min(draws, CurrencyTools.GetAmount(ticket) / cost);
        return new(ticket, covered * cost, gem, gemCost * (draws - covered));
    }

    public bool CanPay => CurrencyTools.IsConsumable(Ticket, Tickets) && (Gems == 0 || CurrencyTools.IsConsumable(Gem!, Gems));

    public CurrencyExpression[] ToExpressions() => Gems == 0 ? [new(Ticket, Tickets)] : [new(Ticket, Tickets), new(Gem!, Gems)];
}
