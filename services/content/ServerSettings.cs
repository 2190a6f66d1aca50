namespace Services;

/// <summary>The server's own state, from <c>server.xml</c>.</summary>
internal sealed class ServerSettings
{
    /// <summary>0 open, 1 off, 2 maintenance.</summary>
    public int Status { get; private init; }

    /// <summary>The temporary notice's text key; null when there is no notice.</summary>
    public string? Notice { get; private init; }

    /// <summary>Latest client version a store.</summary>
    public Dictionary<BackendStoreKind, string> Versions { get; } = [];

    /// <summary>Table in which the rivals' rows are found.</summary>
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
