namespace Wendmoor.Fablewick;

/// <summary>
/// Finds heroes who stand aside, but would replace one who fights if they got the gold and sigils that the player has: the lane's best
/// party would then include them instead. Rare heroes come late and begin at level 1, so that players don't think of them beside a party of
/// level 100.
/// </summary>
public static class HeroProspects
{
    /// <summary>Number of heroes that are examined: those who would be strongest, because no player trains more at once.</summary>
    private const int Most = 12;

    /// <summary>Largest number of heroes that are recommended at once. More of them wouldn't help the player to choose.</summary>
    private const int MostNamed = 2;

    private static readonly Recent<Dictionary<string, Character>> Rivals = new(FindRivals);
    private static readonly Dictionary<string, (int Grade, int Level, Character Rival)> Grades = [];

    /// <summary>For each lane, the heroes who could be in its best party.</summary>
    private static readonly Dictionary<GameSlot, (PartyWorth Worth, (Character Hero, HeroWeight Weight)[] Heroes)> Shortlists = [];

    /// <summary>
    /// The heroes who may be replaced, the weakest first: all in lanes that have something to win, except for those whom the player keeps
    /// there.
    /// </summary>
    private static Character[] _fighters = [];

    private static Character[]? _best;

    /// <summary>The heroes who are recommended for training, the best first: those who would bring a lane most for the gold.</summary>
    public static Character[] Best => Rivals.Value.Count == 0 ? [] :
        _best ??= [.. Lanes.Select(FindBest).OfType<HeroTraining>().OrderByDescending(static p => p.Yield).Select(static p => p.Hero).Distinct().Take(MostNamed)];

    /// <summary>The lanes in which somebody may be replaced.</summary>
    private static IEnumerable<GameSlot> Lanes => Rivals.Value.Count == 0 ? [] : _fighters.Select(static f => f.Slot).OfType<GameSlot>().Distinct();

    /// <summary>Returns the training that would bring the lane most for the gold, whoever gets it. Null if none is worth it.</summary>
    public static HeroTraining? FindBest(GameSlot lane) =>
        Rivals.Value.Keys.Select(id => FindTraining(CharacterFactory.Instance.Instances[id], lane)).MaxBy(static p => p?.Yield);

    /// <summary>
    /// Returns the hero who would be replaced by this one. Null for heroes who fight, are stationed on the map or aren't worth training,
    /// and if the replaced hero has left the lane since.
    /// </summary>
    public static Character? FindRival(Character hero) => hero.IsFree && Rivals.Value.GetValueOrDefault(hero.Id) is { HasSlot: true } rival ? rival : null;

    /// <summary>Returns the hero's battle score with the given number of further levels.</summary>
    public static int GetScoreAfter(Character hero, int levels) => GetScoreAfter(hero, h => h.Level += levels);

    /// <summary>Returns the hero's battle score after a change that is made to a copy of the hero.</summary>
    public static int GetScoreAfter(Character hero, Action<CharacterSnapshot> raise)
    {
        var trained = CharacterSnapshot.Dummy;
        trained.Import(hero);
        raise(trained);
        return GetScore(trained);
    }

    /// <summary>Raises the copy to the level, or as far as its grade allows.</summary>
    public static void RaiseTo(CharacterSnapshot hero, int level)
    {
        while (!CharacterLimitLevelUpTools.IsLimitLevelMost(hero)) hero.LimitLevel++;
        hero.Level = Math.Min(level, CharacterLevelUpTools.LevelMost(hero));
    }

    /// <summary>Returns the hero's battle score after the given gold and sigils have been spent on levels.</summary>
    public static int GetScoreWithin(Character hero, long gold, long sigils)
    {
        var trained = CharacterSnapshot.Dummy;
        trained.Import(hero);
        while (Raise(trained, ref gold, ref sigils)) { }
        return GetScore(trained);
    }

    /// <summary>Returns the training by which the hero would bring a lane most for the gold. Null if none is worth it.</summary>
    public static HeroTraining? FindTraining(Character hero) => Lanes.Select(l => FindTraining(hero, l)).MaxBy(static p => p?.Yield);

    /// <summary>
    /// Returns the smallest training after which the hero replaces one who fights in the lane. It costs nothing if the hero is strong
    /// enough already. Null if levels for those who fight there would bring as much for the same gold.
    /// </summary>
    private static HeroTraining? FindTraining(Character hero, GameSlot lane)
    {
        if (FindRival(hero) == null) return null;
        Character[] fighters = Array.FindAll(_fighters, f => f.Slot == lane);
        if (!CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold) || !CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils)) return null;
        var trained = CharacterSnapshot.Dummy;
        trained.Import(hero);
        long goldLeft = gold.Amount, sigilsLeft = sigils.Amount;
        List<HeroTraining> steps = [];
        do steps.Add(new HeroTraining(hero, trained.Level, (int)(gold.Amount - goldLeft), sigils, (int)(sigils.Amount - sigilsLeft), GetScore(trained)));
        while (Raise(trained, ref goldLeft, ref sigilsLeft));
        // A binary search, because comparing parties takes long, and a hero who replaces another one also does so some levels higher.
        HeroTraining? least = null;
        for (int low = 0, high = steps.Count, i = 0; low < high; i = (low + high) / 2)
        {
            if (FindOutdone(hero, steps[i].BattleScore, fighters) is { } rival) (least, high) = (Compare(steps[i], rival), i);
            else low = i + 1;
        }
        return least != null && BringsMoreThanLevels(least) ? least : null;
    }

    /// <summary>
    /// Returns what a hero whose training isn't worth the gold would bring all the same, because "Best party" would then call the hero in
    /// the place of another one. The hero gets as many of that party's levels as the player can pay for.
    /// </summary>
    public static HeroTraining? FindHelp(Character hero)
    {
        if (!hero.IsFree || !CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold) || !CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils)) return null;
        _ = Rivals.Value;
        HeroTraining? best = null;
        foreach (var party in _fighters.Where(static f => f.HasSlot).GroupBy(static f => f.Slot!))
        {
            int most = party.Max(static f => f.Level);
            var trained = CharacterSnapshot.Dummy;
            trained.Import(hero);
            long goldLeft = gold.Amount, sigilsLeft = sigils.Amount;
            while (trained.Level < most && Raise(trained, ref goldLeft, ref sigilsLeft)) { }
            var plan = new HeroTraining(hero, trained.Level, (int)(gold.Amount - goldLeft), sigils, (int)(sigils.Amount - sigilsLeft), GetScore(trained));
            foreach (var change in party.Select(rival => Compare(plan, rival)))
                if (change.Gain > (best?.Gain ?? 0) && Know(party.Key).Worth.IsWorthChange(change.LaneScore, change.LaneScoreAfter)) best = change;
        }
        return best;
    }

    /// <summary>
    /// Returns whether the hero stands aside, no lane has room or would get the hero by "Best party", and training wouldn't change that. The
    /// answer is only certain while <see cref="FindUnsettled"/> finds no lane.
    /// </summary>
    public static bool IsSpare(Character hero) => hero.IsFree && FindRival(hero) == null && FindHelp(hero) == null && FindGrade(hero) == null
        && GameSlotFactory.Instance.Tours.All(lane => !lane.IsUnlocked || (!lane.HasEmptySlot && !new LaneFill(lane).FindChange().Comers.Contains(hero.Id)));

    /// <summary>Returns a lane for which "Best party" would choose other heroes, or null if there is none.</summary>
    public static GameSlot? FindUnsettled() => GameSlotFactory.Instance.Tours.FirstOrDefault(IsUnsettled);

    /// <summary>
    /// Returns the grade and the level at which a rare hero who stands aside would replace another one, and that one. The grade is the
    /// hero's own if only more levels are missing than the player can pay for. Null if the affordable levels are enough, or if no grade is.
    /// </summary>
    public static (int Grade, int Level, Character Rival)? FindGrade(Character hero)
    {
        _ = Rivals.Value;
        return Grades.TryGetValue(hero.Id, out var found) && found.Rival.HasSlot ? found : null;
    }

    /// <summary>Raises the hero's levels and limits as far as the training says. Each step is paid for as usual.</summary>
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

    /// <summary>Puts the hero in the place of the replaced one.</summary>
    public static void TakePlace(Character hero, Character rival)
    {
        if (rival.Slot is not { } lane) return;
        lane.StopIfPlaying();
        lane.SetCharacter(lane.GetRosterIndexOf(rival), hero);
        lane.PlayIfReady();
        Rivals.Forget();
    }

    /// <summary>
    /// Returns whether "Best party" would send other heroes to the lane. Before that has happened, it isn't clear who is needed there.
    /// </summary>
    private static bool IsUnsettled(GameSlot lane) => !lane.HasEmptySlot && LaneProgress.Of(lane) is { Help.Kind: NeedKind.Party };

    /// <summary>
    /// Returns the hero's battle score after everything that the player has was spent on levels. 0 for heroes who can't be trained.
    /// </summary>
    private static int GetScoreWithin(Character hero) =>
        CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold) && CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils)
            ? GetScoreWithin(hero, gold.Amount, sigils.Amount) : 0;

    private static int GetScore(CharacterSnapshot trained) => CharacterFactory.Instance.playerCharacterSpecCalculator.GetBattleScore(trained);

    /// <summary>
    /// Raises the copy by one level, or by the limit that holds it back. Returns false if the player can't pay for it, or if limits are
    /// still locked.
    /// </summary>
    private static bool Raise(CharacterSnapshot trained, ref long gold, ref long sigils)
    {
        if (CharacterLevelUpTools.IsLevelMax(trained)) return false;
        bool isLevel = !CharacterLevelUpTools.IsLevelMost(trained);
        if (!isLevel && (!ProjectManager.I.UI.IsLimitLevelUpUnlocked || CharacterLimitLevelUpTools.IsLimitLevelMost(trained))) return false;
        int cost = isLevel ? CharacterLevelUpTools.GetLevelUpCost(trained) : CharacterLimitLevelUpTools.GetLimitLevelUpCost(trained);
        ref long purse = ref isLevel ? ref gold : ref sigils;
        if (cost > purse) return false;
        purse -= cost;
        if (isLevel) trained.Level++;
        else trained.LimitLevel++;
        return true;
    }

    /// <summary>
    /// Returns the first grade at which the hero replaces the other one without having more levels than that one. This is the hero's own
    /// grade if it is high enough.
    /// </summary>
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

    /// <summary>
    /// Returns the fighter whom the hero would replace with the given score, preferably one with the same role. Only the party's worth
    /// decides: it may rise by a hero who is weaker alone.
    /// </summary>
    private static Character? FindOutdone(Character hero, int score, Character[] fighters)
    {
        int role = PartyRoles.Of(hero);
        var parties = new Dictionary<GameSlot, List<Character>>();
        foreach (var rival in fighters.OrderByDescending(f => PartyRoles.Of(f) == role))
        {
            if (!parties.TryGetValue(rival.Slot!, out var party)) parties[rival.Slot!] = party = FindBestParty(rival.Slot!, hero, score);
            if (TakesPlace(party, hero, score, rival)) return rival;
        }
        return null;
    }

    /// <summary>
    /// Returns whether the hero with the given score takes the rival's place in the lane's best party, without the rival being called back.
    /// </summary>
    private static bool Outdoes(Character hero, int score, Character rival) => IsStronger(score, rival) && TakesPlace(FindBestParty(rival.Slot!, hero, score), hero, score, rival);

    /// <summary>
    /// Returns whether the best party contains the hero and not the rival, and the current party would be clearly better with the hero,
    /// too. Levels that cost a day's gold and change nothing there are no good advice.
    /// </summary>
    private static bool TakesPlace(List<Character> best, Character hero, int score, Character rival) =>
        best.Contains(hero) && !best.Contains(rival) && ScoreWith(hero, score, rival) > ScoreWith(rival, rival.BattleScore, rival) * PartyWorth.ClearGain;

    /// <summary>
    /// Returns whether the lane gains clearly more by the training than by the cheapest levels of its party for the same gold.
    /// </summary>
    private static bool BringsMoreThanLevels(HeroTraining plan)
    {
        var lane = plan.Rival.Slot!;
        return plan.Gain > (PartyLevels.GetScoreFor(plan.Gold, LaneProgress.Of(lane)!.Ahead, lane.GetParty()) - plan.LaneScore) * PartyWorth.ClearGain;
    }

    /// <summary>Returns the training together with what the rival's lane gains by the hero.</summary>
    private static HeroTraining Compare(HeroTraining plan, Character rival) =>
        plan with { Rival = rival, LaneScore = ScoreWith(rival, rival.BattleScore, rival), LaneScoreAfter = ScoreWith(plan.Hero, plan.BattleScore, rival) };

    /// <summary>Returns what the rival's lane is worth with the hero in the rival's place.</summary>
    private static int ScoreWith(Character hero, int score, Character rival) =>
        Know(rival.Slot!).Worth.ScoreOf([.. rival.Slot!.GetParty().Select(c => c == rival ? hero : c)], c => c == hero ? score : c.BattleScore);

    private static bool IsStronger(int score, Character rival) => score > rival.BattleScore * PartyWorth.ClearGain;

    /// <summary>Returns the lane's best party of its current size if the hero had the given score.</summary>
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
        // A lane that has won its land needs no stronger heroes. Without a land, it isn't clear who would help.
        _fighters = [.. heroes
            .Where(static h => h.Slot is { } lane && LaneProgress.Of(lane) is { Land: not null, IsLandDone: false } && !IsUnsettled(lane) && !KeptPlaces.IsKept(lane, lane.GetRosterIndexOf(h)))
            .OrderBy(static h => h.BattleScore)];
        if (_fighters is not [var weakest, ..]) return rivals;
        // Heroes who are neither rarer nor of a higher grade than one who fights never get far ahead.
        var aside = heroes.Where(static h => h.IsFree && Array.Exists(_fighters, f => h.Tier!.level > f.Tier!.level || h.Grade > f.Grade));
        foreach (var (hero, score) in aside.Select(static h => (h, Score: GetScoreWithin(h))).OrderByDescending(static h => h.Score).Take(Most))
        {
            if (IsStronger(score, weakest) && FindOutdone(hero, score, _fighters) is { } rival) rivals[hero.Id] = rival;
            else if (FindGrade(hero, weakest) is var (grade, level)) Grades[hero.Id] = (grade, level, weakest);
        }
        return rivals;
    }
}

/// <summary>The training after which a hero replaces one who fights, and the battle score that the hero then has.</summary>
public sealed record HeroTraining(Character Hero, int Level, int Gold, Currency SigilCurrency, int Sigils, int BattleScore)
{
    /// <summary>The fighter whom the hero replaces.</summary>
    public Character Rival { get; init; } = Hero;

    /// <summary>What the rival's lane is worth now, and with the hero in the rival's place.</summary>
    public int LaneScore { get; init; }
    public int LaneScoreAfter { get; init; }

    public int Gain => LaneScoreAfter - LaneScore;

    /// <summary>What the lane gains for each piece of gold.</summary>
    public double Yield => Gain / Math.Max(Gold, 1.0);
}
