namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // State of the current expedition: its floor, heroes and rewards.
    public sealed partial class RoguelikeModule
    {
        private RoguelikeModuleSaveData? run;

        public int FloorIndex
        {
            get => run?.fi ?? 0;
            set => Run.fi = value;
        }

        public int FloorStart
        {
            get => run?.fs ?? 0;
            set => Run.fs = value;
        }

        /// <summary>Number of floors above the first one of this expedition.</summary>
        public int Progress => FloorIndex - FloorStart;

        /// <summary>Whether the expedition has ended. Also true if there is none.</summary>
        public bool IsEnded
        {
            get => run?.ended ?? true;
            set => run!.ended = value;
        }

        public RoguelikeRoomSaveData? LastRoom => run?.lr;

        /// <summary>The rooms behind the doors of the current floor.</summary>
        public IReadOnlyList<RoguelikeRoomSaveData>? NextRooms => run?.nr;

        /// <summary>The heroes who fight, with their remaining health.</summary>
        public IReadOnlyList<RoguelikeCharacterSaveData?>? Party => run?.c0;

        /// <summary>All heroes who take part in the expedition.</summary>
        public IReadOnlyList<RoguelikeCharacterSaveData?>? Roster => run?.c1;

        public IReadOnlyList<RoguelikeRewardSaveData>? Rewards => run?.rw;

        public bool HasRewards => run is { rw.Count: > 0 };

        /// <summary>Whether any hero on the expedition can still fight.</summary>
        public bool HasStandingCharacter => Roster?.Any(static c => c.IsStanding()) == true;

        private int PartySize => Settings.slot.rosterLimit;

        private int RosterSize => Settings.loadout.rosterLimit;

        private RoguelikeModuleSaveData Run => run ??= new RoguelikeModuleSaveData();

        private RoguelikeCharacterSaveData?[] WritableParty => Run.c0.Length > 0 ? Run.c0 : Run.c0 = new RoguelikeCharacterSaveData?[PartySize];

        private RoguelikeCharacterSaveData?[] WritableRoster => Run.c1.Length > 0 ? Run.c1 : Run.c1 = new RoguelikeCharacterSaveData?[RosterSize];

        public bool HasCharacterParty() => Party?.Any(static c => c.IsTaken()) == true;

        public bool HasCharacterParty(string? characterId) => GetCharacterPartyIndex(characterId) >= 0;

        public bool HasCharacterParty(RoguelikeCharacterSaveData? record) => GetCharacterPartyIndex(record) >= 0;

        public bool HasEmptyParty() => !HasCharacterParty();

        /// <summary>Returns the hero's place in the party; -1 if the party doesn't contain the hero.</summary>
        public int GetCharacterPartyIndex(string? characterId) => IndexOf(run?.c0, characterId);

        /// <summary>Returns the place of exactly this record; -1 if the party doesn't contain it.</summary>
        public int GetCharacterPartyIndex(RoguelikeCharacterSaveData? record) => record.IsTaken() ? IndexOf(run?.c0, record) : -1;

        /// <exception cref="IndexOutOfRangeException">The place doesn't exist.</exception>
        public void SetCharacterParty(int index, RoguelikeCharacterSaveData? record)
        {
            WritableParty[index] = record;
            PingSystem.Ping(this, new RoguelikePartyUpdatedEvent());
        }

        /// <summary>Sets several places of the party. Places that don't exist are ignored.</summary>
        public void SetCharactersParty(IReadOnlyDictionary<int, RoguelikeCharacterSaveData?> records)
        {
            foreach (var (index, record) in records)
                if (record != null && index >= 0 && index < WritableParty.Length) WritableParty[index] = record;
            PingSystem.Ping(this, new RoguelikePartyUpdatedEvent());
        }

        public void RemoveCharacterParty(RoguelikeCharacterSaveData? record)
        {
            if (GetCharacterPartyIndex(record) is >= 0 and var index) SetCharacterParty(index, null);
        }

        public void RemoveAllCharactersParty()
        {
            Array.Clear(WritableParty);
            PingSystem.Ping(this, new RoguelikePartyUpdatedEvent());
        }

        /// <summary>Removes fallen heroes from the party.</summary>
        public void RemoveInvalidCharactersParty()
        {
            if (run == null || !Array.Exists(run.c0, static c => c.IsTaken() && !c.IsStanding())) return;
            for (int i = 0; i < run.c0.Length; i++)
                if (!run.c0[i].IsStanding()) run.c0[i] = null;
            PingSystem.Ping(this, new RoguelikePartyUpdatedEvent());
        }

        public bool HasCharacterRoster(string? characterId) => GetCharacterRosterIndex(characterId) >= 0;

        public bool HasCharacterRoster(RoguelikeCharacterSaveData? record) => GetCharacterRosterIndex(record) >= 0;

        /// <summary>Returns the hero's place on the expedition; -1 if the hero doesn't take part.</summary>
        public int GetCharacterRosterIndex(string? characterId) => IndexOf(run?.c1, characterId);

        /// <summary>Returns the place of exactly this record; -1 if there is none.</summary>
        public int GetCharacterRosterIndex(RoguelikeCharacterSaveData? record) => IndexOf(run?.c1, record);

        /// <exception cref="IndexOutOfRangeException">The place doesn't exist.</exception>
        public void SetCharacterRoster(int index, RoguelikeCharacterSaveData? record)
        {
            WritableRoster[index] = record;
            PingSystem.Ping(this, new RoguelikeRosterUpdatedEvent());
        }

        public void RemoveCharacterRoster(RoguelikeCharacterSaveData? record)
        {
            if (GetCharacterRosterIndex(record) is >= 0 and var index) SetCharacterRoster(index, null);
        }

        /// <summary>Adds rewards to those found so far. Amounts of the same currency are added up.</summary>
        public void AddRewards(IEnumerable<RoguelikeRewardSaveData?> rewards)
        {
            foreach (var reward in rewards)
            {
                if (reward is not { id.Length: > 0, amount: > 0 }) continue;
                if (Run.rw.Find(r => r.id == reward.id) is { } former) former.amount = Amounts.Cap((long)former.amount + reward.amount);
                else Run.rw.Add(new RoguelikeRewardSaveData(reward.id, reward.amount));
            }
            PingSystem.Ping(this, new RoguelikeRewardsUpdatedEvent());
        }

        public void ClearRewards()
        {
            Run.rw.Clear();
            PingSystem.Ping(this, new RoguelikeRewardsUpdatedEvent());
        }

        private static int IndexOf(RoguelikeCharacterSaveData?[]? places, string? characterId) =>
            places == null || string.IsNullOrEmpty(characterId) ? -1 : Array.FindIndex(places, c => c?.id == characterId);

        private static int IndexOf(RoguelikeCharacterSaveData?[]? places, RoguelikeCharacterSaveData? record) =>
            places == null || record == null ? -1 : Array.FindIndex(places, c => ReferenceEquals(c, record));
    }
}
