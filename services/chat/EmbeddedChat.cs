/*
 * Starts a chat by building the player's own record from the account and a copy of the metadata,
 * then handing it to a new client.
 */
namespace Services;

internal sealed class EmbeddedChat(EmbeddedBackend backend) : IChat
{
    public IChatClient Connect(IChatListener listener, string avatar, IReadOnlyDictionary<string, string> metadata)
    {
        var me = new ChatPlayer
        {
            GamerName = backend.Account.Nickname, Avatar = avatar, Language = backend.Account.Language, Metadata = new(metadata),
        };
        return new EmbeddedChatClient(backend, listener, me);
    }
}
