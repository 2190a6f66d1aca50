using Corvane.Halcyte.GameModes;

namespace Wendmoor.Fablewick;

/// <summary>What heroes are worth at a place: their battle scores, and what the foes' element, the place's rules and the formations that count there make of them.</summary>
internal sealed class PartyWorth(GameMode? mode, Element? foes = null, IReadOnlyList<AbstractDamageModifier?>? rules = null)
{
    /// <summary>Nobody has to make room for less.</summary>
    public const double LeastGain = 1.001;

    /// <summary>Nobody behind these makes up for it by a formation.</summary>
    private const int MostCompared = 12;

    /// <summary>How much of a rule shows in fights: they are won by those who bear and heal as well, whom a harder blow helps little.</summary>
    private const double RuleWeight = 0.2;

    private readonly IReadOnlyList<AbstractDamageModifier?> _rules = rules ?? [];

    /// <summary>The element that the party will fight.</summary>
    public Element? Foes => foes;

    public static PartyWorth At(GameStageLevel? level) => new(level?.GetStage()?.Definition.mode, level?.Element, level?.Modifiers);

    /// <summary>The party's battle score as it counts at the level, to be compared with the one that is advised there.</summary>
    public static int ScoreAt(GameStageLevel? level, IEnumerable<Character?> party) => (int)Math.Round(At(level).Of([.. party.OfType<Character>()]));

    public double Of(Character hero) => Imagine(hero, hero.BattleScore);

    /// <summary>What the hero would be worth with another battle score.</summary>
    public double Imagine(Character hero, int battleScore)
    {
        double factor = 1;
        if (mode != null)
            foreach (var rule in _rules)
                if (rule?.Validate(mode, hero) == true) factor += rule.DamageFactor;
        return battleScore * PartyRoles.FactorAgainst(hero, foes) * Math.Pow(factor, RuleWeight);
    }

    public double Of(IReadOnlyCollection<Character> party) => party.Sum(Of) * BonusOf(party);

    /// <summary>Those who make the best party, together with whoever stays; the rarer one of equals.</summary>
    public List<Character> Choose(IEnumerable<Character> candidates, int count, IReadOnlyCollection<Character> staying) => Choose(Shortlist(candidates, count), count, staying);

    /// <summary>Whom to compare for the best party of so many, with what they are worth there.</summary>
    public (Character Hero, double Worth)[] Shortlist(IEnumerable<Character> candidates, int count) =>
        [.. candidates.Select(c => (Hero: c, Worth: Of(c))).OrderByDescending(static c => c.Worth).ThenByDescending(static c => c.Hero.Tier!.level).Take(Math.Max(MostCompared, count))];

    /// <summary>The best party of those on the list; whoever comes first of equals.</summary>
    public List<Character> Choose((Character Hero, double Worth)[] compared, int count, IReadOnlyCollection<Character> staying)
    {
        count = Math.Min(count, compared.Length);
        double stayingWorth = staying.Sum(Of), most = -1;
        List<Character> party = [.. staying], best = [];
        Add(0, stayingWorth);
        return best;

        void Add(int from, double worth)
        {
            int missing = staying.Count + count - party.Count;
            if (missing == 0)
            {
                // Formations take long to find.
                if (worth * MostBonus <= most || worth * BonusOf(party) is var whole && whole <= most) return;
                (most, best) = (whole, party[staying.Count..]);
                return;
            }
            for (int i = from; i <= compared.Length - missing; i++)
            {
                party.Add(compared[i].Hero);
                Add(i + 1, worth + compared[i].Worth);
                party.RemoveAt(party.Count - 1);
            }
        }
    }

    /// <summary>Of the best formations that there are.</summary>
    private double MostBonus => field > 0 ? field : field = BonusOf((mode as MarchingMode)?.formationGroups.Select(static g => g.formations.Append(g.fallback).MaxBy(SumOf)!));

    private double BonusOf(IReadOnlyCollection<Character> party) => BonusOf(mode?.GetFormations([.. party.Select(static c => c.Definition)]));

    /// <summary>Formations raise either the attack or the health, which is half of what a score tells.</summary>
    private static double BonusOf(IEnumerable<Formation>? formations) => 1 + (formations?.Sum(SumOf) ?? 0) / 200.0;

    private static int SumOf(Formation formation) => formation.buffs.Sum(static b => b.value);
}
