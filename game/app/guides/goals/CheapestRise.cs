namespace Stellan.Beta;

/// <summary>Chooses the hero or the item on which a goal opens that asks for upgrades.</summary>
internal static class CheapestRise
{
    /// <summary>
    /// Returns the candidate whose next upgrade takes the smallest part of what the player has. Candidates for whom the player can pay come
    /// first, and of those the ones whom the upgrade helps at once.
    /// </summary>
    /// <param name="candidates">If several have the same price, the first one is chosen.</param>
    /// <param name="getPrice">Returns the price of the next upgrade; null if the candidate can't be upgraded.</param>
    /// <param name="isUseful">Returns whether the upgrade helps at once.</param>
    public static T? Find<T>(IEnumerable<T> candidates, Func<T, (Currency? Currency, int Cost)[]?> getPrice, Func<T, bool> isUseful) where T : class
    {
        return candidates.Select(c => (Candidate: c, Bill: Reckon(getPrice(c)))).Where(static c => c.Bill != null)
            .OrderBy(static c => c.Bill!.Lacks.Any()).ThenByDescending(c => isUseful(c.Candidate)).ThenBy(static c => c.Bill!.Share)
            .Select(static c => c.Candidate).FirstOrDefault();

        static RiseBill? Reckon((Currency? Currency, int Cost)[]? price)
        {
            var bill = new RiseBill();
            return price != null && bill.Add(price, price) ? bill : null;
        }
    }
}
