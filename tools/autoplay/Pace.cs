using System.Globalization;

namespace Autoplay;

/// <summary>Writes a row whenever something new has come, with numbers as the player sees them, and how long nothing came.</summary>
public sealed class Pace(TextWriter table)
{
    private readonly HashSet<string> _seen = [];
    private double _newsAt, _quietFrom, _longestQuiet;

    private static IEnumerable<GameSlot> Lanes =>
        SettingHub.I.GameSlot.tours.Select(static d => GameSlotFactory.Instance.Instances[d.Id]).Where(static s => s.IsUnlocked);

    public static int Amount(string currencyId) => CurrencyFactory.Instance.Instances[currencyId].Amount;

    public void WriteHeader() => table.WriteLine(" time     gold  gems  party levels  new places and their levels, lanes, heroes and arms, their grades, limits and skills");

    public void Write()
    {
        var news = FindAll().Where(_seen.Add).ToList();
        if (news.Count == 0) return;
        EndQuiet();
        var levels = Lanes.SelectMany(static s => s.CharacterIds).Where(static id => !string.IsNullOrEmpty(id))
            .Select(static id => CharacterFactory.Instance.Instances[id!].Level + 1).DefaultIfEmpty().ToList();
        string range = $"{levels.Min()} to {levels.Max()}";
        table.WriteLine($"{Format(Clock.Seconds)} {Amount("Gold"),8} {Amount("Gem"),5}  {range,-12}  {string.Join(", ", news)}");
    }

    public void WriteEnd()
    {
        EndQuiet();
        table.WriteLine($"Longest time without anything new: {Format(_longestQuiet)}, from {Format(_quietFrom)} on.");
    }

    private static IEnumerable<string> FindAll()
    {
        if (ProjectManager.I.Guide.Current is { } goal) yield return $"goal {goal.Index + 1} {goal.AssetID}";
        foreach (var definition in SettingHub.I.GameStage.gameStages.OfType<GameStageDefinition>())
            if (GameStageFactory.Instance.Instances[definition.Id] is { IsUnlocked: true } stage) yield return $"{stage.Id} {stage.LevelMax + 1}";
        foreach (var place in GameStageFactory.Instance.Instances.Values)
            if (place is { LevelCleared: >= 0, Definition.mode: Corvane.Halcyte.GameModes.Trial }) yield return $"{place.Id} {place.LevelCleared + 1}";
        foreach (var lane in Lanes) yield return lane.Id;
        foreach (var item in ItemFactory.Instance.Instances.Values)
        {
            yield return item.Id;
            if (item.Grade > 0) yield return $"{item.Id} +{item.Grade}";
            if (item.LimitLevel > 0) yield return $"{item.Id} up to {ItemLevelUpTools.LevelMost(item) + 1}";
        }
        foreach (var hero in CharacterFactory.Instance.Instances.Values)
        {
            yield return hero.Id;
            if (hero.Grade > 0) yield return $"{hero.Id} +{hero.Grade}";
            if (hero.LimitLevel > 0) yield return $"{hero.Id} up to {CharacterLevelUpTools.LevelMost(hero) + 1}";
            if (hero.SkillLevels.Sum() is > 0 and var skills) yield return $"{hero.Id} skills {skills}";
        }
    }

    /// <summary>Minutes go on past the hour.</summary>
    private static string Format(double seconds) => string.Create(CultureInfo.InvariantCulture, $"{(int)seconds / 60:00}:{(int)seconds % 60:00}");

    private void EndQuiet()
    {
        if (Clock.Seconds - _newsAt > _longestQuiet) (_quietFrom, _longestQuiet) = (_newsAt, Clock.Seconds - _newsAt);
        _newsAt = Clock.Seconds;
    }
}
