namespace Wendmoor.Fablewick;

/// <summary>Who bears hits, deals them or helps: what parties are filled by.</summary>
internal static class PartyRoles
{
    public const int Count = 3;

    /// <summary>How much of what helpers bear is left in lanes, where several foes hurt several heroes at once.</summary>
    private const double InLanes = 0.9;

    /// <summary>
    /// Found in 4,000 fights of parties of all kinds, from level 10 to 140, in lands and places. A fighter, a rogue, an archer and
    /// a shaman are together worth about their scores.
    /// </summary>
    private static readonly Trade[] Trades =
    [
        new("Fighter", 0, 1.4, 0.65), new("Paladin", 0, 0.91, 1.23),
        new("Rogue", 1, 1.51, 0.92), new("Archer", 1, 1.03, 0.65), new("Mage", 1, 0.85, 0.83),
        new("Cleric", 2, 0.62, 2), new("Shaman", 2, 0.97, 0.85),
    ];

    /// <summary>0 for those who bear hits, 1 for those who deal them, 2 for those who help; -1 for nobody of these.</summary>
    public static int Of(Character character) => Find(character)?.Role ?? -1;

    /// <summary>What a point of the character's battle score counts against foes of an element: what the job and the skills can do isn't in the score.</summary>
    public static HeroWeight Weigh(Character character, Element? foes, bool isInLane)
    {
        var (blow, bear) = Find(character) is { } trade ? (trade.Blow, isInLane && trade.Role == 2 ? trade.Bear * InLanes : trade.Bear) : (1, 1);
        return new HeroWeight(blow * HitOf(character.Element, foes), bear / HitOf(foes, character.Element))
            * (isInLane ? character.Definition.worthInLanes : character.Definition.worthInPlaces);
    }

    /// <summary>Health that the character takes from foes of an element in a second.</summary>
    public static double BlowOf(Character character, Element? foes) =>
        (Find(character)?.Blow ?? 1) * character.Specs[CharacterFactory.Instance.specBase.GetPower().Id] * HitOf(character.Element, foes);

    /// <summary>What elements make of one's blows against the other.</summary>
    public static double HitOf(Element? one, Element? other) => 1 + (one?.GetFactorTowards(other) ?? 0);

    /// <summary>Foes of that element hurt the character more than others do.</summary>
    public static bool IsBurntBy(Character character, Element? foes) => foes?.GetFactorTowards(character.Element) > 0;

    /// <summary>Everybody by role, in the order in which they come.</summary>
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
    /// <param name="Role">As <see cref="Of"/> answers it.</param>
    /// <param name="Blow">Health that a point of power takes from foes in a second.</param>
    /// <param name="Bear">How much longer a party stands by him than by others of his score.</param>
    private sealed record Trade(string Job, int Role, double Blow, double Bear);
}
