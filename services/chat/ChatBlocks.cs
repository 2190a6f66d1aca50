/*
 * Keeps the blocked players in a list in memory and mirrors it to rows of the claims table. The
 * constructor fills the list from the account's rows. After that, lookups read only the list,
 * while Add and Remove change the list first and then send the matching database call.
 */
using System.Globalization;

namespace Services;

/// <summary>Players whom the signed-in account has blocked. The list is stored with the account.</summary>
internal sealed class ChatBlocks
{
    private const string Claim = "chatBlock";

    private readonly EmbeddedBackend _backend;
    private readonly List<ChatBlockedPlayer> _players = [];

    public ChatBlocks(EmbeddedBackend backend)
    {
        _backend = backend;
        _backend.PlayerCall(me =>
        {
            _players.AddRange(_backend.Data.Read("select name, claimedAt from claims where kind = $0 and owner = $1",
                row => new ChatBlockedPlayer(row.GetString(0), row.GetString(1)), Claim, me));
            return Reply.Done;
        }).SendNow();
    }

    /// <summary>
    /// A copy, so a caller that holds it doesn't see later changes.
    /// </summary>
    public IReadOnlyList<ChatBlockedPlayer> Players => [.. _players];

    public bool Contains(string gamerName) => _players.Exists(player => player.GamerName == gamerName);

    public bool Add(string gamerName)
    {
        // Blocking a name again keeps the first time and sends nothing; the client turns false
        // into AlreadyBlocked.
        if (Contains(gamerName))
            return false;
        string time = _backend.Clock.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        _players.Add(new ChatBlockedPlayer(gamerName, time));
        _backend.PlayerCall(me =>
        {
            _backend.Data.Execute("insert or replace into claims values ($0, $1, $2, $3)", Claim, gamerName, me, time);
            return Reply.Done;
        }).Send();
        return true;
    }

    public bool Remove(string gamerName)
    {
        // RemoveAll returns the number of removed entries, so 0 means that the name wasn't blocked
        // and no row needs deleting.
        if (_players.RemoveAll(player => player.GamerName == gamerName) == 0)
            return false;
        _backend.PlayerCall(me =>
        {
            _backend.Data.Execute("delete from claims where kind = $0 and name = $1 and owner = $2", Claim, gamerName, me);
            return Reply.Done;
        }).Send();
        return true;
    }
}
