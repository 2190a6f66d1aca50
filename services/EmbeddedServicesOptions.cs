namespace Services;

public sealed record EmbeddedServicesOptions
{
    /// <summary>Where the player's data is kept. Made when it is missing.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The server's authored content, <c>content/server</c>.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>The player's language code.</summary>
    public string Language { get; init; } = "en";

    /// <summary>
    /// For runs whose time is moved by hand: the server's clock starts here and moves only by polls, and each poll waits
    /// for the work asked for before it, so that every run is alike. Otherwise the clock is the system's.
    /// </summary>
    public DateTimeOffset? SteppedFrom { get; init; }

    /// <summary>Makes draws and matches repeat.</summary>
    public int? Seed { get; init; }

    /// <summary>Gets warnings, and a line for each answer when the send queue is started so.</summary>
    public Action<string>? Log { get; init; }
}
