namespace Wendmoor.Fablewick;

// The player's own parties in the arena.
public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule
    {
        private readonly Dictionary<string, string?[]> _lastRoster = new(StringComparer.Ordinal);

        /// <summary>The saved parties as character ids, by the ids of their lanes.</summary>
        public IReadOnlyDictionary<string, string?[]> PlayerLastRoster => _lastRoster;

        public bool HasLocalPlayerArenaCharactersBackup { get; private set; }

        public int GetLocalPlayerBattleScore() => Slots.Sum(static s => s.BattleScore);

        /// <summary>
        /// Recalculates the stats of the arena's parties. Until then, heroes fight here with the strength that they had at the last call.
        /// </summary>
        public void RecalculateParties()
        {
            foreach (var slot in Slots) slot.RecalculateSpec();
        }

        /// <summary>Saves the places of all heroes in the arena's parties.</summary>
        public void BackupLocalPlayerArenaCharacters()
        {
            _lastRoster.Clear();
            foreach (var slot in Slots) _lastRoster.Add(slot.Id, [.. slot.CharacterIds]);
            HasLocalPlayerArenaCharactersBackup = true;
        }

        /// <summary>Restores the saved places, once.</summary>
        public void RestoreLocalPlayerArenaCharacters()
        {
            if (!HasLocalPlayerArenaCharactersBackup) return;
            foreach (var slot in Slots)
                if (_lastRoster.TryGetValue(slot.Id, out string?[]? ids)) slot.SetCharacterIds(ids);
            _lastRoster.Clear();
            HasLocalPlayerArenaCharactersBackup = false;
        }
    }
}
