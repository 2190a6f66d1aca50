namespace Services;

/// <summary>Copies of the player's data, for the day when it can't be read.</summary>
public interface IBackendCopies
{
    /// <summary>What happened to the data since the program started; null when it was whole.</summary>
    DataLoss? Loss { get; }

    /// <summary>Puts a copy aside. Call it when the game runs with the data: then it is good. Damaged data is refused, and the last good copy stays.</summary>
    BackendCall Keep();

    /// <summary>Goes back to the newest copy that holds all these rows of the caller; "404" when none does.</summary>
    BackendCall Restore(string table, IReadOnlyList<string> ids);
}

/// <param name="Since">The moment to which the game went back; null when it had to begin anew.</param>
/// <param name="DamagedFile">Where the damaged data is kept.</param>
public sealed record DataLoss(DateTimeOffset? Since, string DamagedFile);
