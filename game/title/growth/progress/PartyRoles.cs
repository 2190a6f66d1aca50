namespace Wendmoor.Fablewick;

/// <summary>Who bears hits, deals them or helps: what parties are filled by.</summary>
internal static class PartyRoles
{
    public const int Count = 3;

    private static readonly string[][] Jobs = [["Fighter", "Paladin"], ["Rogue", "Archer", "Mage"], ["Cleric", "Shaman"]];

    /// <summary>0 for those who bear hits, 1 for those who deal them, 2 for those who help; -1 for nobody of these.</summary>
    public static int Of(Character character) => Array.FindIndex(Jobs, jobs => Array.Exists(jobs, job => character.Job?.Id.Contains(job, StringComparison.Ordinal) == true));

    /// <summary>Everybody by role, in the order in which they come.</summary>
    public static Queue<Character>[] Queue(IEnumerable<Character> characters)
    {
        var roles = characters.ToLookup(Of);
        return [.. Enumerable.Range(0, Count).Select(role => new Queue<Character>(roles[role]))];
    }
}
