namespace Stellan.Beta;

/// <summary>What a step raises.</summary>
public enum RiseKind { Level, Limit, Grade, Skill, ItemLevel, ItemLimit, ItemGrade, ItemOptions, Artifact }

/// <summary>A step that makes a party stronger.</summary>
/// <param name="Kind">What is raised.</param>
/// <param name="Thing">The hero or the item that is raised.</param>
/// <param name="Levels">By how many levels. 0 if it isn't raised by levels.</param>
/// <param name="Gain">How many points the party's score rises where it fights.</param>
/// <param name="Bill">What the step costs.</param>
/// <param name="Takes">The currencies of the cost, except for gold.</param>
/// <param name="Price">
/// The gold in the cost, as a part of what the player has or will soon earn. Books, echoes and ore don't count, because they are there for
/// just such steps.
/// </param>
public sealed record PartyRise(RiseKind Kind, IIdentifiable Thing, int Levels, int Gain, RiseBill Bill, Currency[] Takes, double Price)
{
    /// <summary>
    /// Price of the player's effort. Even a step that costs no gold takes some time and clicks, for which a tiny gain isn't enough.
    /// </summary>
    private const double Trouble = 0.1;

    /// <summary>The smallest gain, in points, that the player notices in a fight.</summary>
    public double Least { get; private init; }

    public bool Helps => Gain >= Least;

    /// <summary>The hero who becomes stronger. Null for a step that helps everybody.</summary>
    public Character? Riser { get; private init; }

    /// <summary>The currency that has to be fetched first, and how much of it. Null for a step that can be paid for.</summary>
    public (Currency Currency, int Amount)? Lack { get; } = Bill.FindLack() is { } currency ? (currency, Bill.CountLack(currency)) : null;

    /// <summary>The place that pays everything that is missing. Null if nothing does, or if it comes from several places.</summary>
    public SupplySource? Source =>
        Lack is var (currency, _) && DailySupply.FindSource(currency) is { } source && Bill.Lacks.All(c => DailySupply.FindSource(c)?.Level.IsSameAs(source.Level) == true) ? source : null;

    /// <summary>Whether everything that is missing can be fetched today.</summary>
    public bool IsForToday => PartToday >= 1;

    /// <summary>Whether what can be fetched today makes the party noticeably better.</summary>
    public bool HelpsToday => PartToday > 0 && Gain * PartToday >= Least;

    /// <summary>Part of the missing amount that today's keys can fetch, from 0 to 1.</summary>
    private double PartToday => Lack is not var (currency, amount) ? 1 : Source == null ? 0 : Math.Min(1, DailySupply.CountLeft(currency) / (double)amount);

    /// <summary>The gold in the cost.</summary>
    public int Gold { get; private init; }

    /// <summary>Whether the gain depends on luck, and is only an estimate.</summary>
    public bool IsLuck => Kind == RiseKind.ItemOptions;

    /// <summary>
    /// What the step makes of the parts, books, sigils or gold that it takes, compared with the step that makes most of them. From 0 to 1.
    /// </summary>
    public double Thrift { get; private init; } = 1;

    /// <summary>Returns the gain for the price. Points beyond what the party lacks count for nothing.</summary>
    /// <param name="missing">How many points the party lacks. 0 if the score is high enough, and the party has lost all the same.</param>
    /// <param name="errands">How many fights have to be won first in order to pay for the step.</param>
    public double YieldFor(int missing, int errands = 0) => GainOf(missing) * Thrift / (Price + Trouble * (1 + errands));

    /// <summary>Returns the same for what can be fetched today.</summary>
    public double YieldToday(int missing) => YieldFor(missing, Lack is var (currency, amount) ? DailySupply.CountKeys(currency, amount) : 0) * PartToday;

    /// <summary>
    /// Returns the steps that can be paid for now, for a party that fights at the level. Noticeable gains come first, sorted by the gain
    /// for the price.
    /// </summary>
    public static List<PartyRise> Find(GameStageLevel? level, Character[] party) => new Search(level, party, false, true).Run();

    /// <summary>Returns all steps, including those that can't be paid for.</summary>
    public static List<PartyRise> FindAll(GameStageLevel? level, Character[] party) => new Search(level, party, true, true).Run();

    /// <summary>Returns all steps, with as many levels for items as tomorrow's keys can pay for.</summary>
    public static List<PartyRise> FindTomorrow(GameStageLevel? level, Character[] party) => new Search(level, party, true, true, DailySupply.CountTomorrow).Run();

    /// <summary>Returns all steps, including those that take what is kept for other lanes.</summary>
    public static List<PartyRise> FindUnshared(GameStageLevel? level, Character[] party) => new Search(level, party, true, false).Run();

    private int GainOf(int missing) => missing > 0 ? Math.Min(Gain, missing) : Gain;

    /// <summary>Examines everything that can be raised for a party.</summary>
    private sealed class Search(GameStageLevel? level, Character[] party, bool isFree, bool leavesOthers, Func<Currency, int>? fetched = null)
    {
        /// <summary>
        /// Divisors for how much of the gold a step may take. Several small steps, each where it is cheapest, bring more than a large one.
        /// If the smaller part brings next to nothing, a step may take the larger one, which still leaves enough to heal by levels during a
        /// fight.
        /// </summary>
        private const int PartAtOnce = 4, MostAtOnce = 2;

        /// <summary>Part of a day. Gold that comes back within this time is spent easily.</summary>
        private const double Soon = 0.1;

        /// <summary>Part of the gold that is too small to be worth going to another hero in order to save it.</summary>
        private const double Change = 0.01;

        /// <summary>Part of a price from which on the player saves for the rest.</summary>
        private const double Near = 0.5;

        /// <summary>
        /// High levels are expensive. If a hero's next level brings less for its gold than this part of what another hero's brings, the
        /// other hero goes first.
        /// </summary>
        private const double Dear = 0.5;

        /// <summary>Returns how much of a currency the player's keys can still fetch.</summary>
        private readonly Func<Currency, int> _fetched = fetched ?? DailySupply.CountLeft;

        private readonly PartyWorth _worth = PartyWorth.At(level);
        private readonly List<PartyRise> _rises = [];

        /// <summary>What each hero's next level brings for its gold. Doesn't contain heroes who have reached their limit.</summary>
        private readonly Dictionary<Character, double> _levelYields = [];

        private readonly Currency? _gold = CharacterLevelUpTools.GetLevelUpCurrency(null, out var gold) ? gold : null;
        private int _now, _missing;
        private double _least;

        private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

        public List<PartyRise> Run()
        {
            _now = _worth.ScoreOf(party);
            int advised = level?.RecommendedBattleScore ?? 0;
            _missing = Math.Max(0, advised - _now);
            _least = advised * PartyWorth.NextToNothing;
            // If little is missing, each hero only has to contribute a part of it.
            if (_missing > 0) _least = Math.Min(_least, (double)_missing / party.Length);
            foreach (var hero in party)
                if (!CharacterLevelUpTools.IsLevelMost(hero)) _levelYields[hero] = GainBy(hero, HeroProspects.GetScoreAfter(hero, 1)) / (double)CharacterLevelUpTools.GetLevelUpCost(hero);
            foreach (var hero in party)
            {
                AddLevels(hero);
                AddGrade(hero);
                AddSkills(hero);
                if (Locks.IsEquipmentUnlocked) AddItems(hero);
            }
            if (Locks.IsArtifactUnlocked) AddArtifacts();
            return [.. _rises.Select(r => r with { Thrift = FindThrift(r) }).OrderByDescending(static r => r.Helps).ThenByDescending(r => r.YieldFor(_missing))];
        }

        /// <summary>
        /// Calculates <see cref="Thrift"/>. Only the scarcest currency of a step counts, because there may be heaps of ore while parts run
        /// out. Levels that cost only gold are compared with each other, so that they are bought where they are cheapest.
        /// </summary>
        private double FindThrift(PartyRise rise)
        {
            if (rise.Takes.MaxBy(c => rise.Bill.CountOf(c) / (c.Amount + _fetched(c) + 1.0)) is { } currency)
                return Compare(r => r.Takes.Contains(currency), r => (double)r.Gain / r.Bill.CountOf(currency));
            return Compare(static r => r.Takes.Length == 0, r => r.GainOf(_missing) / (r.Price + Change));

            double Compare(Func<PartyRise, bool> isLike, Func<PartyRise, double> yieldOf) =>
                Math.Min(1, yieldOf(rise) / _rises.Where(r => r.Helps && isLike(r)).Select(yieldOf).DefaultIfEmpty().Max());
        }

        private void AddLevels(Character hero)
        {
            if (CharacterLevelUpTools.IsLevelMax(hero)) return;
            CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold);
            bool isAtLimit = CharacterLevelUpTools.IsLevelMost(hero);
            var (sum, levels) = SumLevels(hero, isAtLimit, gold!.Amount, PartAtOnce);
            if (GainBy(hero, HeroProspects.GetScoreAfter(hero, levels)) < _least) (sum, levels) = SumLevels(hero, isAtLimit, gold.Amount, MostAtOnce);
            if (levels == 0) return;
            if (!isAtLimit)
            {
                AddHero(RiseKind.Level, hero, h => h.Level += levels, [(gold, sum)], levels);
                return;
            }
            if (!Locks.IsLimitLevelUpUnlocked || CharacterLimitLevelUpTools.IsLimitLevelMost(hero) || !CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils)) return;
            AddHero(RiseKind.Limit, hero, h => h.Level += levels, [(gold, sum), (sigils, CharacterLimitLevelUpTools.GetLimitLevelUpCost(hero))], levels);
        }

        private void AddGrade(Character hero)
        {
            if (!Locks.IsGradeLevelUpUnlocked || CharacterGradeUpTools.IsRaisedByStory(hero) || CharacterGradeUpTools.IsGradeMax(hero)) return;
            AddHero(RiseKind.Grade, hero, static h => h.Grade++, CharacterGradeUpTools.GetSteps(hero).First());
        }

        private void AddSkills(Character hero)
        {
            if (!Locks.IsSkillLevelUpUnlocked || !CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(hero, out var books)) return;
            for (int i = 0; i < hero.SkillLevels.Count; i++)
            {
                int skill = i;
                if (isFree ? CharacterSkillLevelUpTools.IsSkillLevelMost(hero, i) : !CharacterSkillLevelUpTools.CanSkillLevelUpBySkillIndex(hero, i)) continue;
                AddHero(RiseKind.Skill, hero, h => h.SkillLevels[skill]++, [(books, CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillIndex(hero, i))]);
            }
        }

        private void AddItems(Character hero)
        {
            foreach (var item in hero.GetItems(false))
            {
                if (item!.Category == ItemCategory.Artifact) continue;
                AddItemLevels(hero, item);
                if (!isFree && Locks.IsItemOptionChangeUnlocked) AddOptions(hero, item);
                if (!Locks.IsItemGradeLevelUpUnlocked || ItemGradeUpTools.IsGradeMax(item) || AreEchoesSaved(hero, item)) continue;
                AddItem(RiseKind.ItemGrade, item, 0, 1, ItemGradeUpTools.GetSteps(item).First(), hero);
            }
        }

        /// <summary>
        /// Returns whether the echoes should be saved for the hero's own next grade, because that one isn't far and makes more of them.
        /// </summary>
        private bool AreEchoesSaved(Character hero, Item item)
        {
            if (!Locks.IsGradeLevelUpUnlocked || CharacterGradeUpTools.IsRaisedByStory(hero) || CharacterGradeUpTools.IsGradeMax(hero)
                || !CharacterGradeUpTools.GetContextualUpgradeCurrency(hero, out var echoes)) return false;
            int own = CharacterGradeUpTools.GetContextualUpgradeCost(hero), price = ItemGradeUpTools.GetSteps(item).First().Where(p => p.Item1 == echoes).Sum(static p => p.Item2);
            if (price == 0 || echoes.Amount < own * Near) return false;
            var calculator = (FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator;
            return (long)GainBy(hero, HeroProspects.GetScoreAfter(hero, static h => h.Grade++)) * price >= (long)GainBy(hero, calculator.GetBattleScore(hero, item, 0, 1)) * own;
        }

        /// <summary>
        /// Adds a step for an item's next levels together, because a single one brings next to nothing: as many as the player has ore and
        /// parts for, including what today's keys can fetch. For an item at its limit, adds the levels that the next limit opens.
        /// </summary>
        private void AddItemLevels(Character hero, Item item)
        {
            if (ItemLevelUpTools.IsLevelMax(item)) return;
            var risen = new ItemSnapshot();
            risen.Import(item);
            List<(Currency?, int)> prices = [];
            bool isAtLimit = ItemLevelUpTools.IsLevelMost(item);
            if (isAtLimit)
            {
                if (!Locks.IsItemLimitLevelUpUnlocked || ItemLimitLevelUpTools.IsLimitLevelMost(item)) return;
                prices.AddRange(ItemLimitLevelUpTools.GetSteps(item).First());
                risen.LimitLevel++;
            }
            ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var ore);
            ItemLevelUpTools.GetCategoryLevelUpCurrency(item, out var parts);
            int levels = 0;
            for (; levels < StellanManager.AutomationModule.LevelsAtOnce && !ItemLevelUpTools.IsLevelMost(risen); levels++, risen.Level++)
            {
                (Currency?, int)[] level = [(ore, ItemLevelUpTools.GetStaticLevelUpCost(risen)), (parts, ItemLevelUpTools.GetCategoryLevelUpCost(risen))];
                if ((levels > 0 || !isFree) && !CanHave(hero, [.. prices, .. level])) break;
                prices.AddRange(level);
            }
            if (levels > 0) AddItem(isAtLimit ? RiseKind.ItemLimit : RiseKind.ItemLevel, item, levels, 0, [.. prices], hero);
        }

        private void AddOptions(Character hero, Item item)
        {
            if (OptionDraws.FindGain(hero, item) is not { } gain || !ItemOptionChangeTools.GetOptionChangeCurrency(item, out var runes)) return;
            Add(RiseKind.ItemOptions, item, h => h.BattleScore + (h == hero ? gain : 0), [(runes, ItemOptionChangeTools.GetOptionChangeCost(item))], 0, hero);
        }

        private bool CanHave(Character hero, (Currency? Currency, int Cost)[] prices) => prices.GroupBy(static p => p.Currency, static p => p.Cost)
            .All(p => p.Key != null && (isFree || p.Sum() <= p.Key.Amount) && p.Sum() <= p.Key.Amount + _fetched(p.Key) - CountKept(hero, p.Key));

        private int CountKept(Character? hero, Currency currency) => leavesOthers && hero != null ? LaneSupplies.CountKept(hero, currency) : 0;

        /// <summary>Adds steps for artifacts, which have no wearer and help everybody.</summary>
        private void AddArtifacts()
        {
            foreach (var (_, artifact) in ItemFactory.Instance.Instances)
            {
                if (artifact.Category != ItemCategory.Artifact || ArtifactLevelTable.Instance.IsLevelMax(artifact.Level)) continue;
                ArtifactLevelTable.Instance.GetPromotionCurrency(artifact.Definition, out var dust);
                AddItem(RiseKind.Artifact, artifact, 1, 0, [(dust, ArtifactLevelTable.Instance.GetPromotionCost(artifact.Level))]);
            }
        }

        private void AddHero(RiseKind kind, Character hero, Action<CharacterSnapshot> raise, (Currency?, int)[] prices, int levels = 0)
        {
            int score = HeroProspects.GetScoreAfter(hero, raise);
            Add(kind, hero, h => h == hero ? score : h.BattleScore, prices, levels, hero);
        }

        private void AddItem(RiseKind kind, Item item, int levels, int grades, (Currency?, int)[] prices, Character? wearer = null)
        {
            var calculator = (FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator;
            Add(kind, item, h => calculator.GetBattleScore(h, item, levels, grades), prices, levels, wearer);
        }

        private void Add(RiseKind kind, IIdentifiable thing, Func<Character, int> scoreOf, (Currency?, int)[] prices, int levels, Character? riser)
        {
            Currency[] takes = [.. prices.Where(p => p.Item2 > 0 && p.Item1 != _gold).Select(static p => p.Item1).OfType<Currency>().Distinct()];
            if (Array.Exists(takes, c => CountKept(riser, c) is > 0 and var kept && c.Amount + _fetched(c) - kept < prices.Sum(p => p.Item1 == c ? p.Item2 : 0))) return;
            var bill = new RiseBill();
            // The prices are added one after the other, because two of them may take the same currency.
            if (!Array.TrueForAll(prices, p => isFree ? bill.Add(thing, p) : bill.TryAdd(thing, p)) || _worth.ScoreOf(party, scoreOf) - _now is not (> 0 and var gain)) return;
            int gold = _gold == null ? 0 : bill.CountOf(_gold);
            double price = gold == 0 ? 0 : gold / Math.Max(Math.Max(_gold!.Amount, DailySupply.Of(_gold) * Soon), 1);
            _rises.Add(new PartyRise(kind, thing, levels, gain, bill, takes, price) { Least = _least, Gold = gold, Riser = riser });
        }

        private int GainBy(Character hero, int score) => _worth.ScoreOf(party, h => h == hero ? score : h.BattleScore) - _now;

        /// <summary>
        /// Returns how many of the hero's next levels to buy together, up to ten, and what they cost. The player has to be able to pay for
        /// the first one. Further levels are added as long as they take only a part of the gold, the party lacks them, and no other hero's
        /// levels bring much more for the price. For a hero at the limit, counts the levels that the next limit opens.
        /// </summary>
        private (int Sum, int Levels) SumLevels(Character hero, bool isAtLimit, int purse, int part)
        {
            var risen = CharacterSnapshot.Dummy;
            risen.Import(hero);
            if (isAtLimit) risen.LimitLevel++;
            double others = _levelYields.Where(y => y.Key != hero).Select(static y => y.Value).DefaultIfEmpty().Max();
            int sum = 0, gain = 0;
            while (risen.Level - hero.Level < StellanManager.AutomationModule.LevelsAtOnce && !CharacterLevelUpTools.IsLevelMost(risen))
            {
                int cost = CharacterLevelUpTools.GetLevelUpCost(risen);
                if (sum + cost > (sum > 0 ? purse / part : isFree ? int.MaxValue : purse)) break;
                risen.Level++;
                int next = GainBy(hero, CharacterFactory.Instance.playerCharacterSpecCalculator.GetBattleScore(risen));
                if (!isAtLimit && sum > 0 && gain >= _least && next - gain < cost * others * Dear) return (sum, risen.Level - 1 - hero.Level);
                (sum, gain) = (sum + cost, next);
                if (_missing > 0 && gain >= _missing) break;
            }
            return (sum, risen.Level - hero.Level);
        }
    }
}
