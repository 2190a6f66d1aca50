namespace Wendmoor.Fablewick;

/// <summary>The roles by which parties are filled: taking hits, dealing damage, and supporting others.</summary>
internal static class PartyRoles
{
    public const int Count = 3;

    /// <summary>Factor of the endurance of supporting heroes in lanes, where several foes hurt several heroes at once.</summary>
    private const double InLanes = 0.9;

    /// <summary>
    /// Determined in 4,000 battles with all kinds of parties, from level 10 to 140, in lands and at other places. A fighter, a rogue, an
    /// archer and a shaman are together worth about the sum of their scores.
    /// </summary>
    private static readonly Trade[] Trades =
    [
        new("Fighter", 0, 1.4, 0.65), new("Paladin", 0, 0.91, 1.23),
        new("Rogue", 1, 1.51, 0.92), new("Archer", 1, 1.03, 0.65), new("Mage", 1, 0.85, 0.83),
        new("Cleric", 2, 0.62, 2), new("Shaman", 2, 0.97, 0.85),
    ];

    /// <summary>
    /// Returns 0 for a character that takes hits, 1 for one that deals damage, 2 for one that supports others, and -1 for all others.
    /// </summary>
    public static int Of(Character character) => Find(character)?.Role ?? -1;

    /// <summary>
    /// Returns what a point of the character's battle score is worth against foes of an element. The score itself doesn't contain the
    /// effects of the job and the skills.
    /// </summary>
    public static HeroWeight Weigh(Character character, Element? foes, bool isInLane)
    {
        var (blow, bear) = Find(character) is { } trade ? (trade.Blow, isInLane && trade.Role == 2 ? trade.Bear * InLanes : trade.Bear) : (1, 1);
        return new HeroWeight(blow * HitOf(character.Element, foes), bear / HitOf(foes, character.Element))
            * (isInLane ? character.Definition.worthInLanes : character.Definition.worthInPlaces);
    }

    /// <summary>Returns the health that the character takes per second from foes of an element.</summary>
    public static double BlowOf(Character character, Element? foes) =>
        (Find(character)?.Blow ?? 1) * character.Specs[CharacterFactory.Instance.specBase.GetPower().Id] * HitOf(character.Element, foes);

    /// <summary>Returns the factor by which elements change one fighter's damage to another.</summary>
    public static double HitOf(Element? one, Element? other) => 1 + (one?.GetFactorTowards(other) ?? 0);

    /// <summary>Returns whether foes of an element hurt the character more than other foes do.</summary>
    public static bool IsBurntBy(Character character, Element? foes) => foes?.GetFactorTowards(character.Element) > 0;

    /// <summary>Returns the characters by role, each in the given order.</summary>
    public static Queue<Character>[] Queue(IEnumerable<Character> characters)
    {
        var roles = characters.ToLookup(Of);
        return [.. Enumerable.Range(0, Count).Select(role => new Queue<Character>(roles[role]))];
    }

    private static Trade? Find(Character character)
    {
        foreach (var trade in Trades)
            if (character.Job?.Id.Contains(trade.Job, StringComparison.Ordinal) == true) return trade;
        return null;
    }

    /// <param name="Job">Part of the job's id.</param>
    /// <param name="Role">Role, with the values of <see cref="Of"/>.</param>
    /// <param name="Blow">Health that each point of power takes from foes per second.</param>
    /// <param name="Bear">How much longer a party survives with the character than with others of the same score.</param>
    private sealed record Trade(string Job, int Role, double Blow, double Bear);
}
