namespace Services;

/// <summary>Groups into which players are divided. There is always one that a player can join.</summary>
public interface IBackendGroups
{
    /// <summary>Returns rows for <see cref="BackendGroup.ReadAll"/>.</summary>
    BackendCall GetGroups(int limit, string continuationKey = "");

    /// <summary>Returns the player's group as one row, or status "404" if there is none.</summary>
    BackendCall GetMyGroup();

    BackendCall SetMyGroup(string uuid, string name);
}

public sealed record BackendGroup(string Uuid, string Name, int MemberCount)
{
    public static List<BackendGroup> ReadAll(BackendReturnObject reply) =>
        [.. reply.Rows.Select(row => new BackendGroup(row.GetText("uuid"), row.GetText("name"), row.GetProperty("memberCount").GetInt32()))];
}
