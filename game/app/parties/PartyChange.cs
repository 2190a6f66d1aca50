namespace Stellan.Beta;

/// <summary>
/// Compares a party before and after it is filled: who comes, who leaves, and what that is worth where the party fights. Without a place,
/// only battle scores count.
/// </summary>
/// <param name="before">The heroes' ids before the change, one for each place.</param>
/// <param name="after">The heroes' ids after the change, one for each place.</param>
/// <param name="there">Calculates what heroes are worth where the party fights.</param>
/// <param name="land">The land to which the party will go, if it isn't there yet.</param>
public sealed class PartyChange(IEnumerable<string?> before, IEnumerable<string?> after, PartyWorth? there = null, GameStage? land = null)
{
    private readonly string[] _before = NameAll(before);

    /// <summary>Whether the player wants the highest battle scores, whatever the heroes are worth where the party fights.</summary>
    public bool CountsScores { private get; init; }

    /// <summary>
    /// The heroes' ids after the change, one for each place, or an empty text for a free one. If the heroes are the same as before, they
    /// keep their places, which the player may have chosen.
    /// </summary>
    public string[] After { get; } = Settle(NameAll(before), NameAll(after));

    public bool IsNone => _before.AsSpan().SequenceEqual(After);

    public string[] Comers => Find(After, _before);

    public string[] Leavers => Find(_before, After);

    public bool HasComers => Comers.Length > 0;

    public bool HasLeavers => Leavers.Length > 0;

    /// <summary>Describes the score before and after the change, with the name and the numbers that the party's page shows.</summary>
    public string DescribeScore()
    {
        var (before, after) = (HeroesOf(_before), HeroesOf(After));
        string name = land != null ? Localization.Get("Score.In", Localization.Get(land.Definition.GetLevel(0).NameKey))
            : Localization.Get(there is { IsSomewhere: true } ? "Score.Here" : "Heroes.BattleScore");
        return Localization.Get("Party.Score", name, $"{ScoreOf(before):N0}", $"{ScoreOf(after):N0}");
    }

    /// <summary>
    /// Says why the new party is better though its heroes look weaker: names the formations that only the new party has. Empty if there are
    /// none. If only battle scores count, describes them instead.
    /// </summary>
    public string DescribeReason()
    {
        if (CountsScores) return Localization.Get("Party.Score", Localization.Get("Heroes.BattleScore"), $"{SumUp(HeroesOf(_before)):N0}", $"{SumUp(HeroesOf(After)):N0}");
        string names = string.Join(", ", Enum.GetValues<FormationCategory>().Select(c => (Now: FindFormation(After, c), Before: FindFormation(_before, c)))
            .Where(static f => f.Now is { buffs.Length: > 0 } && f.Now != f.Before).Select(static f => Localization.Get(f.Now!.NameKey)));
        return names == "" ? "" : Localization.Get("Party.NewFormations", names);
    }

    private static Formation? FindFormation(string[] party, FormationCategory category) => SettingHub.I.GameSlot.TryFindFormation(category, party, out var formation) ? formation : null;

    private static string[] NameAll(IEnumerable<string?> party) => [.. party.Select(static id => id ?? "")];

    private static string[] Settle(string[] before, string[] after) => Find(before, after).Length + Find(after, before).Length == 0 ? before : after;

    private static string[] Find(string[] party, string[] other) => Array.FindAll(party, id => id.Length > 0 && Array.IndexOf(other, id) < 0);

    private static Character[] HeroesOf(string[] party) => [.. party.FindCharacters()];

    private static int SumUp(Character[] party) => party.Sum(static c => c.BattleScore);

    private int ScoreOf(Character[] party) => there == null ? SumUp(party) : there.ScoreOf(party);
}
