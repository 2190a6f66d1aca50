namespace Wendmoor.Fablewick;

/// <summary>Who bears hits, deals them or helps: what parties are filled by.</summary>
internal static class PartyRoles
{
    public const int Count = 3;

    /// <summary>Found in fights between parties of one element.</summary>
    private const double ElementWeight = 0.62;

    private static readonly string[][] Jobs = [["Fighter", "Paladin"], ["Rogue", "Archer", "Mage"], ["Cleric", "Shaman"]];

    /// <summary>0 for those who bear hits, 1 for those who deal them, 2 for those who help; -1 for nobody of these.</summary>
    public static int Of(Character character) => Array.FindIndex(Jobs, jobs => Array.Exists(jobs, job => character.Job?.Id.Contains(job, StringComparison.Ordinal) == true));

    /// <summary>
    /// What a battle score counts against foes of an element: whoever hits them harder or suffers more from them
    /// fights as if the score were another. It takes 1.35 of it where the foes burn all, 0.74 where they are burnt.
    /// </summary>
    public static double FactorAgainst(Character character, Element? foes) => foes == null || character.Element == null ? 1
        : Math.Pow((1 + character.Element.GetFactorTowards(foes)) / (1 + foes.GetFactorTowards(character.Element)), ElementWeight);

    /// <summary>Foes of that element hurt the character more than others do.</summary>
    public static bool IsBurntBy(Character character, Element? foes) => foes?.GetFactorTowards(character.Element) > 0;

    /// <summary>Everybody by role, in the order in which they come.</summary>
    public static Queue<Character>[] Queue(IEnumerable<Character> characters)
    {
        var roles = characters.ToLookup(Of);
        return [.. Enumerable.Range(0, Count).Select(role => new Queue<Character>(roles[role]))];
    }
}
