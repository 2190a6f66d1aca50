namespace Wendmoor.Fablewick;

/// <summary>Who bears hits, deals them or helps: what parties are filled by.</summary>
internal static class PartyRoles
{
    public const int Count = 3;

    /// <summary>Found in fights between parties of one element.</summary>
    private const double ElementWeight = 0.62;

    /// <summary>Found in a thousand fights between parties of all kinds. A fighter, a rogue, an archer and a shaman are together worth their scores.</summary>
    private static readonly Trade[] Trades =
    [
        new("Fighter", 0, 1, 1.2), new("Paladin", 0, 1.21, 0.79),
        new("Rogue", 1, 1.19, 1.18), new("Archer", 1, 0.94, 0.86), new("Mage", 1, 0.89, 0.64),
        new("Cleric", 2, 1.21, 0.14), new("Shaman", 2, 0.87, 0.97),
    ];

    /// <summary>0 for those who bear hits, 1 for those who deal them, 2 for those who help; -1 for nobody of these.</summary>
    public static int Of(Character character) => Find(character)?.Role ?? -1;

    /// <summary>What a point of the character's battle score counts in fights: what the job can do isn't in the score.</summary>
    public static double WorthOf(Character character) => Find(character)?.Worth ?? 1;

    /// <summary>Health that the character takes from foes of an element in a second.</summary>
    public static double BlowOf(Character character, Element? foes) =>
        (Find(character)?.Blow ?? 1) * character.Specs[CharacterFactory.Instance.specBase.GetPower().Id] * (1 + (character.Element?.GetFactorTowards(foes) ?? 0));

    /// <summary>
    /// What a battle score counts against foes of an element: whoever hits them harder or suffers more from them
    /// fights as if the score were another. It takes 1.35 of it where the foes burn all, 0.74 where they are burnt.
    /// </summary>
    public static double FactorAgainst(Character character, Element? foes) => FactorAgainst(character.Element, foes);

    /// <inheritdoc cref="FactorAgainst(Character, Element?)"/>
    public static double FactorAgainst(Element? own, Element? foes) => foes == null || own == null ? 1
        : Math.Pow((1 + own.GetFactorTowards(foes)) / (1 + foes.GetFactorTowards(own)), ElementWeight);

    /// <summary>Foes of that element hurt the character more than others do.</summary>
    public static bool IsBurntBy(Character character, Element? foes) => foes?.GetFactorTowards(character.Element) > 0;

    /// <summary>Everybody by role, in the order in which they come.</summary>
    public static Queue<Character>[] Queue(IEnumerable<Character> characters)
    {
        var roles = characters.ToLookup(Of);
        return [.. Enumerable.Range(0, Count).Select(role => new Queue<Character>(roles[role]))];
    }

    private static Trade? Find(Character character) => Array.Find(Trades, t => character.Job?.Id.Contains(t.Job, StringComparison.Ordinal) == true);

    /// <param name="Job">Part of the job's id.</param>
    /// <param name="Role">As <see cref="Of"/> answers it.</param>
    /// <param name="Worth">As <see cref="WorthOf"/> answers it.</param>
    /// <param name="Blow">Health that a point of power takes from foes in a second.</param>
    private sealed record Trade(string Job, int Role, double Worth, double Blow);
}
