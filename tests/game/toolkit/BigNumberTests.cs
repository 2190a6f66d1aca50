/*
 * Checks numbers kept as a mantissa and a power of ten, which reach far beyond the range of
 * double. The cases cover reading, arithmetic, order and text, and then the helpers that tell how
 * many steps of a rising price a budget covers. The tests share no state and build their values
 * with N.
 */
using Corvane.EngineTools.BigNumberSystem;

namespace Tests.Toolkit;

public sealed class BigNumberTests
{
    /// <summary>
    /// The mantissa is brought to one digit before the point: "25e3" becomes 2.5 with exponent 4.
    /// </summary>
    [Theory]
    [InlineData("12345", 1.2345, 4)]
    [InlineData("-250", -2.5, 2)]
    [InlineData("0", 0, 0)]
    [InlineData("1.5e400", 1.5, 400)]
    [InlineData("25e3", 2.5, 4)]
    [InlineData("2.5E3", 2.5, 3)]
    public void Reads(string text, double mantissa, long exponent)
    {
        var read = BigNumber.Parse(text);
        Assert.Equal(mantissa, read.Mantissa, 1e-12);
        Assert.Equal(exponent, read.Exponent);
    }

    [Fact]
    public void Calculates()
    {
        var big = N(1, 20);
        // Twenty powers of ten lie beyond the precision of a double mantissa, so adding 1 changes
        // nothing.
        Assert.Equal(big, big + 1);
        Assert.Equal(N(1.5, 3), N(1, 3) + N(5, 2));
        // The mantissas give 10 and the exponents 7, which has to be normalized to 1 and 8.
        Assert.Equal(N(1, 8), N(2, 3) * N(5, 4));
        // Small negative numbers go down to -1, not to zero: the value here is -0.05.
        Assert.Equal(-BigNumber.One, BigNumber.Floor(N(-5, -2)));
        Assert.Equal(BigNumber.One, BigNumber.Ceiling(N(5, -2)));
        // A half goes to the even neighbour, so 2.5 becomes 2.
        Assert.Equal(N(2, 0), BigNumber.Round(N(2.5, 0)));
        Assert.Equal(BigNumber.Zero, BigNumber.Truncate(N(9, -1)));
        Assert.Equal(N(2.5, 3), BigNumber.Pow(N(-5, 1), 2L));
        Assert.Equal(N(1, 3), BigNumber.Pow(N(1, 1), 3L));
        // The exponent 3 can't be halved evenly, so a factor of ten has to move into the mantissa.
        // The cube root of 0.1 below has the same problem with thirds.
        Assert.Equal(94.868, BigNumber.Sqrt(N(9, 3)).ToDouble(), 0.001);
        Assert.Equal(0.46416, BigNumber.Cbrt(N(1, -1)).ToDouble(), 0.0001);
        Assert.Equal(0.1, BigNumber.Cbrt(N(1, -3)).ToDouble(), 1e-9);
        Assert.Equal(double.PositiveInfinity, N(1.5, 400).ToDouble());
        Assert.True(BigNumber.Sqrt(-1).IsNaN);
        // The distance between these exponents is larger than a long can hold; an overflow would
        // make the small number look like the larger one.
        Assert.Equal(N(1, long.MaxValue), N(1, long.MaxValue) + N(1, -5));
    }

    [Fact]
    public void Compares()
    {
        // Listed in rising order, so comparing two indexes gives the expected answer for their
        // values. Among negative numbers the larger exponent is the smaller value: -1e5 comes
        // before -9e4.
        BigNumber[] sorted = [N(-1, 5), N(-9, 4), N(-1, -3), BigNumber.Zero, N(1, -300), N(9, 4), N(1, 5), N(2, 5)];
        for (int i = 0; i < sorted.Length; i++)
        {
            for (int j = 0; j < sorted.Length; j++)
            {
                Assert.Equal(i.CompareTo(j), Math.Sign(sorted[i].CompareTo(sorted[j])));
                Assert.Equal(i < j, sorted[i] < sorted[j]);
                Assert.Equal(i > j, sorted[i] > sorted[j]);
                Assert.Equal(i <= j, sorted[i] <= sorted[j]);
                Assert.Equal(i >= j, sorted[i] >= sorted[j]);
            }
        }
        // NaN isn't equal to itself, yet CompareTo gives 0 for it.
        Assert.False(BigNumber.NaN.Equals(BigNumber.NaN));
        Assert.Equal(0, BigNumber.NaN.CompareTo(BigNumber.NaN));
        Assert.Throws<ArgumentException>(() => BigNumber.One.CompareTo("1"));
    }

    /// <summary>
    /// In the "U" cases, letters count groups of three digits: exponent 6 gives B and 9 gives C.
    /// Exponent 81 is the 27th group, one past Z, and gives AA. Numbers below a thousand get no
    /// letter.
    /// </summary>
    [Theory]
    [InlineData(1.2345, 4, null, "12345")]
    [InlineData(1.5, 400, null, "1.5E+400")]
    [InlineData(1.5, 3, "F2", "1500.00")]
    [InlineData(1.5, 20, "F0", "150000000000000000000")]
    [InlineData(1.5, 20, "F2", "150000000000000000000.00")]
    [InlineData(-1.5, 20, "F0", "-150000000000000000000")]
    [InlineData(1.5, 300, "E2", "1.50E+300")]
    [InlineData(1.5, 300, "E", "1.5E+300")]
    [InlineData(1, 5, "E2", "1.000E+5")]
    [InlineData(0, 0, "E2", "0.00E+0")]
    [InlineData(1.2345678, 6, "T2", "1,234,567.80")]
    [InlineData(-1.234, 3, "T0", "-1,234")]
    [InlineData(1.2345678, 6, "U2", "1.23<color=red>B</color>")]
    [InlineData(5, 2, "U2", "500.00")]
    [InlineData(1, 9, "U0", "1<color=red>C</color>")]
    [InlineData(1, 81, "U0", "1<color=red>AA</color>")]
    [InlineData(5, -1, "A", "0.5")]
    [InlineData(1.234, 5, "A0", "123,400")]
    [InlineData(1.5, 10, "A", "15<color=red>C</color>")]
    public void Writes(double mantissa, long exponent, string? format, string expected) => Assert.Equal(expected, N(mantissa, exponent).ToString(format));

    [Fact]
    public void Refuses_unknown_formats_except_for_no_number()
    {
        foreach (string format in new[] { "F123", "f2", "?" }) Assert.Throws<FormatException>(() => BigNumber.One.ToString(format));
        // NaN is written before the format is looked at, so even an unknown one does no harm.
        Assert.Equal("NaN", BigNumber.NaN.ToString("?"));
    }

    /// <summary>
    /// The budgets fall short of a fourth step. The geometric one would cost 80 more, making 150
    /// against 149, and the arithmetic one 16 more, making 52 against 40.
    /// </summary>
    [Fact]
    public void Tells_how_many_a_budget_buys()
    {
        // 10 + 20 + 40 = 70
        Assert.Equal(3, BigNumberUtility.AffordGeometricSeries(149, 10, 2, 0).ToDouble());
        Assert.Equal(70, BigNumberUtility.SumGeometricSeries(3, 10, 2, 0).ToDouble(), 1e-9);
        // 10 + 12 + 14 = 36
        Assert.Equal(3, BigNumberUtility.AffordArithmeticSeries(40, 10, 2, 0).ToDouble());
        Assert.Equal(36, BigNumberUtility.SumArithmeticSeries(3, 10, 2, 0).ToDouble(), 1e-9);
    }

    private static BigNumber N(double mantissa, long exponent) => new(mantissa, exponent);
}
