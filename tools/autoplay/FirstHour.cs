namespace Autoplay;

/// <summary>A new player's first hour, with a row whenever something new came.</summary>
public sealed class FirstHour(HeadlessHost host, TextWriter table)
{
    /// <summary>Also for whoever has signed out.</summary>
    public const string SignIn = """
        until LoginPopup 10
        tap Guest
        until ConfirmPopup 5
        tap Confirm
        until Touch 20

        """;

    /// <summary>From the first picture to the home screen.</summary>
    public const string ToHome = $"""
        until AgreementPopup 10
        tap All
        {SignIn}
        tap Touch
        until Intro 5
        wait 1
        tap Skip
        until ToursWindow 10
        """;

    public void Play(double minutes)
    {
        var player = new Player(host);
        var pace = new Pace(table);
        player.Enter();
        pace.WriteHeader();
        player.Play(minutes - Clock.Seconds / 60, pace.Write);
        pace.WriteEnd();
        host.Close();
    }
}
