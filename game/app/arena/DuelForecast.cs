using Wendmoor.Fablewick.Types;

namespace Wendmoor.Fablewick;

/// <summary>
/// Predicts the result of a duel in the arena. Comparing the battle scores alone isn't enough; the numbers here were found in 1,500 duels
/// between parties of all kinds.
/// </summary>
internal static class DuelForecast
{
    /// <summary>
    /// Advantage of the player's heroes as a factor of their strength: they attack first, and one foe at a time until it falls.
    /// </summary>
    private const double Lead = 1.1;

    /// <summary>Weight of the elements: a duel shows only this part of their effect on single hits.</summary>
    private const double ElementWeight = 0.62;

    /// <summary>
    /// Strength above which a duel counts as won, and below which it counts as lost. Nine in ten close duels beyond these limits end as
    /// predicted; the command "duels" in an autoplay script measures that.
    /// </summary>
    private const double Won = 1.2, Lost = 0.87;

    /// <summary>Returns 1 if the player will win the duel, -1 if the player will lose it, and 0 if the result is open.</summary>
    public static int Of(ArenaSlotData? own, ArenaSlotData? rival) => StrengthOf(own, rival) switch { > Won => 1, < Lost => -1, _ => 0 };

    /// <summary>Returns the strength of the player's party against the rival's: 2 if it is twice as strong.</summary>
    public static double StrengthOf(ArenaSlotData? own, ArenaSlotData? rival) =>
        (own?.BattleScore ?? 0) * Lead * FormationOf(own) * ElementsOf(own, rival) / (Math.Max(rival?.BattleScore ?? 0, 1) * FormationOf(rival));

    /// <summary>Returns the factor by which formations strengthen a party. The rival's formations count as well.</summary>
    private static double FormationOf(ArenaSlotData? party) => new PartyWorth(ProjectManager.I.Arena.Stages[0].Definition.mode).BonusOf([.. Known(party)]);

    /// <summary>
    /// Returns the factor by which elements favour the player's party, on average over all pairs of opponents, because each hero can meet
    /// each rival.
    /// </summary>
    private static double ElementsOf(ArenaSlotData? own, ArenaSlotData? rival)
    {
        var advantages = Known(own).SelectMany(_ => Known(rival), static (one, other) =>
            Math.Log(PartyRoles.HitOf(one.element, other.element) / PartyRoles.HitOf(other.element, one.element)));
        return Math.Exp(advantages.DefaultIfEmpty(0).Average() * ElementWeight);
    }

    private static IEnumerable<CharacterDefinition> Known(ArenaSlotData? party) =>
        (party?.Characters ?? []).Select(static c => c == null ? null : CharacterFactory.Instance.Definitions.GetValueOrDefault(c.Id)).OfType<CharacterDefinition>();
}
