namespace Autoplay;

/// <summary>
/// Activities of a sensible player once a day, apart from the lanes. A feature that offers something every day adds its activity here.
/// </summary>
public static class DailyRound
{
    /// <summary>Activities at the beginning of the day's play. Each begins and ends at home.</summary>
    private static readonly Action<Player>[] First =
    [
        static p => p.Bless(), static p => p.LookAround(), static p => p.Shop(), static p => p.VisitFairs(), static p => p.Duel(), static p => p.Explore(), static p => p.HoldPlaces(),
    ];

    /// <summary>Activities at the end of the day's play.</summary>
    private static readonly Action<Player>[] Last = [static p => p.WatchForQuests()];

    /// <summary>Plays one activity, chosen in turn, for players who stay for hours.</summary>
    public static void PlayNext(Player player, int turn) => Play(player, [First[turn % First.Length]]);

    public static void Begin(Player player) => Play(player, First);

    public static void End(Player player) => Play(player, Last);

    /// <summary>Plays one activity, chosen at random.</summary>
    public static void PlayAny(Player player, Random chance)
    {
        var rounds = First.Concat(Last).ToArray();
        player.Do(() => rounds[chance.Next(rounds.Length)](player));
    }

    private static void Play(Player player, Action<Player>[] rounds)
    {
        foreach (var round in rounds) player.Do(() => round(player));
    }
}
