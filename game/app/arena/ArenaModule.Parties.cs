namespace Wendmoor.Fablewick;

// The player's own parties.
public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule
    {
        private readonly Dictionary<string, string?[]> _lastRoster = new(StringComparer.Ordinal);

        /// <summary>The parties that were put aside, by their lanes' ids.</summary>
        public IReadOnlyDictionary<string, string?[]> PlayerLastRoster => _lastRoster;

        public bool HasLocalPlayerArenaCharactersBackup { get; private set; }

        public int GetLocalPlayerBattleScore() => Slots.Sum(static s => s.BattleScore);

        /// <summary>Heroes that have grown since only count for their tours until this is asked.</summary>
        public void RecalculateParties()
        {
            foreach (var slot in Slots) slot.RecalculateSpec();
        }

        /// <summary>Remembers who stands where.</summary>
        public void BackupLocalPlayerArenaCharacters()
        {
            _lastRoster.Clear();
            foreach (var slot in Slots) _lastRoster.Add(slot.Id, [.. slot.CharacterIds]);
            HasLocalPlayerArenaCharactersBackup = true;
        }

        /// <summary>Everyone returns to where they stood then, once.</summary>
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
