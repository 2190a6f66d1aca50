namespace Stellan.Beta;

/// <summary>What several draws cost: tickets as far as they go, and gems for the draws that they don't cover.</summary>
/// <param name="Ticket">The tickets' kind.</param>
/// <param name="Tickets">How many of them.</param>
/// <param name="Gem">Stands in for them; null where nothing does.</param>
/// <param name="Gems">How much of it.</param>
public readonly record struct TicketPrice(CurrencyDefinition Ticket, int Tickets, CurrencyDefinition? Gem, int Gems)
{
    /// <summary>By what the player has at this moment.</summary>
    /// <param name="draws">So many at once.</param>
    /// <param name="ticket">The tickets' kind.</param>
    /// <param name="cost">Tickets a draw.</param>
    /// <param name="gem">Stands in for them; null where nothing does.</param>
    /// <param name="gemCost">Gems for a draw without tickets.</param>
    public static TicketPrice Of(int draws, CurrencyDefinition ticket, int cost, CurrencyDefinition? gem, int gemCost)
    {
        int covered = gem == null ? draws : Math.Min(draws, CurrencyTools.GetAmount(ticket) / cost);
        return new(ticket, covered * cost, gem, gemCost * (draws - covered));
    }

    public bool CanPay => CurrencyTools.IsConsumable(Ticket, Tickets) && (Gems == 0 || CurrencyTools.IsConsumable(Gem!, Gems));

    public CurrencyExpression[] ToExpressions() => Gems == 0 ? [new(Ticket, Tickets)] : [new(Ticket, Tickets), new(Gem!, Gems)];
}
