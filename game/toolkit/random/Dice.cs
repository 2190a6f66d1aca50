/*
 * Turns draws from Chance into dice sums and random values. The Roll overloads for a Dice or a
 * sequence lead to the one with two counts, which adds up single throws; Check guards the counts
 * on that path. The nested types group the plain draws by result type and pass their bounds on
 * without Check. No state is kept here between calls.
 */
using System.Numerics;
using Engine;

namespace Corvane.EngineTools;

/// <summary>A throw of equal dice, and the toolkit's uniform draws: whole numbers leave out their upper bound, decimals may reach it.</summary>
public readonly struct Dice
{
    public readonly int sideCount;
    public readonly int rollCount;

    /// <summary>
    /// Stores the side count unchecked; Check runs when the dice are rolled.
    /// </summary>
    public Dice(int sideCount) => (this.sideCount, rollCount) = (sideCount, 1);

    public Dice(int sideCount, int rollCount)
    {
        Check(sideCount, rollCount);
        (this.sideCount, this.rollCount) = (sideCount, rollCount);
    }

    public Dice(Dice dice) : this(dice.sideCount, dice.rollCount) { }

    public static int Roll(int sideCount)
    {
        Check(sideCount, 1);
        // The upper bound is left out, hence the + 1: six sides draw from 1 up to, but not
        // including, 7.
        return Chance.Int(1, sideCount + 1);
    }

    public static int Roll(int sideCount, int rollCount)
    {
        Check(sideCount, rollCount);
        int sum = 0;
        // Each die is drawn separately, so two dice with six sides give 2 to 12 with 7 the most
        // likely, which a single draw over that range wouldn't.
        for (int i = 0; i < rollCount; i++) sum += Roll(sideCount);
        return sum;
    }

    public static int Roll(Dice dice) => Roll(dice.sideCount, dice.rollCount);

    /// <summary>
    /// An empty sequence gives 0. Sum adds with overflow checking and throws instead of wrapping.
    /// </summary>
    public static int Roll(IEnumerable<Dice> dices) => dices.Sum(Roll);

    private static void Check(int sideCount, int rollCount)
    {
        // Zero is refused too, not just negative numbers.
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
        /// The cast forces a floating-point division; dividing the integers would cut the fraction
        /// off.
        /// </summary>
        public static double Random() => Chance.Int(0, int.MaxValue) / (double)int.MaxValue;

        public static double Random(float maxInclusive) => Random() * maxInclusive;

        /// <summary>
        /// Stretches the draw to the width of the range, then shifts it: for 2 to 5, a draw of 0.5
        /// gives 0.5 * 3 + 2 = 3.5.
        /// </summary>
        public static double Random(float minInclusive, float maxInclusive) => Random() * (maxInclusive - minInclusive) + minInclusive;
    }

    /// <summary>
    /// Inside Dice this name hides the vector type, so that one is written with its namespace.
    /// </summary>
    public static class Vector2
    {
        /// <summary>
        /// The components are drawn independently, so the points fill a square, not a circle, and
        /// can be up to about 1.41 long.
        /// </summary>
        public static System.Numerics.Vector2 Random() => Random(-System.Numerics.Vector2.One, System.Numerics.Vector2.One);

        public static System.Numerics.Vector2 Random(System.Numerics.Vector2 max) => Random(System.Numerics.Vector2.Zero, max);

        public static System.Numerics.Vector2 Random(System.Numerics.Vector2 min, System.Numerics.Vector2 max) => new(Chance.Float(min.X, max.X), Chance.Float(min.Y, max.Y));
    }

    public static class Vector3
    {
        /// <summary>
        /// Fills a cube from -1 to 1 on each axis; the result isn't a unit direction.
        /// </summary>
        public static System.Numerics.Vector3 Random() => Random(-System.Numerics.Vector3.One, System.Numerics.Vector3.One);

        public static System.Numerics.Vector3 Random(System.Numerics.Vector3 max) => Random(System.Numerics.Vector3.Zero, max);

        public static System.Numerics.Vector3 Random(System.Numerics.Vector3 min, System.Numerics.Vector3 max) =>
            new(Chance.Float(min.X, max.X), Chance.Float(min.Y, max.Y), Chance.Float(min.Z, max.Z));
    }
}
