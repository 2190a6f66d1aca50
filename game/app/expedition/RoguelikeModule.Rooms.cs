namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Chooses the rooms behind the doors of each floor.
    public sealed partial class RoguelikeModule
    {
        /// <summary>Highest number of draws for one floor, including those that are rejected.</summary>
        private const int MostDraws = 101;

        public void SetNextRoomsBattleOnly(int floorIndex)
        {
            int count = Settings.PickNextRoomCount();
            SetNextRooms(floorIndex, [.. Enumerable.Range(0, count).Select(_ => RoguelikeRoomSaveData.CreateBattleRoom(floorIndex))]);
        }

        public void SetNextRoomsVictoryOnly(int floorIndex) => SetNextRooms(floorIndex, [RoguelikeRoomSaveData.CreateVictoryRoom(floorIndex)]);

        /// <summary>Offers battles and at most one way out.</summary>
        public void SetNextRoomsBattleAndEscapeOnly(int floorIndex)
        {
            int count = Settings.PickNextRoomCount();
            var rows = RowsFor(floorIndex);
            if (rows.Exists(static r => r.type == RoguelikeRoomType.Battle))
                Draw(floorIndex, count, rows, static type => type is RoguelikeRoomType.Battle or RoguelikeRoomType.Escape, nameof(SetNextRoomsBattleAndEscapeOnly));
            else SetNextRoomsBattleOnly(floorIndex);
        }

        /// <summary>Offers battles and other rooms. Each other type comes at most once, and only if it is of use.</summary>
        public void SetNextRoomsWithNonBattleRooms(int floorIndex)
        {
            int count = Settings.PickNextRoomCount();
            var rows = RowsFor(floorIndex);
            if (!rows.Exists(static r => r.type == RoguelikeRoomType.Battle)) count = Math.Min(count, rows.Count);
            Draw(floorIndex, count, rows, static type => type.IsSelectable(), nameof(SetNextRoomsWithNonBattleRooms));
        }

        /// <summary>
        /// Offers the rooms of the next floor. The expedition ends on the last floor of the stage or of the progress table; the floor
        /// before offers a way out.
        /// </summary>
        public void SetNextRoomsAfterVictory()
        {
            int next = FloorIndex + 1, last = Settings.stage.LevelLimit, step = Progress + 1, steps = Settings.progressTables.Length;
            if (next >= last || step >= steps - 1) SetNextRoomsVictoryOnly(next);
            else if (next >= last - 1 || step >= steps - 2) SetNextRoomsBattleAndEscapeOnly(next);
            else SetNextRoomsWithNonBattleRooms(next);
        }

        /// <summary>Returns the highest floor with a battle on an expedition that starts on the given floor.</summary>
        public int FindLastBattle(int floorStart) => Math.Max(floorStart, Math.Min(floorStart + Settings.progressTables.Length - 2, Settings.stage.LevelLimit - 1));

        /// <summary>
        /// Returns the highest floor that an expedition can reach from its start. If one of the two saved values that tell the start is
        /// damaged, the other one counts; without an expedition, every floor can be reached.
        /// </summary>
        private int FindFarthest(int floorStart) => run == null || floorStart < 0 || floorStart >= Settings.stage.LevelLimit
            ? Settings.stage.LevelLimit
            : Math.Max(FindLastBattle(floorStart), FindLastBattle(NextFloorStart)) + 1;

        private List<RoguelikeSettings.ProgressRoomTypeTable> RowsFor(int floorIndex) => [.. Settings.progressTables[floorIndex - FloorStart].roomTypes];

        private void Draw(int floorIndex, int count, List<RoguelikeSettings.ProgressRoomTypeTable> rows, Predicate<RoguelikeRoomType> isWanted, string place)
        {
            var rooms = new List<RoguelikeRoomSaveData>();
            for (int draws = 0; rooms.Count < count; draws++)
            {
                if (draws == MostDraws)
                {
                    Log.Warning($"[{nameof(RoguelikeModule)}.{place}] Exceeded maximum try count. Stopping room generation.");
                    SetNextRoomsBattleOnly(floorIndex);
                    return;
                }
                var type = SimpleCollectionTools.Pick(rows.Select(static r => (r, r.weight)))?.type ?? RoguelikeRoomType.Battle;
                if (!Enum.IsDefined(type)) throw new ArgumentOutOfRangeException(nameof(rows), type, null);
                if (!isWanted(type)) continue;
                rooms.Add(RoguelikeRoomSaveData.Create(type, floorIndex));
                if (type != RoguelikeRoomType.Battle) rows.RemoveAll(r => r.type == type);
            }
            SetNextRooms(floorIndex, rooms);
        }
    }
}
