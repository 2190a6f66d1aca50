namespace Stellan.Beta;

/// <summary>A party before and after it is filled against foes of an element: who comes, and who makes room.</summary>
public sealed class PartyChange(IEnumerable<string?> before, IEnumerable<string?> after, PartyWorth? there = null)
{
    private readonly string[] _before = [.. before.Select(static id => id ?? "")];

    /// <summary>One for each place; empty for nobody.</summary>
    public string[] After { get; } = [.. after.Select(static id => id ?? "")];

    public bool IsNone => _before.AsSpan().SequenceEqual(After);

    public bool HasComers => Find(After, _before).Length > 0;

    public bool HasLeavers => Find(_before, After).Length > 0;

    public int ScoreBefore => ScoreOf(_before);

    public int ScoreAfter => ScoreOf(After);

    /// <summary>Why a party with a lower score comes; empty for all others.</summary>
    public string Excuse => there?.Foes is { } foes && ScoreBefore > ScoreAfter ? Localization.Get("Party.Against", Localization.Get(foes.NameKey), $"{WorthOf(_before):N0}", $"{WorthOf(After):N0}") : "";

    /// <summary>What the player is asked about.</summary>
    public string Describe() => $"{Localization.Get("Party.FillMessage", HeroNames.Join(Find(After, _before)), HeroNames.Join(Find(_before, After)), $"{ScoreBefore:N0}", $"{ScoreAfter:N0}")}\n{Excuse}".TrimEnd();

    private static string[] Find(string[] party, string[] other) => Array.FindAll(party, id => id.Length > 0 && Array.IndexOf(other, id) < 0);

    private static IEnumerable<Character> HeroesOf(string[] party) => party.Select(RosterContainerExtensions.FindCharacter).OfType<Character>();

    private static int ScoreOf(string[] party) => HeroesOf(party).Sum(static c => c.BattleScore);

    private double WorthOf(string[] party) => there!.Of([.. HeroesOf(party)]);
}
