/*
 * Checks the number helpers: shortened output, special values, bits, rounding, angles, dice and
 * dates. The tests are independent and mostly compare a static call with a fixed result, often at
 * the edge where a rule changes. The dice tests draw many times and look at the set of values that
 * turned up.
 */
namespace Tests.Toolkit;

public sealed class NumberTests : WorldTest
{
    /// <summary>
    /// The unit is chosen before rounding, so 999999 becomes 1000K and not 1M.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1500, "2K")]
    [InlineData(2499, "2K")]
    [InlineData(-1500, "-2K")]
    [InlineData(999999, "1000K")]
    [InlineData(1000000, "1M")]
    [InlineData(3.5e12, "4T")]
    public void Shortens(double number, string expected) => Assert.Equal(expected, SimpleMath.ToAbbreviatedString(number));

    /// <summary>
    /// The number is divided by 1000 as long as it is above 1000, and the remainder is dropped.
    /// 1001000 gives 1001 and then 1, two steps and so B, while 1000000 stops at 1000A. Negative
    /// numbers are not above 1000 and stay whole.
    /// </summary>
    [Theory]
    [InlineData("1000", "1000")]
    [InlineData("1001", "1A")]
    [InlineData("1000000", "1000A")]
    [InlineData("1001000", "1B")]
    [InlineData("-5000", "-5000")]
    public void Shortens_whole_numbers_by_letters(string number, string expected) => Assert.Equal(expected, BigInteger.Parse(number).ToAbbreviatedString());

    [Fact]
    public void Tests_and_replaces_special_numbers()
    {
        Assert.True(SimpleMath.IsZero(-0f));
        Assert.False(SimpleMath.IsZero(float.Epsilon));
        // In doubles 0.1 + 0.2 is 0.30000000000000004, and that counts as different.
        Assert.False(SimpleMath.IsEqualTo(0.1 + 0.2, 0.3));
        Assert.True(SimpleMath.IsImaginary(float.NaN) && SimpleMath.IsImaginary(double.NegativeInfinity) && !SimpleMath.IsDividable(0f));
        double zero = 0, infinite = double.PositiveInfinity;
        // Both calls change the variable itself: zero becomes the smallest positive double, and
        // infinity the given 4.
        SimpleMath.UnsetZero(ref zero);
        SimpleMath.UnsetImaginary(ref infinite, 4);
        Assert.Equal((double.Epsilon, 4), (zero, infinite));
    }

    [Fact]
    public void Reads_bits()
    {
        // 10 is 1010 in binary. It shares one bit with 3, but HasFlag wants them all. An empty
        // flag is always contained for HasFlag, yet not for HasAnyFlag.
        Assert.Equal((true, false, false, true), (SimpleMath.HasFlag(10, 0), SimpleMath.HasAnyFlag(10, 0), SimpleMath.HasFlag(10, 3), SimpleMath.HasFlag(10, 8)));
        // The second expected value is -4, since shifting a negative int right keeps its sign.
        Assert.Equal((3, -54 >> 4, 0, 0), (SimpleMath.GetBits(54, 3, 1), SimpleMath.GetBits(-54, int.MaxValue, 4), SimpleMath.GetBits(54, 5, int.MaxValue), SimpleMath.GetBits(54, 32, 0)));
        Assert.Equal(new string('0', 29) + "101", SimpleMath.ToBinaryString(5));
        Assert.Equal(new string('1', 32), SimpleMath.ToBinaryString(-1));
        Assert.Equal((1, 2, 5), (SimpleMath.Digits(1), SimpleMath.Digits(10), SimpleMath.Digits(99999)));
        // Factors come in pairs, the smaller one first. In 16 the 4 is its own partner and is
        // listed once.
        Assert.Equal([1u, 12, 2, 6, 3, 4], SimpleMath.Factors(12));
        Assert.Equal([1u, 16, 2, 8, 4], SimpleMath.Factors(16));
        Assert.Empty(SimpleMath.Factors(0));
    }

    [Fact]
    public void Rounds_limits_and_moves()
    {
        // Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4.
        Assert.Equal((2f, 4f, -2f, 0), (SimpleMath.Round(2.5f), SimpleMath.Round(3.5f), SimpleMath.Round(-2.5f), SimpleMath.RoundToInt(0.5f)));
        // The float version calls zero positive, the double version returns 0.
        Assert.Equal((1f, 0), (SimpleMath.Sign(0f), SimpleMath.Sign(0d)));
        // With the limits swapped the int version returns the lower limit, but the long version
        // throws.
        Assert.Equal(10, SimpleMath.Clamp(5, 10, 0));
        Assert.Throws<ArgumentException>(() => SimpleMath.Clamp(5L, 10, 0));
        // The positive counterpart does not fit into an int, so the value comes back unchanged,
        // where Math.Abs would throw.
        Assert.Equal(int.MinValue, SimpleMath.Abs(int.MinValue));
        Assert.Equal((2f, 1f, 150f, 0f), (SimpleMath.Repeat(-1, 3), SimpleMath.PingPong(3, 2), SimpleMath.Remap(5, 0, 10, 100, 200), SimpleMath.InverseLerp(5, 5, 7)));
        // Angles take the shorter way round. Halfway from 350 to 10 is given as 360, not wrapped
        // to 0.
        Assert.Equal((-20f, 20f, 360f), (SimpleMath.DeltaAngle(10, 350), SimpleMath.DeltaAngle(350, 10), SimpleMath.LerpAngle(350, 10, 0.5f)));
        Assert.Equal((3f, 2f, 350f), (SimpleMath.MoveTowards(0, 10, 3), SimpleMath.MoveTowards(0, 2, 3), SimpleMath.MoveTowardsAngle(0, 350, 15)));
        Assert.Equal((64, 128), (SimpleMath.ClosestPowerOfTwo(70), SimpleMath.NextPowerOfTwo(70)));
        Assert.Equal(0.3f, SimpleMath.LinearToGammaSpace(SimpleMath.GammaToLinearSpace(0.3f)), 0.0001f);
        // Gradient noise is flat zero at whole coordinates, which is the middle, 0.5, on a scale
        // from 0 to 1.
        Assert.Equal(0.5f, SimpleMath.PerlinNoise(3, -2));
    }

    [Fact]
    public void Throws_dice()
    {
        Assert.Contains("roll count", Assert.Throws<ArgumentException>(() => new Dice(6, 0)).Message, StringComparison.Ordinal);
        Assert.Contains("side count", Assert.Throws<ArgumentException>(() => new Dice(0, 5)).Message, StringComparison.Ordinal);
        Assert.Throws<ArgumentException>(() => Dice.Roll(new Dice(0)));
        // With fair dice 3 and 18 each have one chance in 216 per throw, so 2000 throws are almost
        // sure to show both ends.
        var sums = Enumerable.Range(0, 2000).Select(_ => Dice.Roll(6, 3)).ToHashSet();
        Assert.Equal((3, 18), (sums.Min(), sums.Max()));
        Assert.Equal(0, Dice.Roll([]));

        var flat = Enumerable.Range(0, 100).Select(_ => Dice.Vector2Int.Random().X).ToHashSet();
        var deep = Enumerable.Range(0, 100).Select(_ => Dice.Vector3Int.Random().X).ToHashSet();
        // The ranges differ at the upper end: 1 turns up for Vector3Int but not for Vector2Int.
        Assert.Equal([-1, 0], flat.Order());
        Assert.Equal([-1, 0, 1], deep.Order());
        Assert.Equal(2, Dice.Float.Random(2, 2));
        Assert.True(new FloatEqualityComparer(1).Equals(2.04f, 1.96f));
        Assert.False(new DoubleEqualityComparer().Equals(0.1234, 0.1244));
    }

    [Fact]
    public void Writes_and_counts_dates()
    {
        var date = new DateTime(2024, 3, 5, 7, 8, 9, DateTimeKind.Utc);
        Assert.Equal("2024-03-05T07:08:09Z", date.ToISO8601String());
        // The kind is compared separately because equality of DateTime values ignores it.
        Assert.Equal((date, DateTimeKind.Utc), (date.ToISO8601String().ToISO8601DateTime(), date.ToISO8601String().ToISO8601DateTime().Kind));
        // A text in another form gives the minimum date instead of an exception.
        Assert.Equal(DateTimeExtensions.UtcDateTimeMinValue, "2024-03-05 07:08:09".ToISO8601DateTime());
        Assert.Equal((date, DateTimeKind.Utc), (date.ToTickString().ToTickDateTime(), date.ToTickString().ToTickDateTime().Kind));
        Assert.Equal(date, date.ToLocalTime().ToTickString().ToTickDateTime());
        // The local date is used as it is, without a change to UTC.
        Assert.Equal("2024-01-09", new DateTime(2024, 1, 9, 23, 30, 0, DateTimeKind.Local).GetDatestamp());
        // Years count 365 days and months 30, so 400 days are 1 year, 1 month and 5 days, followed
        // by 05:06:07.
        Assert.Equal("00010105050607", new TimeSpan(400, 5, 6, 7).ToYMDString());

        DateTime At(int hour, int minute) => new(2024, 3, 5, hour, minute, 0, DateTimeKind.Utc);
        // What counts is the full hours passed, not the time between. From 10:30 to 12:10 these
        // are 11:00 and 12:00; arriving exactly at 12:00 counts too, and going back gives a
        // negative number.
        Assert.Equal((2, 2, 0, -2), (DateTimeExtensions.CountHourChanges(At(10, 30), At(12, 10)), DateTimeExtensions.CountHourChanges(At(10, 30), At(12, 0)),
            DateTimeExtensions.CountHourChanges(At(10, 0), At(10, 59)), DateTimeExtensions.CountHourChanges(At(12, 10), At(10, 30))));
        Assert.Equal(1, DateTimeExtensions.CountDayChanges(At(23, 59), At(23, 59).AddMinutes(2)));
        Assert.Equal(-1, DateTimeExtensions.CountDayChanges(At(0, 1), At(0, 1).AddMinutes(-2)));
    }
}
