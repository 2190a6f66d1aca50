namespace Services;

/// <summary>The groups into which players are divided. There is always one to join.</summary>
public interface IBackendGroups
{
    /// <summary>Rows for <see cref="BackendGroup.ReadAll"/>.</summary>
    BackendCall GetGroups(int limit, string continuationKey = "");

    /// <summary>One row, or status "404" while the player has no group.</summary>
    BackendCall GetMyGroup();

    BackendCall SetMyGroup(string uuid, string name);
}

public sealed record BackendGroup(string Uuid, string Name, int MemberCount)
{
    public static List<BackendGroup> ReadAll(BackendReturnObject reply) =>
        [.. reply.Rows.Select(row => new BackendGroup(row.GetText("uuid"), row.GetText("name"), row.GetProperty("memberCount").GetInt32()))];
}
