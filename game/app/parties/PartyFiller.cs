namespace Stellan.Beta;

/// <summary>
/// Finds heroes for the free places of a party, and places those who take hits, deal damage and heal where they are of use.
/// </summary>
internal static class PartyFiller
{
    /// <summary>For each of the four places, the roles in the order in which they are tried.</summary>
    private static readonly int[][] Orders = [[0, 1, 2], [1, 0, 2], [1, 0, 2], [2, 1, 0]];

    /// <summary>
    /// Returns the party with its free places taken by the heroes who do best there, together with those who have a place.
    /// </summary>
    public static string[] FillBest(PartyWorth worth, IEnumerable<Character> candidates, IReadOnlyList<string?> characterIds, int places) =>
        Place(worth.Choose(candidates.Where(c => !characterIds.Contains(c.Id)), CountVacant(characterIds, places), [.. characterIds.FindCharacters()]), characterIds, places);

    /// <summary>
    /// Returns the party with its free places taken by the heroes with the highest battle scores, whatever the foes or the formation.
    /// </summary>
    public static string[] FillStrongest(IEnumerable<Character> candidates, IReadOnlyList<string?> characterIds, int places) =>
        Place(candidates.Where(c => !characterIds.Contains(c.Id)).OrderByDescending(static c => c.BattleScore).Take(CountVacant(characterIds, places)), characterIds, places);

    /// <summary>Returns the same party with everybody where their role is of use, except for those whose place is kept.</summary>
    public static string[] Arrange(IReadOnlyList<string> party, int places, Predicate<int> isKept) =>
        Place(party.Where((_, i) => !isKept(i)).FindCharacters(), [.. party.Select((id, i) => isKept(i) ? id : "")], places);

    /// <summary>
    /// Puts one of the heroes in each vacant place, as long as there are any. Foes strike the hero in front until that one falls. Of two
    /// heroes who take hits, the tougher one therefore stands in front. Of all others, the stronger one stands behind, and fights longer.
    /// </summary>
    private static string[] Place(IEnumerable<Character> heroes, IReadOnlyList<string?> characterIds, int places)
    {
        var queues = PartyRoles.Queue(heroes.OrderBy(static c => PartyRoles.Of(c) == 0 ? -PartyRoles.Weigh(c, null, true).Bear * c.BattleScore : c.BattleScore).ThenBy(static c => c.Id));
        string[] party = [.. characterIds.Select(static id => id ?? "")];
        for (int place = 0; place < Math.Min(places, party.Length); place++)
        {
            if (party[place].Length > 0) continue;
            int role = Array.Find(Orders[place % Orders.Length], r => queues[r].Count > 0);
            if (!queues[role].TryDequeue(out var hero)) break;
            party[place] = hero.Id;
        }
        return party;
    }

    private static int CountVacant(IReadOnlyList<string?> characterIds, int places) => characterIds.Take(places).Count(string.IsNullOrEmpty);
}
