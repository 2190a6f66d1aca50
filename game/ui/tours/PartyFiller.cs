namespace Stellan.Beta;

/// <summary>
/// Picks characters for the free places of a party: the best tiers first, among them the strongest, by chance among equals,
/// and so that those who shield, hurt and heal stand where they are of use.
/// </summary>
internal sealed class PartyFiller
{
    /// <summary>Tier levels from this one on count alike: strength alone decides, the two lowest tiers come last, or each tier comes before the next.</summary>
    public const int Strongest = 0, MixedTiers = 2, BestTiers = int.MaxValue;

    private const int SeedCount = 1000000;

    private static readonly string[][] JobGroups = [["Fighter", "Paladin"], ["Rogue", "Archer", "Mage"], ["Cleric", "Shaman"]];

    /// <summary>For each place of four, the groups in the order in which they are asked.</summary>
    private static readonly int[][] Orders = [[0, 1, 2], [1, 0, 2], [1, 0, 2], [2, 1, 0]];

    private readonly Queue<string>[] _queues;

    /// <param name="candidates">Each is picked once at most.</param>
    /// <param name="tierLimit">One of the three.</param>
    public PartyFiller(IEnumerable<Character> candidates, int tierLimit)
    {
        var sorted = candidates.Select(c => (c.Id, JobId: c.Job!.Id, TierLevel: Math.Min(c.Tier!.level, tierLimit), c.BattleScore, Seed: Chance.Int(0, SeedCount)))
            .OrderByDescending(static d => d.TierLevel).ThenByDescending(static d => d.BattleScore).ThenByDescending(static d => d.Seed).ToArray();
        _queues = [.. JobGroups.Select(words => new Queue<string>(sorted.Where(d => Array.Exists(words, d.JobId.Contains)).Select(static d => d.Id)))];
    }

    /// <summary>A character for each vacant place, as far as there are any.</summary>
    public Dictionary<int, string> Fill(IReadOnlyList<string?> characterIds, int places)
    {
        var picks = new Dictionary<int, string>();
        for (int place = 0; place < places; place++)
        {
            if (place < characterIds.Count && !string.IsNullOrEmpty(characterIds[place])) continue;
            int group = Array.Find(Orders[place % Orders.Length], g => _queues[g].Count > 0);
            if (!_queues[group].TryDequeue(out string? id)) break;
            picks[place] = id;
        }
        return picks;
    }
}
