using Corvane.Halcyte.GameModes;

namespace Wendmoor.Fablewick;

/// <summary>
/// What heroes are worth at a place: their battle scores, and what their jobs, the foes' element, the place's rules and the formations that count there make of them.
/// A party wins by what it deals and by what it bears, so both have to be there. Where time is short, one that is too slow is worth less, however much it bears.
/// </summary>
public sealed class PartyWorth(GameMode? mode, Element? foes = null, AbstractDamageModifier?[]? rules = null)
{
    /// <summary>Nobody has to make room for less.</summary>
    public const double LeastGain = 1.02;

    /// <summary>So many times as strong is clearly better: for less no player is asked, called or told anything.</summary>
    public const double ClearGain = 1.05;

    /// <summary>Part of the advised score: nobody notices less.</summary>
    public const double NextToNothing = 0.004;

    /// <summary>The same where only blows count: what heroes do for each other isn't among them.</summary>
    private const double LeastGainOfBlows = 1.1;

    /// <summary>Nobody behind these makes up for it by a formation.</summary>
    private const int MostCompared = 12;

    /// <summary>Some fights are slower than others.</summary>
    private const double Spare = 1.1;

    /// <summary>What a point of health that is taken in a second is worth where nothing else counts: it keeps such scores as high as usual ones.</summary>
    private const double WorthOfBlow = 2;

    private readonly AbstractDamageModifier?[] _rules = rules ?? [];
    private readonly FormationGroup[] _groups = (mode as MarchingMode)?.formationGroups ?? [];
    private CharacterDefinition[] _roster = [];

    /// <summary>What a point of health that is taken in a second is worth: the advised score, when all of the foes' falls in time. 0 where there is time enough.</summary>
    private double _haste;

    /// <summary>Nobody has to be beaten, and nobody hits back worth mentioning: only blows count.</summary>
    private bool _isHarvest;

    /// <summary>The score from which on a party is strong enough; 0 where more is always better.</summary>
    private int _advised;

    /// <summary>The party has a place to fight at.</summary>
    public bool IsSomewhere => mode != null;

    /// <summary>What is left of a hero's worth after earlier fights, from 0 to 1. All are fresh when left out.</summary>
    public Func<Character, double>? Condition { private get; init; }

    public static PartyWorth At(GameStageLevel? level) => new(level?.GetStage()?.Definition.mode, level?.Element, level?.Modifiers)
    {
        _haste = FindHaste(level),
        _isHarvest = level?.GetStage() is { Definition.victoryOnTimeOut: true },
        _advised = level?.GetStage() is { Definition.victoryOnTimeOut: false } ? level.RecommendedBattleScore : 0,
    };

    /// <summary>The party's battle score as it counts at the level, to be compared with the one that is advised there.</summary>
    public static int ScoreAt(GameStageLevel? level, IEnumerable<Character?> party) => At(level).ScoreOf([.. party.OfType<Character>()]);

    /// <summary>What the party is worth as players read it.</summary>
    public int ScoreOf(ReadOnlySpan<Character> party) => (int)Math.Round(Of(party));

    /// <summary>The same with other battle scores.</summary>
    public int ScoreOf(ReadOnlySpan<Character> party, Func<Character, int> battleScoreOf)
    {
        HeroWeight sum = default;
        foreach (var hero in party) sum += Weigh(hero, battleScoreOf(hero));
        return (int)Math.Round(Math.Min(StrengthOf(party, sum), PaceOf(sum)));
    }

    /// <summary>What he is worth alone.</summary>
    public double Of(Character hero) => Weigh(hero, hero.BattleScore).Worth;

    /// <summary>What the hero would add to a party with another battle score.</summary>
    public HeroWeight Weigh(Character hero, int battleScore)
    {
        if (mode == null) return new HeroWeight(battleScore, battleScore) * ConditionOf(hero);
        // Whoever has time enough needs no pace: the menu's marks weigh all heroes again and again.
        double rule = RuleOf(hero), pace = _haste == 0 && !_isHarvest ? 0 : PartyRoles.BlowOf(hero, foes) * rule * battleScore / Math.Max(hero.BattleScore, 1);
        if (_isHarvest) return new HeroWeight(pace * WorthOfBlow, pace * WorthOfBlow);
        var weight = PartyRoles.Weigh(hero, foes, mode is Tour) * (battleScore * ConditionOf(hero));
        return weight with { Blow = weight.Blow * rule, Pace = pace };
    }

    public double Of(ReadOnlySpan<Character> party) => Of(party, SumUp(party));

    /// <summary>The same for those whose weights are known.</summary>
    public double Of(ReadOnlySpan<Character> party, HeroWeight sum) => Math.Min(StrengthOf(party, sum), PaceOf(sum));

    /// <summary>The other party is so much better that heroes make room for it. As long as the advised score isn't reached, that is whatever anybody would notice.</summary>
    public bool IsWorthChange(ReadOnlySpan<Character> now, ReadOnlySpan<Character> other) => IsWorthChange(Of(now), Of(other));

    /// <summary>The same for what the two are worth.</summary>
    public bool IsWorthChange(double before, double after) =>
        after > before * (_isHarvest ? LeastGainOfBlows : LeastGain) || ClosesGap(before, after) || (before < _advised && after > before + _advised * NextToNothing);

    /// <summary>The party becomes clearly better, or gains just what was missing to the advised score.</summary>
    public bool IsClear(double before, double after) => after > before * ClearGain || ClosesGap(before, after);

    /// <summary>The party would bear the fight, and time runs out.</summary>
    public bool IsTooSlow(ReadOnlySpan<Character> party) => SumUp(party) is var sum && PaceOf(sum) < StrengthOf(party, sum);

    /// <summary>What the best party of so many is worth.</summary>
    public int BestOf(IEnumerable<Character> candidates, int count) => ScoreOf([.. Choose(candidates, count, [])]);

    /// <summary>Those who make the best party, together with whoever stays; the rarer one of equals.</summary>
    public List<Character> Choose(IEnumerable<Character> candidates, int count, IReadOnlyCollection<Character> staying) => Choose(Shortlist(candidates, count), count, staying);

    /// <summary>Whom to compare for the best party of so many, with what they are worth there.</summary>
    public (Character Hero, HeroWeight Weight)[] Shortlist(IEnumerable<Character> candidates, int count) =>
        [.. candidates.Select(c => (Hero: c, Weight: Weigh(c, c.BattleScore)))
            .OrderByDescending(static c => c.Weight.Worth).ThenByDescending(static c => c.Hero.Tier!.level).Take(Math.Max(MostCompared, count))];

    /// <summary>The best party of those on the list; whoever comes first of equals.</summary>
    public List<Character> Choose((Character Hero, HeroWeight Weight)[] compared, int count, IReadOnlyCollection<Character> staying)
    {
        count = Math.Min(count, compared.Length);
        double most = -1;
        Character[] party = [.. staying, .. compared.Take(count).Select(static c => c.Hero)];
        List<Character> best = [];
        Fill(staying.Count, 0, SumUp([.. staying]));
        return best;

        void Fill(int place, int from, HeroWeight sum)
        {
            if (place == party.Length)
            {
                // Formations take long to find.
                if (sum.Worth / JobOf(party) * MostBonus <= most || Math.Min(StrengthOf(party, sum), PaceOf(sum)) is var whole && whole <= most) return;
                (most, best) = (whole, [.. party.AsSpan(staying.Count)]);
                return;
            }
            for (int i = from; i <= compared.Length - (party.Length - place); i++)
            {
                party[place] = compared[i].Hero;
                Fill(place + 1, i + 1, sum + compared[i].Weight);
            }
        }
    }

    private bool ClosesGap(double before, double after) => before < _advised && after >= _advised;

    /// <summary>What the party is worth while time doesn't matter.</summary>
    private double StrengthOf(ReadOnlySpan<Character> party, HeroWeight sum) => sum.Worth * BonusOf(party) / JobOf(party);

    /// <summary>What the job makes of whoever fights alone: jobs count in company, so it is taken out again.</summary>
    private double JobOf(ReadOnlySpan<Character> party) => mode == null || _isHarvest || party.Length != 1 ? 1 : PartyRoles.Weigh(party[0], null, mode is Tour).Worth;

    private HeroWeight SumUp(ReadOnlySpan<Character> party)
    {
        HeroWeight sum = default;
        foreach (var hero in party) sum += Weigh(hero, hero.BattleScore);
        return sum;
    }

    private double ConditionOf(Character hero) => Condition?.Invoke(hero) ?? 1;

    /// <summary>What the place's rules make of his blows.</summary>
    private double RuleOf(Character hero)
    {
        double factor = 1;
        if (mode != null)
            foreach (var rule in _rules)
                if (rule?.Validate(mode, hero) == true) factor += rule.DamageFactor;
        return factor;
    }

    private static double FindHaste(GameStageLevel? level)
    {
        if (level is not { TimeLimit: > 0 } || level.GetStage() is { Definition.victoryOnTimeOut: true }) return 0;
        string id = CharacterFactory.Instance.specBase.GetHealth().Id;
        double health = 0;
        foreach (var wave in level.Waves)
            foreach (var foe in wave)
                foreach (var property in foe?.properties ?? [])
                    if (property.propertyId == id) health += property.value;
        return health > 0 ? level.RecommendedBattleScore * level.TimeLimit / (health * Spare) : 0;
    }

    /// <summary>What the party is worth by what it takes from the foes in time.</summary>
    private double PaceOf(HeroWeight party) => _haste == 0 ? double.PositiveInfinity : party.Pace * _haste;

    /// <summary>Of the best formations that there are.</summary>
    private double MostBonus => field > 0 ? field : field = BonusOf(_groups.Sum(static g => g.formations.Append(g.fallback).Max(SumOf)));

    /// <summary>What its formations make of the party's score.</summary>
    public double BonusOf(ReadOnlySpan<Character> party)
    {
        if (_roster.Length != party.Length) _roster = new CharacterDefinition[party.Length];
        for (int i = 0; i < party.Length; i++) _roster[i] = party[i].Definition;
        int percent = 0;
        foreach (var group in _groups)
            if (group.TryFindFormation(_roster.AsSpan(), out var formation)) percent += SumOf(formation!);
        return BonusOf(percent);
    }

    /// <summary>Formations raise either the attack or the health, which is half of what a score tells.</summary>
    private static double BonusOf(int percent) => 1 + percent / 200.0;

    private static int SumOf(Formation formation)
    {
        int sum = 0;
        foreach (var buff in formation.buffs) sum += buff.value;
        return sum;
    }
}
