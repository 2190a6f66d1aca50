namespace Stellan.Beta;

/// <summary>Finds heroes for the free places of a party, and puts those who shield, hurt and heal where they are of use.</summary>
internal static class PartyFiller
{
    /// <summary>What the party keeps at least of its worth when those whom the foes burn stay away.</summary>
    private const double LeastPart = 0.97;

    /// <summary>For each place of four, the roles in the order in which they are asked.</summary>
    private static readonly int[][] Orders = [[0, 1, 2], [1, 0, 2], [1, 0, 2], [2, 1, 0]];

    /// <summary>Those who do best there together with whoever is in the party. Whom the foes burn stays away where that costs little.</summary>
    public static Dictionary<int, string> FillBest(PartyWorth worth, IEnumerable<Character> candidates, IReadOnlyList<string?> characterIds, int places)
    {
        Character[] all = [.. candidates], staying = [.. characterIds.Select(RosterContainerExtensions.FindCharacter).OfType<Character>()];
        var best = Choose(all);
        if (best.Exists(IsBurnt) && Choose(Array.FindAll(all, c => !IsBurnt(c))) is var unburnt && unburnt.Count == best.Count && WorthWith(unburnt) >= WorthWith(best) * LeastPart) best = unburnt;
        return Place(best, characterIds, places);

        bool IsBurnt(Character hero) => PartyRoles.IsBurntBy(hero, worth.Foes);
        List<Character> Choose(Character[] from) => worth.Choose(from, CountVacant(characterIds, places), staying);
        double WorthWith(List<Character> recruits) => worth.Of([.. staying, .. recruits]);
    }

    /// <summary>The highest battle scores, whatever the foes or the formation.</summary>
    public static Dictionary<int, string> FillStrongest(IEnumerable<Character> candidates, IReadOnlyList<string?> characterIds, int places) =>
        Place(candidates.OrderByDescending(static c => c.BattleScore).Take(CountVacant(characterIds, places)), characterIds, places);

    /// <summary>One of them for each vacant place, as far as there are any.</summary>
    private static Dictionary<int, string> Place(IEnumerable<Character> heroes, IReadOnlyList<string?> characterIds, int places)
    {
        var queues = PartyRoles.Queue(heroes.OrderByDescending(static c => c.BattleScore));
        var picks = new Dictionary<int, string>();
        for (int place = 0; place < places; place++)
        {
            if (!IsVacant(characterIds, place)) continue;
            int role = Array.Find(Orders[place % Orders.Length], r => queues[r].Count > 0);
            if (!queues[role].TryDequeue(out var hero)) break;
            picks[place] = hero.Id;
        }
        return picks;
    }

    private static int CountVacant(IReadOnlyList<string?> characterIds, int places) => Enumerable.Range(0, places).Count(i => IsVacant(characterIds, i));

    private static bool IsVacant(IReadOnlyList<string?> characterIds, int place) => place >= characterIds.Count || string.IsNullOrEmpty(characterIds[place]);
}
