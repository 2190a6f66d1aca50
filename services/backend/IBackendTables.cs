namespace Services;

/// <summary>The player's own rows. Other players' rows can't be written, whatever the filter contains.</summary>
public interface IBackendTables
{
    /// <summary>Returns the caller's rows, oldest first, in pages of at most 100.</summary>
    BackendCall Query(string table, int limit = 100, string continuationKey = "");

    /// <summary>Adds a row. <see cref="BackendReturnObject.InDate"/> of the reply identifies it.</summary>
    BackendCall Insert(string table, BackendParam row);

    /// <summary>Replaces the given columns and keeps the others. Replies with "404" if no row matches.</summary>
    BackendCall Update(string table, RowFilter filter, BackendParam row);

    /// <summary>Deletes the matching rows. Succeeds even if there are none.</summary>
    BackendCall Delete(string table, RowFilter filter);

    /// <summary>Carries out up to ten writes in order. Either all of them are stored or none, even if the process dies meanwhile.</summary>
    BackendCall WriteTransaction(IReadOnlyList<RowWrite> writes);

    /// <summary>
    /// Returns the newest row of each owner in the rivals' table: "Responses" is an array of the rows that exist, with "owner_inDate".
    /// </summary>
    BackendCall ReadLatest(string table, IReadOnlyList<string> ownerInDates);

    /// <summary>Returns the last text stored under the collection's name as "text"; "404" if there is none.</summary>
    BackendCall DownloadCloudSave(string collection);

    BackendCall UploadCloudSave(string collection, string text);
}
