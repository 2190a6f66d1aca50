using System.Globalization;

namespace Autoplay;

/// <summary>
/// Writes a row whenever something is new, with the numbers that the player sees, and at the end the longest time without anything new.
/// </summary>
public sealed class Pace(TextWriter table)
{
    private readonly HashSet<string> _seen = [];
    private double _newsAt, _quietFrom, _longestQuiet;

    public static int Amount(string currencyId) => CurrencyFactory.Instance.Instances[currencyId].Amount;

    public void WriteHeader() => table.WriteLine(" time     gold  gems  party levels  what is new: goals, places and their levels, lanes, heroes and arms, tales, the codex, steps of passes");

    public void Write()
    {
        var news = News.FindAll().Where(_seen.Add).ToList();
        if (news.Count == 0) return;
        EndQuiet();
        var levels = News.Lanes.SelectMany(static s => s.CharacterIds).Where(static id => !string.IsNullOrEmpty(id))
            .Select(static id => CharacterFactory.Instance.Instances[id!].Level + 1).DefaultIfEmpty().ToList();
        string range = $"{levels.Min()} to {levels.Max()}";
        table.WriteLine($"{Format(Clock.Seconds)} {Amount("Gold"),8} {Amount("Gem"),5}  {range,-12}  {string.Join(", ", news)}");
    }

    public void WriteEnd()
    {
        EndQuiet();
        table.WriteLine($"Longest time without anything new: {Format(_longestQuiet)}, from {Format(_quietFrom)} on.");
    }

    /// <summary>Formats a time as minutes and seconds. The minutes continue after the first hour.</summary>
    private static string Format(double seconds) => string.Create(CultureInfo.InvariantCulture, $"{(int)seconds / 60:00}:{(int)seconds % 60:00}");

    private void EndQuiet()
    {
        if (Clock.Seconds - _newsAt > _longestQuiet) (_quietFrom, _longestQuiet) = (_newsAt, Clock.Seconds - _newsAt);
        _newsAt = Clock.Seconds;
    }
}
