namespace Autoplay;

/// <summary>Plays a new player's first hour. Writes a row whenever something is new, and the progress at certain minutes.</summary>
public sealed class FirstHour(HeadlessHost host, TextWriter table, GameWatch? watch = null)
{
    private const double SecondsBetweenLooks = 5;

    /// <summary>
    /// Duration of the first part, in which only lanes and lessons are played; afterwards, the lanes leave time for everything else.
    /// </summary>
    private const double LessonMinutes = 60, MinutesBetweenOutings = 10;

    private static readonly int[] Minutes = [5, 10, 20, 30, 45, 60];

    public void Play(double minutes)
    {
        var player = new Player(host);
        var pace = new Pace(table);
        player.Enter();
        pace.WriteHeader();
        var standings = new List<string[]>();
        double nextLook = 0;
        host.AfterStep += Look;
        player.Play(Math.Min(LessonMinutes, minutes) - Clock.Seconds / 60);
        for (int turn = 0; Clock.Seconds / 60 < minutes; turn++)
        {
            DailyRound.PlayNext(player, turn);
            player.Play(Math.Min(MinutesBetweenOutings, minutes - Clock.Seconds / 60));
        }
        Note();
        pace.WriteEnd();
        table.WriteLine(Standing.Join(["minute", .. Standing.Columns]));
        foreach (string[] row in standings) table.WriteLine(Standing.Join(row));
        watch?.Fights.Write(table);
        host.Close();

        void Look()
        {
            if (Clock.Seconds < nextLook) return;
            nextLook = Clock.Seconds + SecondsBetweenLooks;
            pace.Write();
            Note();
        }

        void Note()
        {
            if (standings.Count < Minutes.Length && Clock.Seconds + SecondsBetweenLooks >= Minutes[standings.Count] * 60)
                standings.Add(Standing.Describe(Minutes[standings.Count], watch?.GemsEarned ?? 0));
        }
    }
}
