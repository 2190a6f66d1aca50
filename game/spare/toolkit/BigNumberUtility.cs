namespace Corvane.EngineTools.BigNumberSystem;

/// <summary>Calculates the price of several purchases, and how many purchases a budget allows.</summary>
public static class BigNumberUtility
{
    public static BigNumber RandomBigNumber(double absMaxExponent)
    {
        if (Chance.Float() * 20 < 1) return BigNumber.Zero;
        double mantissa = Chance.Float() * 10;
        if (Chance.Float() * 10 < 1) mantissa = Math.Round(mantissa);
        mantissa *= Math.Sign(Chance.Float() * 2 - 1);
        return BigNumber.Normalize(mantissa, (long)(Math.Floor(Chance.Float() * absMaxExponent * 2) - absMaxExponent));
    }

    /// <summary>
    /// Returns how many items can be bought if each costs <paramref name="priceRatio"/> times the price of the one before. The first item
    /// of all cost <paramref name="priceStart"/>.
    /// </summary>
    public static BigNumber AffordGeometricSeries(BigNumber resourcesAvailable, BigNumber priceStart, BigNumber priceRatio, BigNumber currentOwned)
    {
        var actualStart = priceStart * BigNumber.Pow(priceRatio, currentOwned);
        return BigNumber.Floor(new BigNumber(BigNumber.Log10(resourcesAvailable / actualStart * (priceRatio - 1) + 1) / BigNumber.Log10(priceRatio)));
    }

    public static BigNumber SumGeometricSeries(BigNumber numItems, BigNumber priceStart, BigNumber priceRatio, BigNumber currentOwned) =>
        priceStart * BigNumber.Pow(priceRatio, currentOwned) * (1 - BigNumber.Pow(priceRatio, numItems)) / (1 - priceRatio);

    /// <summary>Returns how many items can be bought if each costs <paramref name="priceAdd"/> more than the one before.</summary>
    public static BigNumber AffordArithmeticSeries(BigNumber resourcesAvailable, BigNumber priceStart, BigNumber priceAdd, BigNumber currentOwned)
    {
        var b = priceStart + currentOwned * priceAdd - priceAdd / 2;
        return BigNumber.Floor((BigNumber.Sqrt(BigNumber.Pow(b, 2L) + priceAdd * resourcesAvailable * 2) - b) / priceAdd);
    }

    public static BigNumber SumArithmeticSeries(BigNumber numItems, BigNumber priceStart, BigNumber priceAdd, BigNumber currentOwned) =>
        numItems / 2 * (2 * (priceStart + currentOwned * priceAdd) + (numItems - 1) * priceAdd);

    /// <summary>Rates a purchase by its cost and its gain per second. Lower is better.</summary>
    public static BigNumber EfficiencyOfPurchase(BigNumber cost, BigNumber currentRpS, BigNumber deltaRpS) => cost / currentRpS + cost / deltaRpS;
}
