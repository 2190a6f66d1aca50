namespace Stellan.Beta;

/// <summary>Finds heroes for the free places of a party, and puts those who shield, hurt and heal where they are of use.</summary>
internal static class PartyFiller
{
    /// <summary>For each place of four, the roles in the order in which they are asked.</summary>
    private static readonly int[][] Orders = [[0, 1, 2], [1, 0, 2], [1, 0, 2], [2, 1, 0]];

    /// <summary>The party with those who do best there together with whoever has a place.</summary>
    public static string[] FillBest(PartyWorth worth, IEnumerable<Character> candidates, IReadOnlyList<string?> characterIds, int places) =>
        Place(worth.Choose(candidates.Where(c => !characterIds.Contains(c.Id)), CountVacant(characterIds, places), [.. characterIds.FindCharacters()]), characterIds, places);

    /// <summary>The party with the highest battle scores, whatever the foes or the formation.</summary>
    public static string[] FillStrongest(IEnumerable<Character> candidates, IReadOnlyList<string?> characterIds, int places) =>
        Place(candidates.Where(c => !characterIds.Contains(c.Id)).OrderByDescending(static c => c.BattleScore).Take(CountVacant(characterIds, places)), characterIds, places);

    /// <summary>The player has chosen between the two.</summary>
    public static void TellWhoCounts(bool countsScores) => UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(countsScores ? "Party.ClampTier.On" : "Party.ClampTier.Off"), "");

    /// <summary>The same party with everybody where they are of use, but for those whose place is kept.</summary>
    public static string[] Arrange(IReadOnlyList<string> party, int places, Predicate<int> isKept) =>
        Place(party.Where((_, i) => !isKept(i)).FindCharacters(), [.. party.Select((id, i) => isKept(i) ? id : "")], places);

    /// <summary>
    /// One of them for each vacant place, as far as there are any. Foes strike whoever stands in front until he falls: of two who bear hits the tougher one
    /// stands there, of all others the stronger one stands behind, and fights longer.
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
