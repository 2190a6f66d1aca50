namespace Engine;

/// <summary>How a value moves from one key to the next.</summary>
public enum Ease
{
    Linear,

    /// <summary>Keeps the first value until the next key.</summary>
    Hold,

    /// <summary>Starts slowly.</summary>
    In,

    /// <summary>Ends slowly.</summary>
    Out,

    InOut,

    /// <summary>Moves back a little before it starts.</summary>
    InBack,

    /// <summary>Goes a little too far and comes back.</summary>
    OutBack,

    /// <summary>Swings past the end a few times.</summary>
    OutElastic,

    /// <summary>Falls onto the end and bounces.</summary>
    OutBounce,
}

public static class Easing
{
    private const float Overshoot = 1.70158f;

    /// <summary>Returns the eased progress for a linear progress <paramref name="t"/>. Both begin at 0 and end at 1.</summary>
    public static float Apply(this Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.Hold => t < 1 ? 0 : 1,
        Ease.In => t * t * t,
        Ease.Out => 1 - Cube(1 - t),
        Ease.InOut => t < 0.5f ? 4 * t * t * t : 1 - Cube(2 - 2 * t) / 2,
        Ease.InBack => t * t * ((Overshoot + 1) * t - Overshoot),
        Ease.OutBack => 1 + (t - 1) * (t - 1) * ((Overshoot + 1) * (t - 1) + Overshoot),
        Ease.OutElastic => t is <= 0 or >= 1 ? Math.Clamp(t, 0, 1) : 1 + MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * MathF.Tau / 3),
        Ease.OutBounce => Bounce(t),
        _ => t,
    };

    private static float Cube(float t) => t * t * t;

    private static float Bounce(float t)
    {
        const float strength = 7.5625f, width = 2.75f;
        if (t < 1 / width) return strength * t * t;
        if (t < 2 / width) return strength * (t -= 1.5f / width) * t + 0.75f;
        if (t < 2.5f / width) return strength * (t -= 2.25f / width) * t + 0.9375f;
        return strength * (t -= 2.625f / width) * t + 0.984375f;
    }
}
