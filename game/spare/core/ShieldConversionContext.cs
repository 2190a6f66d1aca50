/*
 * Names the health figure for a shield conversion and resolves it through HealthConversionContext.
 */
using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte.SkillContexts
{
    public enum ShieldConversionContext
    {
        HealthCurrent = 0,
        HealthMax = 1,

        /// <summary>The current health as a fraction; 1 for full health.</summary>
        HealthNormal = 2,
    }
}

public static class ShieldConversionContextExtensions
{
    /// <summary>
    /// The cast carries over only the number, so both enums must keep matching values.
    /// </summary>
    public static float ToHealth(this ShieldConversionContext context, CharacterGameObject target) => ((HealthConversionContext)context).ToHealth(target);
}
