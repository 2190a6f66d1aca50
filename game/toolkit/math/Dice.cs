/*
 * Rolls dice and draws random numbers and vectors, with Chance as the source of the randomness. A
 * Dice only stores its side and roll counts; the static Roll methods do the throwing and check the
 * counts again, because a default Dice has zero for both without passing a constructor. The nested
 * classes group the draws by result type, and the vector classes build theirs from one Integer or
 * Float draw per component.
 */
namespace Corvane.EngineTools;

/// <summary>
/// A throw of one or more equal dice, and random values with equal chances. Integers exclude their upper bound, decimals include it.
/// </summary>
public readonly struct Dice
{
    public readonly int sideCount;
    public readonly int rollCount;

    public Dice(int sideCount) => (this.sideCount, rollCount) = (sideCount, 1);

    public Dice(int sideCount, int rollCount)
    {
        Check(sideCount, rollCount);
        (this.sideCount, this.rollCount) = (sideCount, rollCount);
    }

    /// <summary>
    /// Goes through the checking constructor, so copying a default Dice throws.
    /// </summary>
    public Dice(Dice dice) : this(dice.sideCount, dice.rollCount) { }

    public static int Roll(int sideCount)
    {
        Check(sideCount, 1);
        // Chance.Int excludes its upper bound, hence the added one: six sides ask for 1 to 7 and
        // give 1 to 6.
        return Chance.Int(1, sideCount + 1);
    }

    public static int Roll(int sideCount, int rollCount)
    {
        Check(sideCount, rollCount);
        int sum = 0;
        // Each die is thrown separately, so sums in the middle are likelier: two six-sided dice
        // give 7 in 6 of 36 cases but 2 in only one. A single draw from 2 to 12 would make the
        // sums equally likely.
        for (int i = 0; i < rollCount; i++) sum += Roll(sideCount);
        return sum;
    }

    public static int Roll(Dice dice) => Roll(dice.sideCount, dice.rollCount);

    /// <summary>
    /// Adds up the throws of different dice. An empty sequence gives 0, while a Dice with invalid
    /// counts makes the whole call throw.
    /// </summary>
    public static int Roll(IEnumerable<Dice> dices) => dices.Sum(Roll);

    /// <summary>
    /// One is the lowest count allowed for both; zero throws just as negative numbers do.
    /// </summary>
    private static void Check(int sideCount, int rollCount)
    {
        if (sideCount < 1) throw new ArgumentException("[Dice.Construct] Negative side count not allowed.");
        if (rollCount < 1) throw new ArgumentException("[Dice.Construct] Negative roll count not allowed.");
    }

    public static class Integer
    {
        /// <summary>
        /// Gives 0 or 1, like a coin toss.
        /// </summary>
        public static int Random() => Chance.Int(0, 2);

        public static int Random(int maxExclusive) => Chance.Int(0, maxExclusive);

        public static int Random(int minInclusive, int maxExclusive) => Chance.Int(minInclusive, maxExclusive);
    }

    public static class Float
    {
        public static float Random() => Chance.Float();

        public static float Random(float maxInclusive) => Chance.Float(0, maxInclusive);

        public static float Random(float minInclusive, float maxInclusive) => Chance.Float(minInclusive, maxInclusive);
    }

    public static class Double
    {
        /// <summary>
        /// The cast makes this a decimal division; between integers, the quotient would be cut to a
        /// whole number.
        /// </summary>
        public static double Random() => Chance.Int(0, int.MaxValue) / (double)int.MaxValue;

        public static double Random(float maxInclusive) => Random() * maxInclusive;

        /// <summary>
        /// Stretches the draw to the width of the range and then shifts it: for 2 to 6, a draw of
        /// 0.5 gives 0.5 * 4 + 2 = 4.
        /// </summary>
        public static double Random(float minInclusive, float maxInclusive) => Random() * (maxInclusive - minInclusive) + minInclusive;
    }

    public static class Vector2
    {
        public static readonly System.Numerics.Vector2 MinusOne = -System.Numerics.Vector2.One, Zero = default, One = System.Numerics.Vector2.One;

        public static System.Numerics.Vector2 Random() => Random(MinusOne, One);

        public static System.Numerics.Vector2 Random(System.Numerics.Vector2 max) => Random(Zero, max);

        /// <summary>
        /// The components are drawn independently, so the points fill a rectangle and not a circle.
        /// From -1 to 1, a result can be about 1.41 long, and diagonal directions are likelier than
        /// those along an axis.
        /// </summary>
        public static System.Numerics.Vector2 Random(System.Numerics.Vector2 min, System.Numerics.Vector2 max) => new(Float.Random(min.X, max.X), Float.Random(min.Y, max.Y));
    }

    public static class Vector2Int
    {
        public static readonly EngineTools.Vector2Int MinusOne = new(-1, -1), Zero = default, One = new(1, 1);

        /// <summary>Returns -1 or 0 for each component.</summary>
        public static EngineTools.Vector2Int Random() => Random(MinusOne, One);

        public static EngineTools.Vector2Int Random(EngineTools.Vector2Int max) => Random(Zero, max);

        /// <summary>
        /// The upper bound is excluded in each component: from (0, 0) to (3, 2), X is 0 to 2 and Y
        /// is 0 or 1.
        /// </summary>
        public static EngineTools.Vector2Int Random(EngineTools.Vector2Int min, EngineTools.Vector2Int max) => new(Integer.Random(min.X, max.X), Integer.Random(min.Y, max.Y));
    }

    public static class Vector3
    {
        public static readonly System.Numerics.Vector3 MinusOne = -System.Numerics.Vector3.One, Zero = default, One = System.Numerics.Vector3.One;

        public static System.Numerics.Vector3 Random() => Random(MinusOne, One);

        public static System.Numerics.Vector3 Random(System.Numerics.Vector3 max) => Random(Zero, max);

        /// <summary>
        /// Fills a box rather than a sphere, so normalizing the result does not make all directions
        /// equally likely.
        /// </summary>
        public static System.Numerics.Vector3 Random(System.Numerics.Vector3 min, System.Numerics.Vector3 max) =>
            new(Float.Random(min.X, max.X), Float.Random(min.Y, max.Y), Float.Random(min.Z, max.Z));
    }

    /// <summary>The only integers whose upper bound is included.</summary>
    public static class Vector3Int
    {
        public static readonly EngineTools.Vector3Int MinusOne = new(-1, -1, -1), Zero = default, One = new(1, 1, 1);

        public static EngineTools.Vector3Int Random() => Random(MinusOne, One);

        public static EngineTools.Vector3Int Random(EngineTools.Vector3Int max) => Random(Zero, max);

        /// <summary>
        /// Adding one to each bound offsets the exclusion in Integer.Random. From -1 to 1, each
        /// component is -1, 0 or 1, which makes 27 possible results.
        /// </summary>
        public static EngineTools.Vector3Int Random(EngineTools.Vector3Int min, EngineTools.Vector3Int max) =>
            new(Integer.Random(min.X, max.X + 1), Integer.Random(min.Y, max.Y + 1), Integer.Random(min.Z, max.Z + 1));
    }

    public static class Vector4
    {
        public static readonly System.Numerics.Vector4 MinusOne = -System.Numerics.Vector4.One, Zero = default, One = System.Numerics.Vector4.One;

        public static System.Numerics.Vector4 Random() => Random(MinusOne, One);

        public static System.Numerics.Vector4 Random(System.Numerics.Vector4 max) => Random(Zero, max);

        /// <summary>
        /// Each of the four components has its own range and draw, so equal bounds in one component
        /// fix that component without affecting the others.
        /// </summary>
        public static System.Numerics.Vector4 Random(System.Numerics.Vector4 min, System.Numerics.Vector4 max) =>
            new(Float.Random(min.X, max.X), Float.Random(min.Y, max.Y), Float.Random(min.Z, max.Z), Float.Random(min.W, max.W));
    }
}
