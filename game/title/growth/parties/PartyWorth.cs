using Corvane.Halcyte.GameModes;

namespace Wendmoor.Fablewick;

/// <summary>
/// Calculates what heroes are worth at a place. The result depends on their battle scores and jobs, the foes' element, the place's rules
/// and the formations that count there. A party needs both to deal damage and to survive it. If time is short, a party that is too slow is
/// worth less, however much it survives.
/// </summary>
public sealed class PartyWorth(GameMode? mode, Element? foes = null, AbstractDamageModifier?[]? rules = null)
{
    /// <summary>Factor by which a party must be better than the current one to replace heroes.</summary>
    public const double LeastGain = 1.02;

    /// <summary>Factor by which a party must be better before the player is asked, called or told about it.</summary>
    public const double ClearGain = 1.05;

    /// <summary>Smallest difference that players notice, as a part of the recommended score.</summary>
    public const double NextToNothing = 0.004;

    /// <summary>
    /// The same factor as <see cref="LeastGain"/> for places where only damage counts. It is higher, because the comparison ignores what
    /// heroes do for each other.
    /// </summary>
    private const double LeastGainOfBlows = 1.1;

    /// <summary>Number of heroes that are compared. Weaker ones can't make up for the difference with a formation.</summary>
    private const int MostCompared = 12;

    /// <summary>Factor of the time that a battle can take, because some are slower than others.</summary>
    private const double Spare = 1.1;

    /// <summary>Worth of a point of damage per second where nothing else counts. It keeps these scores as high as the usual ones.</summary>
    private const double WorthOfBlow = 2;

    private readonly AbstractDamageModifier?[] _rules = rules ?? [];
    private readonly FormationGroup[] _groups = (mode as MarchingMode)?.formationGroups ?? [];
    private CharacterDefinition[] _roster = [];

    /// <summary>
    /// Worth of a point of damage per second. It gives the recommended score to a party that defeats all foes just in time. 0 if there is
    /// enough time.
    /// </summary>
    private double _haste;

    /// <summary>Whether foes can't be defeated and hardly hit back, so that only damage counts.</summary>
    private bool _isHarvest;

    /// <summary>Score from which a party is strong enough; 0 if a higher one is always better.</summary>
    private int _advised;

    /// <summary>Whether the party has a place at which it fights.</summary>
    public bool IsSomewhere => mode != null;

    /// <summary>
    /// Function that returns the part of a hero's worth that is left after earlier battles (0 to 1); null if all heroes are fresh.
    /// </summary>
    public Func<Character, double>? Condition { private get; init; }

    public static PartyWorth At(GameStageLevel? level) => new(level?.GetStage()?.Definition.mode, level?.Element, level?.Modifiers)
    {
        _haste = FindHaste(level),
        _isHarvest = level?.GetStage() is { Definition.victoryOnTimeOut: true },
        _advised = level?.GetStage() is { Definition.victoryOnTimeOut: false } ? level.RecommendedBattleScore : 0,
    };

    /// <summary>Returns the party's battle score as it counts at a level, for a comparison with the recommended one.</summary>
    public static int ScoreAt(GameStageLevel? level, IEnumerable<Character?> party) => At(level).ScoreOf([.. party.OfType<Character>()]);

    /// <summary>Returns the party's worth as a whole number, as players see it.</summary>
    public int ScoreOf(ReadOnlySpan<Character> party) => (int)Math.Round(Of(party));

    /// <summary>Returns the party's worth with other battle scores.</summary>
    public int ScoreOf(ReadOnlySpan<Character> party, Func<Character, int> battleScoreOf)
    {
        HeroWeight sum = default;
        foreach (var hero in party) sum += Weigh(hero, battleScoreOf(hero));
        return (int)Math.Round(Math.Min(StrengthOf(party, sum), PaceOf(sum)));
    }

    /// <summary>Returns what a hero is worth alone.</summary>
    public double Of(Character hero) => Weigh(hero, hero.BattleScore).Worth;

    /// <summary>Returns what a hero with the given battle score would add to a party.</summary>
    public HeroWeight Weigh(Character hero, int battleScore)
    {
        if (mode == null) return new HeroWeight(battleScore, battleScore) * ConditionOf(hero);
        // The pace isn't needed if there is enough time. This saves work, because the menu's marks weigh all heroes again and again.
        double rule = RuleOf(hero), pace = _haste == 0 && !_isHarvest ? 0 : PartyRoles.BlowOf(hero, foes) * rule * battleScore / Math.Max(hero.BattleScore, 1);
        if (_isHarvest) return new HeroWeight(pace * WorthOfBlow, pace * WorthOfBlow);
        var weight = PartyRoles.Weigh(hero, foes, mode is Tour) * (battleScore * ConditionOf(hero));
        return weight with { Blow = weight.Blow * rule, Pace = pace };
    }

    public double Of(ReadOnlySpan<Character> party) => Of(party, SumUp(party));

    /// <summary>Returns the party's worth from the known sum of its weights.</summary>
    public double Of(ReadOnlySpan<Character> party, HeroWeight sum) => Math.Min(StrengthOf(party, sum), PaceOf(sum));

    /// <summary>
    /// Returns whether another party is so much better that heroes should be replaced. Below the recommended score, each difference that
    /// players notice is enough.
    /// </summary>
    public bool IsWorthChange(ReadOnlySpan<Character> now, ReadOnlySpan<Character> other) => IsWorthChange(Of(now), Of(other));

    /// <summary>Returns the same for the worth of two parties.</summary>
    public bool IsWorthChange(double before, double after) =>
        after > before * (_isHarvest ? LeastGainOfBlows : LeastGain) || ClosesGap(before, after) || (before < _advised && after > before + _advised * NextToNothing);

    /// <summary>Returns whether the party becomes clearly better, or gains just what it lacks of the recommended score.</summary>
    public bool IsClear(double before, double after) => after > before * ClearGain || ClosesGap(before, after);

    /// <summary>Returns whether the party would survive the battle but run out of time.</summary>
    public bool IsTooSlow(ReadOnlySpan<Character> party) => SumUp(party) is var sum && PaceOf(sum) < StrengthOf(party, sum);

    /// <summary>Returns the worth of the best party with the given number of heroes.</summary>
    public int BestOf(IEnumerable<Character> candidates, int count) => ScoreOf([.. Choose(candidates, count, [])]);

    /// <summary>
    /// Returns the heroes that make the best party together with those that stay. Of equal heroes, those with the higher tier are chosen.
    /// </summary>
    public List<Character> Choose(IEnumerable<Character> candidates, int count, IReadOnlyCollection<Character> staying) => Choose(Shortlist(candidates, count), count, staying);

    /// <summary>Returns the heroes to compare for the best party, with their weights.</summary>
    public (Character Hero, HeroWeight Weight)[] Shortlist(IEnumerable<Character> candidates, int count) =>
        [.. candidates.Select(c => (Hero: c, Weight: Weigh(c, c.BattleScore)))
            .OrderByDescending(static c => c.Weight.Worth).ThenByDescending(static c => c.Hero.Tier!.level).Take(Math.Max(MostCompared, count))];

    /// <summary>Returns the best party of the compared heroes. Of equal parties, the first one is chosen.</summary>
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
                // Finding formations is slow, so parties that can't become the best are skipped before that.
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

    /// <summary>Returns the party's worth without regard to time.</summary>
    private double StrengthOf(ReadOnlySpan<Character> party, HeroWeight sum) => sum.Worth * BonusOf(party) / JobOf(party);

    /// <summary>Returns the factor of a lone hero's job. Jobs count only in company, so the caller divides by it.</summary>
    private double JobOf(ReadOnlySpan<Character> party) => mode == null || _isHarvest || party.Length != 1 ? 1 : PartyRoles.Weigh(party[0], null, mode is Tour).Worth;

    private HeroWeight SumUp(ReadOnlySpan<Character> party)
    {
        HeroWeight sum = default;
        foreach (var hero in party) sum += Weigh(hero, hero.BattleScore);
        return sum;
    }

    private double ConditionOf(Character hero) => Condition?.Invoke(hero) ?? 1;

    /// <summary>Returns the factor by which the place's rules change a hero's damage.</summary>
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

    /// <summary>Returns the party's worth by the damage that it can deal in time.</summary>
    private double PaceOf(HeroWeight party) => _haste == 0 ? double.PositiveInfinity : party.Pace * _haste;

    /// <summary>Factor of the best formations that exist.</summary>
    private double MostBonus => field > 0 ? field : field = BonusOf(_groups.Sum(static g => g.formations.Append(g.fallback).Max(SumOf)));

    /// <summary>Returns the factor by which the party's formations raise its score.</summary>
    public double BonusOf(ReadOnlySpan<Character> party)
    {
        if (_roster.Length != party.Length) _roster = new CharacterDefinition[party.Length];
        for (int i = 0; i < party.Length; i++) _roster[i] = party[i].Definition;
        return BonusOf(_roster);
    }

    /// <summary>Returns the same for heroes that the player may not have.</summary>
    public double BonusOf(ReadOnlySpan<CharacterDefinition> party)
    {
        int percent = 0;
        foreach (var group in _groups)
            // The party is given without its vacant places, each of which breaks all formations in a battle.
            if (group.TryFindFormation(party, out var formation) && party.Length >= formation!.rosterCount) percent += SumOf(formation);
        return BonusOf(percent);
    }

    /// <summary>
    /// Returns the factor for a bonus in percent. Formations raise either the attack or the health, which is only half of what a score
    /// expresses.
    /// </summary>
    private static double BonusOf(int percent) => 1 + percent / 200.0;

    private static int SumOf(Formation formation)
    {
        int sum = 0;
        foreach (var buff in formation.buffs) sum += buff.value;
        return sum;
    }
}
