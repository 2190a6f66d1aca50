namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // What the doors of each floor lead to.
    public sealed partial class RoguelikeModule
    {
        /// <summary>Draws for one floor, those that were refused included.</summary>
        private const int MostDraws = 101;

        public void SetNextRoomsBattleOnly(int floorIndex)
        {
            int count = Settings.PickNextRoomCount();
            SetNextRooms(floorIndex, [.. Enumerable.Range(0, count).Select(_ => RoguelikeRoomSaveData.CreateBattleRoom(floorIndex))]);
        }

        public void SetNextRoomsVictoryOnly(int floorIndex) => SetNextRooms(floorIndex, [RoguelikeRoomSaveData.CreateVictoryRoom(floorIndex)]);

        /// <summary>One way out at most.</summary>
        public void SetNextRoomsBattleAndEscapeOnly(int floorIndex)
        {
            int count = Settings.PickNextRoomCount();
            var rows = RowsFor(floorIndex);
            if (rows.Exists(static r => r.type == RoguelikeRoomType.Battle)) Draw(floorIndex, count, rows, static type => type is RoguelikeRoomType.Battle or RoguelikeRoomType.Escape, nameof(SetNextRoomsBattleAndEscapeOnly));
            else SetNextRoomsBattleOnly(floorIndex);
        }

        /// <summary>Everything but battles comes once at most, and only where it is of use.</summary>
        public void SetNextRoomsWithNonBattleRooms(int floorIndex)
        {
            int count = Settings.PickNextRoomCount();
            var rows = RowsFor(floorIndex);
            if (!rows.Exists(static r => r.type == RoguelikeRoomType.Battle)) count = Math.Min(count, rows.Count);
            Draw(floorIndex, count, rows, static type => type.IsSelectable(), nameof(SetNextRoomsWithNonBattleRooms));
        }

        /// <summary>The way ends where the stage or the table of the run does; the floor before offers a way out.</summary>
        public void SetNextRoomsAfterVictory()
        {
            int next = FloorIndex + 1, last = Settings.stage.LevelLimit, step = Progress + 1, steps = Settings.progressTables.Length;
            if (next >= last || step >= steps - 1) SetNextRoomsVictoryOnly(next);
            else if (next >= last - 1 || step >= steps - 2) SetNextRoomsBattleAndEscapeOnly(next);
            else SetNextRoomsWithNonBattleRooms(next);
        }

        /// <summary>The highest floor with a battle in a run that begins on a floor.</summary>
        public int FindLastBattle(int floorStart) => Math.Max(floorStart, Math.Min(floorStart + Settings.progressTables.Length - 2, Settings.stage.LevelLimit - 1));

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
