using System.Globalization;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Stellan.Beta;

namespace Autoplay;

/// <summary>Writes a row whenever the player has come further, and how long nothing but hero levels came.</summary>
public sealed class Pace(TextWriter table)
{
    private readonly Dictionary<string, int> _heroes = [], _rest = [];
    private double _newsAt, _quietFrom, _longestQuiet;
    private bool _hasHeader;

    public static int Amount(string currencyId) => CurrencyFactory.Instance.Instances[currencyId].Amount;

    private static IEnumerable<GameSlot> Lanes => SettingHub.I.GameSlot.tours.Select(static d => GameSlotFactory.Instance.Instances[d.Id]);

    public void Write()
    {
        if (!_hasHeader) table.WriteLine(" time     gold  gems  lanes  new, and hero levels");
        _hasHeader = true;
        var news = Compare(_rest, ReadRest());
        var levels = Compare(_heroes, CharacterFactory.Instance.Instances.Values.ToDictionary(static h => h.Id, static h => h.Level));
        if (news.Count > 0) EndQuiet();
        if (news.Count + levels.Count == 0) return;
        string lanes = string.Join("", Lanes.Where(static s => s.HasStage).Select(static s => $"{s.StageId}:{s.StageLevelIndex} "));
        table.WriteLine($"{Format(Clock.Seconds)} {Amount("Gold"),8} {Amount("Gem"),5}  {lanes} {string.Join(", ", news)} | {string.Join(", ", levels)}");
    }

    public void WriteEnd()
    {
        EndQuiet();
        table.WriteLine($"Longest without anything but hero levels: {Format(_longestQuiet)}, from {Format(_quietFrom)} on.");
    }

    private static Dictionary<string, int> ReadRest()
    {
        var values = new Dictionary<string, int>();
        foreach (var stage in SettingHub.I.GameStage.gameStages.OfType<GameStageDefinition>().Select(static d => GameStageFactory.Instance.Instances[d.Id]))
            if (stage.IsUnlocked) values[stage.Id] = stage.LevelMax;
        foreach (var lane in Lanes)
            if (lane.IsUnlocked) values[lane.Id] = lane.CharacterIds.Count(static id => !string.IsNullOrEmpty(id));
        foreach (var hero in CharacterFactory.Instance.Instances.Values)
        {
            values[$"{hero.Id}'s grade"] = hero.Grade;
            values[$"{hero.Id}'s limit"] = hero.LimitLevel;
        }
        return values;
    }

    private static List<string> Compare(Dictionary<string, int> former, Dictionary<string, int> now)
    {
        var changes = new List<string>();
        foreach (var (name, value) in now)
        {
            if (former.TryGetValue(name, out int old) ? old == value : value == 0 && name.Contains('\'', StringComparison.Ordinal)) continue;
            changes.Add($"{name} {value}");
        }
        foreach (var (name, value) in now) former[name] = value;
        return changes;
    }

    private static string Format(double seconds) => TimeSpan.FromSeconds(seconds).ToString(@"mm\:ss", CultureInfo.InvariantCulture);

    private void EndQuiet()
    {
        if (Clock.Seconds - _newsAt > _longestQuiet) (_quietFrom, _longestQuiet) = (_newsAt, Clock.Seconds - _newsAt);
        _newsAt = Clock.Seconds;
    }
}
