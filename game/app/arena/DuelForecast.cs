using Wendmoor.Fablewick.Types;

namespace Wendmoor.Fablewick;

/// <summary>How a duel of the arena will probably end. It was found in 1,500 duels between parties of all kinds: two scores side by side don't tell it.</summary>
internal static class DuelForecast
{
    /// <summary>The player's heroes stay with one foe until he falls, and strike first: they do as well as rivals with so much more.</summary>
    private const double Lead = 1.1;

    /// <summary>How much of the elements shows.</summary>
    private const double ElementWeight = 0.62;

    /// <summary>Of close duels beyond these, too, nine in ten end as foretold: "duels" in an autoplay script counts them.</summary>
    private const double Won = 1.2, Lost = 0.87;

    /// <summary>1 for a duel that the player wins, -1 for one that he loses, 0 while it is open.</summary>
    public static int Of(ArenaSlotData? own, ArenaSlotData? rival) => StrengthOf(own, rival) switch { > Won => 1, < Lost => -1, _ => 0 };

    /// <summary>How many times as strong as the rival's party the player's is when the two meet.</summary>
    public static double StrengthOf(ArenaSlotData? own, ArenaSlotData? rival) =>
        (own?.BattleScore ?? 0) * Lead * FormationOf(own) * ElementsOf(own, rival) / Math.Max(rival?.BattleScore ?? 0, 1);

    /// <summary>Only the player's formations count there.</summary>
    private static double FormationOf(ArenaSlotData? party) =>
        new PartyWorth(ProjectManager.I.Arena.Stages[0].Definition.mode).BonusOf([.. Known(party).Select(static d => CharacterFactory.Instance.Instances.GetValueOrDefault(d.Id)).OfType<Character>()]);

    /// <summary>Everybody meets everybody.</summary>
    private static double ElementsOf(ArenaSlotData? own, ArenaSlotData? rival) =>
        Math.Exp(Known(own).SelectMany(_ => Known(rival), static (one, other) => Math.Log(PartyRoles.HitOf(one.element, other.element) / PartyRoles.HitOf(other.element, one.element))).DefaultIfEmpty(0).Average() * ElementWeight);

    private static IEnumerable<CharacterDefinition> Known(ArenaSlotData? party) =>
        (party?.Characters ?? []).Select(static c => c == null ? null : CharacterFactory.Instance.Definitions.GetValueOrDefault(c.Id)).OfType<CharacterDefinition>();
}
