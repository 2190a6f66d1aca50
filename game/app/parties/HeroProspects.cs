namespace Wendmoor.Fablewick;

/// <summary>
/// Heroes who stand aside and would outdo one who fights, if they got the gold and sigils that the player has: the best party
/// of his lane would have them in his place. The rare ones come late and begin at level 1: nobody would think of them beside a party of level 100.
/// </summary>
public static class HeroProspects
{
    /// <summary>Nobody trains more at once: of all who stand aside those count who would be strongest.</summary>
    private const int Most = 12;

    /// <summary>Whoever points at everybody helps to choose nobody.</summary>
    private const int MostNamed = 2;

    private static readonly Recent<Dictionary<string, Character>> Rivals = new(FindRivals);
    private static readonly Dictionary<string, (int Grade, int Level, Character Rival)> Grades = [];

    /// <summary>Who could be in each lane's best party.</summary>
    private static readonly Dictionary<GameSlot, (PartyWorth Worth, (Character Hero, HeroWeight Weight)[] Heroes)> Shortlists = [];

    /// <summary>Who may be outdone: all in lanes that have something to win but those whom the player keeps there, the weakest first.</summary>
    private static Character[] _fighters = [];

    private static Character[]? _best;

    /// <summary>Whom the game calls worth training, the best first: of those who would bring a lane most for the gold.</summary>
    public static Character[] Best => Rivals.Value.Count == 0 ? [] : _best ??= [.. _fighters.Select(static f => f.Slot).OfType<GameSlot>().Distinct().Select(FindBest)
        .OfType<(Character Hero, HeroTraining Plan)>().OrderByDescending(static b => b.Plan.Yield).Select(static b => b.Hero).Distinct().Take(MostNamed)];

    private static IEnumerable<GameSlot> FightingLanes => GameSlotFactory.Instance.Tours.Where(static l => l is { IsUnlocked: true, HasCharacters: true } && LaneProgress.Of(l) is { IsLandDone: false });

    /// <summary>Who would bring that lane most for the gold.</summary>
    public static (Character Hero, HeroTraining Plan)? FindBest(GameSlot lane)
    {
        (Character Hero, HeroTraining Plan)? best = null;
        foreach (string id in Rivals.Value.Keys)
            if (CharacterFactory.Instance.Instances[id] is { IsFree: true } hero && FindTraining(hero, lane) is { } plan && (best == null || plan.Yield > best.Value.Plan.Yield)) best = (hero, plan);
        return best;
    }

    /// <summary>Whom the hero would outdo; null for whoever fights, is stationed or is better left as he is. A rival may have left his lane since it was found out.</summary>
    public static Character? FindRival(Character hero) => Rivals.Value.GetValueOrDefault(hero.Id) is { HasSlot: true } rival ? rival : null;

    /// <summary>What he is worth so many levels higher.</summary>
    public static int GetScoreAfter(Character hero, int levels) => GetScoreAfter(hero, h => h.Level += levels);

    /// <summary>What he would be worth once something of him has risen.</summary>
    public static int GetScoreAfter(Character hero, Action<CharacterSnapshot> raise)
    {
        var trained = CharacterSnapshot.Dummy;
        trained.Import(hero);
        raise(trained);
        return GetScore(trained);
    }

    /// <summary>Up to that level, or as far as his grade allows.</summary>
    public static void RaiseTo(CharacterSnapshot hero, int level)
    {
        while (!CharacterLimitLevelUpTools.IsLimitLevelMost(hero)) hero.LimitLevel++;
        hero.Level = Math.Min(level, CharacterLevelUpTools.LevelMost(hero));
    }

    /// <summary>What he would be worth with all that there is.</summary>
    public static int GetScoreWithin(Character hero, long gold, long sigils)
    {
        var trained = CharacterSnapshot.Dummy;
        trained.Import(hero);
        while (Raise(trained, ref gold, ref sigils)) { }
        return GetScore(trained);
    }

    /// <summary>The least that brings him past somebody who fights in that lane, or in any. It costs nothing once he is.</summary>
    public static HeroTraining? FindTraining(Character hero, GameSlot? lane = null)
    {
        if (FindRival(hero) == null) return null;
        Character[] fighters = Array.FindAll(_fighters, f => f.HasSlot && (lane == null || f.Slot == lane));
        if (!CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold) || !CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils)) return null;
        var trained = CharacterSnapshot.Dummy;
        trained.Import(hero);
        long goldLeft = gold.Amount, sigilsLeft = sigils.Amount;
        List<HeroTraining> steps = [];
        do steps.Add(new HeroTraining(hero, trained.Level, (int)(gold.Amount - goldLeft), sigils, (int)(sigils.Amount - sigilsLeft), GetScore(trained)));
        while (Raise(trained, ref goldLeft, ref sigilsLeft));
        // To compare parties takes long, and who outdoes somebody still does some levels higher.
        HeroTraining? least = null;
        for (int low = 0, high = steps.Count, i = 0; low < high; i = (low + high) / 2)
        {
            if (FindOutdone(hero, steps[i].BattleScore, fighters) is { } rival) (least, high) = (Compare(hero, steps[i], rival), i);
            else low = i + 1;
        }
        return least;
    }

    /// <summary>For somebody who isn't worth training, since he is no stronger than those who fight or their lane gains little: in whose place "Best party" would call him all the same, with as many of their levels as can be paid.</summary>
    public static HeroTraining? FindHelp(Character hero)
    {
        if (!hero.IsFree || FindRival(hero) != null || !CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold) || !CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils)) return null;
        HeroTraining? best = null;
        foreach (var party in _fighters.Where(static f => f.HasSlot).GroupBy(static f => f.Slot!))
        {
            int most = party.Max(static f => f.Level);
            var trained = CharacterSnapshot.Dummy;
            trained.Import(hero);
            long goldLeft = gold.Amount, sigilsLeft = sigils.Amount;
            while (trained.Level < most && Raise(trained, ref goldLeft, ref sigilsLeft)) { }
            var plan = new HeroTraining(hero, trained.Level, (int)(gold.Amount - goldLeft), sigils, (int)(sigils.Amount - sigilsLeft), GetScore(trained));
            foreach (var change in party.Select(rival => Compare(hero, plan, rival)))
                if (change.Gain > (best?.Gain ?? 0) && Know(party.Key).Worth.IsWorthChange(change.LaneScore, change.LaneScoreAfter)) best = change;
        }
        return best;
    }

    /// <summary>He stands aside, and no lane that has something to win would be stronger with him, as he is or trained. Sure only while no lane is unsettled.</summary>
    public static bool IsSpare(Character hero) => hero.IsFree && FindRival(hero) == null && FindHelp(hero) == null && FindGrade(hero) == null
        && FightingLanes.All(lane => !lane.HasEmptySlot && !FindBestParty(lane, hero, hero.BattleScore).Contains(hero));

    /// <summary>A lane for which "Best party" would choose others.</summary>
    public static GameSlot? FindUnsettled() => FightingLanes.FirstOrDefault(IsUnsettled);

    /// <summary>At which grade and level a rare hero who stands aside would outdo whom: his own grade where he only needs more levels than can be paid. Null when these are enough, or no grade is.</summary>
    public static (int Grade, int Level, Character Rival)? FindGrade(Character hero)
    {
        _ = Rivals.Value;
        return Grades.TryGetValue(hero.Id, out var found) && found.Rival.HasSlot ? found : null;
    }

    /// <summary>Levels and limits up to there, each paid as everywhere.</summary>
    public static void Train(Character hero, HeroTraining training)
    {
        bool goesOn = true;
        while (goesOn && hero.Level < training.Level)
        {
            goesOn = CharacterLevelUpTools.IsLevelMost(hero) ? CharacterLimitLevelUpTools.TryLimitLevelUp(hero, out _)
                : CharacterLevelUpTools.TryLevelUpAsMuch(hero, training.Level - hero.Level, out int levels) && levels > 0;
        }
        Rivals.Forget();
    }

    /// <summary>He fights where his rival did.</summary>
    public static void TakePlace(Character hero, Character rival)
    {
        if (rival.Slot is not { } lane) return;
        lane.StopIfPlaying();
        lane.SetCharacter(lane.GetRosterIndexOf(rival), hero);
        lane.PlayIfReady();
        Rivals.Forget();
    }

    /// <summary>"Best party" would send others there: before that nobody can tell who is needed.</summary>
    private static bool IsUnsettled(GameSlot lane) => !lane.HasEmptySlot && LaneProgress.Of(lane) is { Help.Kind: NeedKind.Party };

    /// <summary>0 for whom nothing trains.</summary>
    private static int GetScoreWithin(Character hero) =>
        CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold) && CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils)
            ? GetScoreWithin(hero, gold.Amount, sigils.Amount) : 0;

    private static int GetScore(CharacterSnapshot trained) => CharacterFactory.Instance.playerCharacterSpecCalculator.GetBattleScore(trained);

    /// <summary>One level more, or the limit that holds it. False when neither can be paid.</summary>
    private static bool Raise(CharacterSnapshot trained, ref long gold, ref long sigils)
    {
        if (CharacterLevelUpTools.IsLevelMax(trained)) return false;
        bool isLevel = !CharacterLevelUpTools.IsLevelMost(trained);
        if (!isLevel && CharacterLimitLevelUpTools.IsLimitLevelMost(trained)) return false;
        int cost = isLevel ? CharacterLevelUpTools.GetLevelUpCost(trained) : CharacterLimitLevelUpTools.GetLimitLevelUpCost(trained);
        ref long purse = ref isLevel ? ref gold : ref sigils;
        if (cost > purse) return false;
        purse -= cost;
        if (isLevel) trained.Level++;
        else trained.LimitLevel++;
        return true;
    }

    /// <summary>The first grade at which he outdoes the other with no more levels than that one has; his own where it would do.</summary>
    private static (int Grade, int Level)? FindGrade(Character hero, Character rival)
    {
        var trained = CharacterSnapshot.Dummy;
        trained.Import(hero);
        while (true)
        {
            RaiseTo(trained, rival.Level);
            if (Outdoes(hero, GetScore(trained), rival)) return (trained.Grade, trained.Level);
            if (CharacterGradeUpTools.IsGradeMax(trained)) return null;
            trained.Grade++;
        }
    }

    /// <summary>Whose place he takes with that score: best he does the same in the party.</summary>
    private static Character? FindOutdone(Character hero, int score, Character[] fighters)
    {
        int role = PartyRoles.Of(hero);
        var parties = new Dictionary<GameSlot, List<Character>>();
        foreach (var rival in fighters.Where(f => IsStronger(score, f)).OrderByDescending(f => PartyRoles.Of(f) == role))
        {
            if (!parties.TryGetValue(rival.Slot!, out var party)) parties[rival.Slot!] = party = FindBestParty(rival.Slot!, hero, score);
            if (TakesPlace(party, hero, score, rival)) return rival;
        }
        return null;
    }

    /// <summary>With that score he takes the rival's place in the lane's best party, and that party wouldn't call the rival back.</summary>
    private static bool Outdoes(Character hero, int score, Character rival) => IsStronger(score, rival) && TakesPlace(FindBestParty(rival.Slot!, hero, score), hero, score, rival);

    /// <summary>He belongs to the best party and the rival doesn't; and already the party that fights there is clearly better with him: levels for a day's gold that change nothing there are no good advice.</summary>
    private static bool TakesPlace(List<Character> best, Character hero, int score, Character rival) =>
        best.Contains(hero) && !best.Contains(rival) && ScoreWith(hero, score, rival) > ScoreWith(rival, rival.BattleScore, rival) * PartyWorth.ClearGain;

    /// <summary>The same plan with what the rival's lane gains by the hero in his place.</summary>
    private static HeroTraining Compare(Character hero, HeroTraining plan, Character rival) =>
        plan with { Rival = rival, LaneScore = ScoreWith(rival, rival.BattleScore, rival), LaneScoreAfter = ScoreWith(hero, plan.BattleScore, rival) };

    /// <summary>What the rival's lane is worth with the hero in his place.</summary>
    private static int ScoreWith(Character hero, int score, Character rival) =>
        Know(rival.Slot!).Worth.ScoreOf([.. rival.Slot!.GetParty().Select(c => c == rival ? hero : c)], c => c == hero ? score : c.BattleScore);

    private static bool IsStronger(int score, Character rival) => score > rival.BattleScore * PartyWorth.ClearGain;

    /// <summary>The best party of as many as fight in the lane, if the hero had that score.</summary>
    private static List<Character> FindBestParty(GameSlot lane, Character hero, int score)
    {
        var (worth, heroes) = Know(lane);
        return worth.Choose([(hero, worth.Weigh(hero, score)), .. heroes.Where(c => c.Hero != hero)], CountIn(lane), []);
    }

    private static (PartyWorth Worth, (Character Hero, HeroWeight Weight)[] Heroes) Know(GameSlot lane)
    {
        if (Shortlists.TryGetValue(lane, out var known)) return known;
        var worth = PartyWorth.At(LaneProgress.Of(lane)!.Ahead);
        return Shortlists[lane] = (worth, worth.Shortlist(CharacterFactory.Instance.Instances.Values.Where(c => c.IsFree || c.Slot == lane), CountIn(lane)));
    }

    private static int CountIn(GameSlot lane) => lane.SumUp(static _ => 1);

    private static Dictionary<string, Character> FindRivals()
    {
        Dictionary<string, Character> rivals = [];
        Grades.Clear();
        Shortlists.Clear();
        (_fighters, _best) = ([], null);
        if (!ProjectManager.I.UI.IsGradeLevelUpUnlocked) return rivals;
        var heroes = CharacterFactory.Instance.Instances.Values;
        // A lane that has won its land needs nobody stronger.
        _fighters = [.. heroes.Where(static h => h.Slot is { } lane && LaneProgress.Of(lane) is { IsLandDone: false } && !IsUnsettled(lane) && !KeptPlaces.IsKept(lane, lane.GetRosterIndexOf(h))).OrderBy(static h => h.BattleScore)];
        if (_fighters is not [var weakest, ..]) return rivals;
        // Who is neither rarer nor of a higher grade than anybody never gets far ahead.
        var aside = heroes.Where(static h => h.IsFree && Array.Exists(_fighters, f => h.Tier!.level > f.Tier!.level || h.Grade > f.Grade));
        foreach (var (hero, score) in aside.Select(static h => (h, Score: GetScoreWithin(h))).OrderByDescending(static h => h.Score).Take(Most))
        {
            if (IsStronger(score, weakest) && FindOutdone(hero, score, _fighters) is { } rival) rivals[hero.Id] = rival;
            else if (FindGrade(hero, weakest) is var (grade, level)) Grades[hero.Id] = (grade, level, weakest);
        }
        return rivals;
    }
}

/// <summary>What it takes until a hero outdoes one who fights, and what he is worth then.</summary>
public sealed record HeroTraining(Character Rival, int Level, int Gold, Currency SigilCurrency, int Sigils, int BattleScore)
{
    /// <summary>What the rival's lane is worth there, now and with the hero in his place.</summary>
    public int LaneScore { get; init; }
    public int LaneScoreAfter { get; init; }

    public int Gain => LaneScoreAfter - LaneScore;

    /// <summary>What the lane gains for each piece of gold.</summary>
    public double Yield => Gain / Math.Max(Gold, 1.0);
}
