public static class BigIntegerExtensions
{
    private const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    public static BigInteger Clamp(this BigInteger value, BigInteger valueMin, BigInteger valueMax) => value < valueMin ? valueMin : value > valueMax ? valueMax : value;

    /// <summary>
    /// Abbreviates the value with a letter for each power of 1,000. Negative values are written in full. After the last letter, only the
    /// number before it grows.
    /// </summary>
    public static string ToAbbreviatedString(this BigInteger value)
    {
        int divisions = -1;
        while (value > 1000 && divisions < Letters.Length - 1)
        {
            value /= 1000;
            divisions++;
        }
        return value.ToString(CultureInfo.InvariantCulture) + (divisions < 0 ? "" : Letters[divisions]);
    }
}
