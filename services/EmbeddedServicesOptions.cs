namespace Services;

public sealed record EmbeddedServicesOptions
{
    /// <summary>Folder with the player's data; created if it is missing.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Folder with the server's authored content, <c>content/server</c>.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>The player's language code.</summary>
    public string Language { get; init; } = "en";

    /// <summary>
    /// Start of the server's clock for runs whose time the caller controls; null for the system's clock. The clock then moves only with
    /// polls, and each poll waits for the work that was requested before it, so that every run is the same.
    /// </summary>
    public DateTimeOffset? SteppedFrom { get; init; }

    /// <summary>Seed that makes draws and matches repeatable; null for random ones.</summary>
    public int? Seed { get; init; }

    /// <summary>Receives warnings and, if the send queue was started with its log, one line for each answer.</summary>
    public Action<string>? Log { get; init; }
}
