namespace Autoplay;

/// <summary>What a sensible player does once a day, beside the lanes. A feature that has something to do each day adds it here.</summary>
public static class DailyRound
{
    /// <summary>Each begins and ends at home.</summary>
    private static readonly Action<Player>[] Rounds =
    [
        static p => p.ReadMail(), static p => p.Shop(), static p => p.VisitFairs(), static p => p.Duel(), static p => p.Explore(),
    ];

    public static void Play(Player player)
    {
        foreach (var round in Rounds) player.Do(() => round(player));
    }
}
