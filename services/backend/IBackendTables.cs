namespace Services;

/// <summary>The player's own rows. Nobody else's can be written, whatever the filter names.</summary>
public interface IBackendTables
{
    /// <summary>The caller's rows, oldest first, at most 100 a page.</summary>
    BackendCall Query(string table, int limit = 100, string continuationKey = "");

    /// <summary>The reply's <see cref="BackendReturnObject.InDate"/> names the new row.</summary>
    BackendCall Insert(string table, BackendParam row);

    /// <summary>Replaces the given columns and keeps the others. "404" when no row matches.</summary>
    BackendCall Update(string table, RowFilter filter, BackendParam row);

    /// <summary>Succeeds also when no row matches.</summary>
    BackendCall Delete(string table, RowFilter filter);

    /// <summary>Up to ten writes in order, of which all happen or none, also when the process dies meanwhile.</summary>
    BackendCall WriteTransaction(IReadOnlyList<RowWrite> writes);

    /// <summary>Each owner's newest row in the rivals' table: "Responses" is an array of those that exist, with "owner_inDate".</summary>
    BackendCall ReadLatest(string table, IReadOnlyList<string> ownerInDates);

    /// <summary>The text stored last under a collection's name, as "text"; "404" when there is none.</summary>
    BackendCall DownloadCloudSave(string collection);

    BackendCall UploadCloudSave(string collection, string text);
}
