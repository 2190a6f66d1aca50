/*
 * Applies the chat's reports of joined and left channels, players and renames to one nested map,
 * then pings the rest of the game. Each handler looks its channel up with Find first and drops
 * reports about channels that aren't in the map; a join is dropped if the channel is already
 * there. The selection is stored only as a key and resolved through the same map, so it can't
 * yield a channel that has been left. Both joining and leaving can move the selection, and each
 * such move goes through Select.
 */
using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // The channels that the player has joined, by group, name and number, and the selected one.
    public sealed partial class ChatModule
    {
        /// <summary>
        /// Keeps the order of joining, which decides the next selection after a leave. No inner map
        /// stays empty: OnJoinChannel fills a new one at once and OnLeaveChannel removes emptied
        /// ones.
        /// </summary>
        private readonly OrderedDictionary<string, OrderedDictionary<string, OrderedDictionary<ulong, ChatChannel>>> _channels = [];
        /// <summary>
        /// Empty names and number 0 mean that nothing is selected.
        /// </summary>
        private (string Group, string Name, ulong Number) _current = ("", "", 0);

        /// <summary>The channel whose messages the player sees.</summary>
        public ChatChannel? CurrentChannel => _current is { Group.Length: > 0, Name.Length: > 0, Number: > 0 } ? Find(_current.Group, _current.Name, _current.Number) : null;

        /// <summary>
        /// Compares keys, not objects, so it still recognises the selected channel after its
        /// removal from the map, when CurrentChannel is already null.
        /// </summary>
        public bool IsCurrentChannel(ChatChannel channelInfo) => (channelInfo.ChannelGroup, channelInfo.ChannelName, channelInfo.ChannelNumber) == _current;

        /// <summary>Selects a channel. Does nothing if the player hasn't joined it.</summary>
        public void SelectChannel(string channelGroup, string channelName, ulong channelNumber)
        {
            if (Find(channelGroup, channelName, channelNumber) is { } channel) Select((channelGroup, channelName, channelNumber), channel);
        }

        public void UnselectChannel() => Select(("", "", 0), null);

        public void OnJoinChannel(ChatChannel channelInfo)
        {
            Trace($"{nameof(OnJoinChannel)}: {channelInfo.ChannelGroup}.{channelInfo.ChannelName}");
            var (group, name, number) = (channelInfo.ChannelGroup, channelInfo.ChannelName, channelInfo.ChannelNumber);
            if (Find(group, name, number) != null) return;
            if (!_channels.TryGetValue(group, out var names)) _channels.Add(group, names = []);
            if (!names.TryGetValue(name, out var numbers)) names.Add(name, numbers = []);
            numbers.Add(number, channelInfo);
            // The received lines are set aside and the channel gets a new list, so that only lines
            // accepted by TryReadPublic are handed to Store.
            var lines = channelInfo.Messages;
            channelInfo.Messages = [];
            foreach (var line in lines)
                if (TryReadPublic(channelInfo, line)) Store(channelInfo, line);
            PingSystem.Ping(this, new ChatChannelJoinedEvent(channelInfo));
            // Counts groups, not channels: while there is a single group, each channel newly
            // joined in it becomes the selected one.
            if (_channels.Count == 1) SelectChannel(group, name, number);
        }

        public void OnLeaveChannel(ChatChannel channelInfo)
        {
            Trace($"{nameof(OnLeaveChannel)}: {channelInfo.ChannelGroup}.{channelInfo.ChannelName}");
            var (group, name, number) = (channelInfo.ChannelGroup, channelInfo.ChannelName, channelInfo.ChannelNumber);
            // Also protects the indexers below, which would throw on an unknown group or name.
            if (Find(group, name, number) == null) return;
            var names = _channels[group];
            names[name].Remove(number);
            // Emptied maps go from the inside out. Otherwise the count of groups below wouldn't
            // reach 0, and GetAt(0) could meet an empty map.
            if (names[name].Count == 0) names.Remove(name);
            if (names.Count == 0) _channels.Remove(group);
            PingSystem.Ping(this, new ChatChannelLeftEvent(channelInfo));
            if (!IsCurrentChannel(channelInfo)) return;
            if (_channels.Count == 0)
            {
                UnselectChannel();
                return;
            }
            // The first channel of the first name of the first group. If groups A and B were
            // joined in that order and A's only channel is left, B moves to index 0 and its first
            // channel is selected.
            var next = _channels.GetAt(0).Value.GetAt(0).Value.GetAt(0).Value;
            SelectChannel(next.ChannelGroup, next.ChannelName, next.ChannelNumber);
        }

        public void OnJoinChannelPlayer(string channelGroup, string channelName, ulong channelNumber, ChatPlayer player)
        {
            Trace($"{nameof(OnJoinChannelPlayer)}({channelGroup}.{channelName}): {player.GamerName}");
            // TryAdd fails for a player who is already listed, so a repeated report sends no
            // second event.
            if (Find(channelGroup, channelName, channelNumber) is { } channel && channel.Players.TryAdd(player.GamerName, player))
                PingSystem.Ping(this, new ChatChannelPlayerJoinedEvent(channel, player));
        }

        public void OnLeaveChannelPlayer(string channelGroup, string channelName, ulong channelNumber, ChatPlayer player)
        {
            Trace($"{nameof(OnLeaveChannelPlayer)}({channelGroup}.{channelName}): {player.GamerName}");
            if (Find(channelGroup, channelName, channelNumber) is { } channel && channel.Players.Remove(player.GamerName))
                PingSystem.Ping(this, new ChatChannelPlayerLeftEvent(channel, player));
        }

        public void OnUpdatePlayerInfo(string channelGroup, string channelName, ulong channelNumber, ChatPlayer player)
        {
            Trace($"{nameof(OnUpdatePlayerInfo)}({channelGroup}.{channelName}): {player.GamerName} {player.Avatar}");
            // An update for a player who isn't listed is ignored rather than adding them.
            if (Find(channelGroup, channelName, channelNumber) is not { } channel || !channel.Players.ContainsKey(player.GamerName)) return;
            channel.Players[player.GamerName] = player;
            PingSystem.Ping(this, new ChatChannelPlayerInfoUpdatedEvent(channel, player));
        }

        public void OnChangeGamerName(string oldGamerName, string newGamerName)
        {
            Trace($"{nameof(OnChangeGamerName)}: {oldGamerName} -> {newGamerName}");
            foreach (var channel in _channels.Values.SelectMany(static names => names.Values).SelectMany(static numbers => numbers.Values))
            {
                // Players are keyed by name, so a rename has to move the entry in each channel
                // that lists the player. Only the players' map changes here, not the maps being
                // enumerated.
                if (!channel.Players.Remove(oldGamerName, out var player)) continue;
                player.GamerName = newGamerName;
                channel.Players[newGamerName] = player;
            }
            // Sent once, after all channels have been updated, even if none listed the old name.
            PingSystem.Ping(this, new ChatPlayerNicknameChangedEvent(CurrentPlayer, oldGamerName, newGamerName));
        }

        private ChatChannel? Find(string group, string name, ulong number) =>
            _channels.TryGetValue(group, out var names) && names.TryGetValue(name, out var numbers) && numbers.TryGetValue(number, out var channel) ? channel : null;

        private void Select((string, string, ulong) key, ChatChannel? channel)
        {
            // Set before the event, so that listeners reading CurrentChannel already get the new
            // selection. Both notifications go out even if the same channel is selected again.
            _current = key;
            PingSystem.Ping(this, new ChatChannelSelectedEvent(channel));
            onPropertyChanged?.Invoke();
        }
    }
}
