namespace Services;

/// <summary>Backup copies of the player's data.</summary>
public interface IBackendCopies
{
    /// <summary>Damage to the data that has been found since the program started; null if there was none.</summary>
    DataLoss? Loss { get; }

    /// <summary>
    /// Makes a backup copy. Call it while the game is running with the data, which shows that the data is good. Damaged data is refused, so
    /// that the last good copy stays.
    /// </summary>
    BackendCall Keep();

    /// <summary>Restores the newest copy that contains all the given rows of the caller. Replies with "404" if there is none.</summary>
    BackendCall Restore(string table, IReadOnlyList<string> ids);
}

/// <param name="Since">Time of the restored copy; null if there was none and the game had to start without data.</param>
/// <param name="DamagedFile">File to which the damaged data has been moved.</param>
public sealed record DataLoss(DateTimeOffset? Since, string DamagedFile);
