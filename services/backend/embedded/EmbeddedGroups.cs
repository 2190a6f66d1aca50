/*
 * Serves the authored groups and stores only the account's choice, as a uuid in its accounts row,
 * so names and member counts come from the content at each read.
 */
namespace Services;

internal sealed class EmbeddedGroups(EmbeddedBackend backend) : IBackendGroups
{
    public BackendCall GetGroups(int limit, string continuationKey) => backend.PlayerCall(_ =>
        Reply.Page([.. backend.Content.Groups.Select(ToRow)], limit, continuationKey));

    public BackendCall GetMyGroup() => backend.PlayerCall(me =>
    {
        string? uuid = backend.Data.ReadValue<string>("select groupUuid from accounts where inDate = $0", me);
        // No choice reads as null and, like a uuid missing from the content, ends in a 404.
        var group = backend.Content.Groups.Find(group => group.Uuid == uuid) ?? throw Refusal.NotFound("group");
        return Reply.OfRows([ToRow(group)]);
    });

    public BackendCall SetMyGroup(string uuid, string name) => backend.PlayerCall(me =>
    {
        // Both must fit one group, so an outdated name is refused.
        if (!backend.Content.Groups.Exists(group => group.Uuid == uuid && group.Name == name))
            throw Refusal.NotFound("group");
        backend.Data.Execute("update accounts set groupUuid = $0 where inDate = $1", uuid, me);
        return Reply.Done;
    });

    private static object ToRow(BackendGroup group) => new { uuid = group.Uuid, name = group.Name, memberCount = group.MemberCount };
}
