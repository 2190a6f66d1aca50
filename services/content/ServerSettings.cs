namespace Services;

/// <summary>Settings of the server, from <c>server.xml</c>.</summary>
internal sealed class ServerSettings
{
    /// <summary>0 for online, 1 for offline, 2 for maintenance.</summary>
    public int Status { get; private init; }

    /// <summary>Text key of the temporary notice; null if there is none.</summary>
    public string? Notice { get; private init; }

    /// <summary>Latest client version for each store.</summary>
    public Dictionary<BackendStoreKind, string> Versions { get; } = [];

    /// <summary>Name of the table that contains the rivals' rows.</summary>
    public string RivalTable { get; private init; } = "";

    public static ServerSettings Read(ContentFolder folder)
    {
        if (XmlRecord.Read(folder, folder.PathOf("server.xml"), "Server") is not { } record)
            return new ServerSettings();
        var settings = new ServerSettings
        {
            Status = record.Number("status", 0),
            Notice = record.Text("notice", "") is { Length: > 0 } notice ? notice : null,
            RivalTable = record.Text("rivalTable"),
        };
        foreach (var version in record.Children("Version"))
        {
            settings.Versions[version.Choice<BackendStoreKind>("store")] = version.Text("value");
            version.Finish();
        }
        record.Finish();
        return settings;
    }
}
