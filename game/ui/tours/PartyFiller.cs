namespace Stellan.Beta;

/// <summary>
/// Picks characters for the free places of a party: the best tiers first, among them whoever does best against the foes' element,
/// by chance among equals, and so that those who shield, hurt and heal stand where they are of use.
/// </summary>
internal sealed class PartyFiller
{
    /// <summary>Tier levels from this one on count alike: strength alone decides, or each tier comes before the next. Where tiers count, whom the foes burn comes behind all others.</summary>
    public const int Strongest = 0, BestTiers = int.MaxValue;

    /// <summary>High tiers come first as long as the party keeps this part of what the best one would be worth.</summary>
    public const double LeastPart = 0.9;

    /// <summary>Where a role is missing, nobody steps in who does less than this part of what another would who waits.</summary>
    private const double LeastPartOfOther = 0.8;

    private const int SeedCount = 1000000;

    /// <summary>For each place of four, the roles in the order in which they are asked.</summary>
    private static readonly int[][] Orders = [[0, 1, 2], [1, 0, 2], [1, 0, 2], [2, 1, 0]];

    private readonly Queue<Character>[] _queues;
    private readonly Element? _foes;

    /// <param name="candidates">Each is picked once at most.</param>
    /// <param name="tierLimit">One of the two.</param>
    /// <param name="foes">The element that the party will fight.</param>
    public PartyFiller(IEnumerable<Character> candidates, int tierLimit, Element? foes = null) => (_foes, _queues) = (foes, PartyRoles.Queue(candidates
        .OrderBy(c => tierLimit != Strongest && PartyRoles.IsBurntBy(c, foes)).ThenByDescending(c => Math.Min(c.Tier!.level, tierLimit)).ThenByDescending(c => PartyRoles.WorthAgainst(c, foes)).ThenByDescending(static _ => Chance.Int(0, SeedCount))));

    /// <summary>The highest battle scores, whatever the tier, the role or the foes; roles only say who stands where.</summary>
    public static Dictionary<int, string> FillStrongest(IEnumerable<Character> candidates, IReadOnlyList<string?> characterIds, int places)
    {
        int vacant = Enumerable.Range(0, places).Count(i => IsVacant(characterIds, i));
        return new PartyFiller(candidates.OrderByDescending(static c => c.BattleScore).Take(vacant), Strongest).Fill(characterIds, places);
    }

    /// <summary>High tiers first, where that costs the party little; else whoever does best against the foes, whatever their tier.</summary>
    public static Dictionary<int, string> FillWell(List<Character> candidates, Element? foes, IReadOnlyList<string?> characterIds, int places)
    {
        var picks = new PartyFiller(candidates, BestTiers, foes).Fill(characterIds, places);
        var best = new PartyFiller(candidates, Strongest, foes).Fill(characterIds, places);
        return WorthOf(picks, foes) >= WorthOf(best, foes) * LeastPart ? picks : best;
    }

    /// <summary>What those who were picked do against the foes.</summary>
    public static double WorthOf(Dictionary<int, string> picks, Element? foes) => picks.Values.Sum(id => PartyRoles.WorthAgainst(CharacterFactory.Instance.Instances[id], foes));

    /// <summary>A character for each vacant place, as far as there are any.</summary>
    public Dictionary<int, string> Fill(IReadOnlyList<string?> characterIds, int places)
    {
        var picks = new Dictionary<int, string>();
        for (int place = 0; place < places; place++)
        {
            if (!IsVacant(characterIds, place)) continue;
            int[] order = Orders[place % Orders.Length];
            double least = _queues[order[0]].Count > 0 ? 0 : _queues.Max(q => PartyRoles.WorthOfNext(q, _foes)) * LeastPartOfOther;
            int role = Array.Find(order, r => _queues[r].Count > 0 && PartyRoles.WorthOfNext(_queues[r], _foes) >= least);
            if (!_queues[role].TryDequeue(out var character)) break;
            picks[place] = character.Id;
        }
        return picks;
    }

    private static bool IsVacant(IReadOnlyList<string?> characterIds, int place) => place >= characterIds.Count || string.IsNullOrEmpty(characterIds[place]);
}
