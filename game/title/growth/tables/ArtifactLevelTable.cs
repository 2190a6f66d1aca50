/*
 * Raises artifacts by one level or by as many as can be paid for. The artifact's definition leads
 * to the currency, and the table's rows give the prices. Both ways check the highest level before
 * they pay, and change the artifact only after the payment.
 */
namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Prices of an artifact's levels in its own currency. They are the same for all artifacts.</summary>
public sealed class ArtifactLevelTable : LevelTable<ArtifactLevelTable, ArtifactLevelTableRow>
{
    /// <summary>Text key of the message at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Artifact.LevelMax";

    public string GetLevelMaxMessageKey() => levelMaxMessageKey;

    public bool GetPromotionCurrency(ItemDefinition artifact, [NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(artifact.CurrencyEquivalent, out currency);

    /// <summary>
    /// The row index is the current level: row 0 holds the price of leaving level 0.
    /// </summary>
    public int GetPromotionCost(int level) => SheetObjects[level].Cost;

    /// <summary>
    /// A missing currency gives false here, while TryPromote and TryPromoteAsMuch throw.
    /// </summary>
    public bool CheckPromotionCost(ItemDefinition artifact, int level) => GetPromotionCurrency(artifact, out var currency) && CurrencyTools.IsConsumable(currency, GetPromotionCost(level));

    /// <summary>
    /// The level check comes first so that no price is looked up at the highest level.
    /// </summary>
    public bool CanPromote(ItemDefinition artifact, int level) => !IsLevelMax(level) && CheckPromotionCost(artifact, level);

    public bool TryPromote(Item artifact, out string message)
    {
        if (!GetPromotionCurrency(artifact.Definition, out var currency)) throw new InvalidOperationException("[ArtifactLevelTable.TryPromote] promotion currency not found");
        if (!IsOpen(artifact, out message) || !Payment.TryPay(out message, (currency, GetPromotionCost(artifact.Level)))) return false;
        artifact.LevelUp();
        return true;
    }

    /// <summary>Raises the artifact by as many levels as its currency pays for, with a single payment.</summary>
    public bool TryPromoteAsMuch(Item artifact, out string message)
    {
        if (!GetPromotionCurrency(artifact.Definition, out var currency)) throw new InvalidOperationException("[ArtifactLevelTable.TryPromote] static promotion currency not found");
        if (!IsOpen(artifact, out message)) return false;
        // int.MaxValue sets no cap of its own, so only the highest level and the currency limit
        // the count.
        int count = Payment.PayLevels(artifact.Level, GetLevelMax(), int.MaxValue, (currency, GetPromotionCost));
        if (count == 0)
        {
            // IsOpen has ruled out the highest level, so 0 means that the currency doesn't cover
            // even the next level.
            message = currency.Definition.NotEnoughMessageKey;
            return false;
        }
        artifact.LevelUp(count);
        return true;
    }

    private bool IsOpen(Item artifact, out string message) => (message = IsLevelMax(artifact.Level) ? levelMaxMessageKey : "") == "";
}

public sealed class ArtifactLevelTableRow
{
    public int Cost;
}
