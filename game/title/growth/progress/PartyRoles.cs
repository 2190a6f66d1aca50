namespace Wendmoor.Fablewick;

/// <summary>Who bears hits, deals them or helps: what parties are filled by.</summary>
internal static class PartyRoles
{
    public const int Count = 3;

    private static readonly string[][] Jobs = [["Fighter", "Paladin"], ["Rogue", "Archer", "Mage"], ["Cleric", "Shaman"]];

    /// <summary>0 for those who bear hits, 1 for those who deal them, 2 for those who help; -1 for nobody of these.</summary>
    public static int Of(Character character) => Array.FindIndex(Jobs, jobs => Array.Exists(jobs, job => character.Job?.Id.Contains(job, StringComparison.Ordinal) == true));

    /// <summary>
    /// The battle score as far as it counts against foes of an element: whoever hits them harder or suffers more from them
    /// fights as if the score were another. Twice the score hits twice as hard and bears twice as much, hence the root.
    /// </summary>
    public static double WorthAgainst(Character character, Element? foes) => foes == null || character.Element == null ? character.BattleScore
        : character.BattleScore * Math.Sqrt((1 + character.Element.GetFactorTowards(foes)) / (1 + foes.GetFactorTowards(character.Element)));

    /// <summary>Everybody by role, in the order in which they come.</summary>
    public static Queue<Character>[] Queue(IEnumerable<Character> characters)
    {
        var roles = characters.ToLookup(Of);
        return [.. Enumerable.Range(0, Count).Select(role => new Queue<Character>(roles[role]))];
    }
}
