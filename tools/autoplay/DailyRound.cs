namespace Autoplay;

/// <summary>What a sensible player does once a day, beside the lanes. A feature that has something to do each day adds it here.</summary>
public static class DailyRound
{
    /// <summary>Each begins and ends at home.</summary>
    private static readonly Action<Player>[] First =
    [
        static p => p.Bless(), static p => p.LookAround(), static p => p.Shop(), static p => p.VisitFairs(), static p => p.Duel(), static p => p.Explore(), static p => p.HoldPlaces(),
    ];

    /// <summary>When the day's play is over.</summary>
    private static readonly Action<Player>[] Last = [static p => p.WatchForQuests()];

    /// <summary>One after the other, for somebody who stays for hours.</summary>
    public static void PlayNext(Player player, int turn) => Play(player, [First[turn % First.Length]]);

    public static void Begin(Player player) => Play(player, First);

    public static void End(Player player) => Play(player, Last);

    /// <summary>One of them.</summary>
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
