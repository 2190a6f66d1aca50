namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // The special places. A badge shows that a place can be entered, until the player has opened its screen.
    public sealed partial class GameStageModule
    {
        /// <summary>Called after a badge has changed.</summary>
        public Action? onPropertyChanged;

        /// <summary>Storage keys for how often each special place had been won and lost when the day began.</summary>
        private const string DawnItem = "Dawn", LostSuffix = ".Lost";

        private readonly Place _sanctum = new(SectorType.Sanctum, static s => (s.sanctum, s.sanctumAdvertisementKey));
        private readonly Place _sanctum2 = new(SectorType.SanctumNightmare, static s => (s.sanctumNightmare, s.sanctumNightmareAdvertisementKey));
        private readonly Place _hall = new(SectorType.Hall, static s => (s.hall, s.hallAdvertisementKey));
        private readonly Place _hall2 = new(SectorType.HallNightmare, static s => (s.hallNightmare, s.hallNightmareAdvertisementKey));
        private readonly Place _mine = new(SectorType.Mine, static s => (s.mine, s.mineAdvertisementKey));
        private readonly Place _gold = new(SectorType.Unknown, static s => (s.gold, s.goldAdvertisementKey));
        private readonly Place[] _places;
        private bool hasInvasionAlert;

        public GameStageDefinition? Sanctum => _sanctum.Stage;
        public GameStageDefinition? Sanctum2 => _sanctum2.Stage;
        public GameStageDefinition? Hall => _hall.Stage;
        public GameStageDefinition? Hall2 => _hall2.Stage;
        public GameStageDefinition? Mine => _mine.Stage;
        public GameStageDefinition? Gold => _gold.Stage;

        public CurrencyDefinition? SanctumAdvertisementKey => _sanctum.Key;
        public CurrencyDefinition? Sanctum2AdvertisementKey => _sanctum2.Key;
        public CurrencyDefinition? HallAdvertisementKey => _hall.Key;
        public CurrencyDefinition? Hall2AdvertisementKey => _hall2.Key;
        public CurrencyDefinition? MineAdvertisementKey => _mine.Key;
        public CurrencyDefinition? GoldAdvertisementKey => _gold.Key;

        public bool HasInvasionAlert { get => hasInvasionAlert; set => Toggle(ref hasInvasionAlert, value); }
        public bool HasSanctumAlert { get => _sanctum.HasAlert; set => Toggle(ref _sanctum.HasAlert, value); }
        public bool HasSanctum2Alert { get => _sanctum2.HasAlert; set => Toggle(ref _sanctum2.HasAlert, value); }
        public bool HasHallAlert { get => _hall.HasAlert; set => Toggle(ref _hall.HasAlert, value); }
        public bool HasHall2Alert { get => _hall2.HasAlert; set => Toggle(ref _hall2.HasAlert, value); }
        public bool HasMineAlert { get => _mine.HasAlert; set => Toggle(ref _mine.HasAlert, value); }
        public bool HasGoldAlert { get => _gold.HasAlert; set => Toggle(ref _gold.HasAlert, value); }

        public void ToggleInvasionAlert(bool value) => HasInvasionAlert = value;

        public void ToggleGoldAlert(bool value) => HasGoldAlert = value;

        /// <summary>Shows or hides the badge of a special place. The tower has none.</summary>
        public void ToggleSectorAlert(SectorType sectorType, bool value)
        {
            if (sectorType != SectorType.Unknown && Array.Find(_places, p => p.Sector == sectorType) is { } place) Toggle(ref place.HasAlert, value);
        }

        /// <summary>Updates the badge of the place. The next methods are the same for the other places.</summary>
        public void UpdateSanctum() => UpdateAlert(_sanctum);

        public void UpdateSanctum2() => UpdateAlert(_sanctum2);

        public void UpdateHall() => UpdateAlert(_hall);

        public void UpdateHall2() => UpdateAlert(_hall2);

        public void UpdateMine() => UpdateAlert(_mine);

        public void UpateGold() => UpdateAlert(_gold);

        /// <summary>Returns how often the special place was won today. Always 0 for the tower, which needs no keys.</summary>
        public static int CountWonToday(GameStage place) => Math.Max(0, place.TotalClearCount - Storage.GetItemInt(DawnItem, place.Id, place.TotalClearCount));

        /// <summary>Returns how often the special place was lost today. Always 0 for the tower.</summary>
        public static int CountLostToday(GameStage place) => Math.Max(0, place.TotalDefeatCount - Storage.GetItemInt(DawnItem, place.Id + LostSuffix, place.TotalDefeatCount));

        /// <summary>Fills up the fees and advert keys of the special places to the daily amount. Players who have more keep it.</summary>
        public void RechargeFees()
        {
            foreach (var place in _places)
                if (place.FeeId is { } feeId) CurrencyTools.FillUp(CurrencyFactory.Instance.Instances[feeId], place == _gold ? Settings.goldFeeLimit : Settings.sectorFeeLimit);
            foreach (var place in _places)
                if (place.Key is { } key) CurrencyTools.FillUp(CurrencyFactory.Instance.Instances[key.Id], place == _gold ? Settings.goldAdvertisementLimit : Settings.sectorAdvertisementLimit);
            foreach (var place in _places)
            {
                if (place.Stage is not { } definition) continue;
                var stage = Find(definition);
                Storage.SetItemInt(DawnItem, stage.Id, stage.TotalClearCount);
                Storage.SetItemInt(DawnItem, stage.Id + LostSuffix, stage.TotalDefeatCount);
            }
        }

        /// <summary>Returns whether the player is looking at the place, which therefore needs no badge.</summary>
        private static bool IsShown(Place place) =>
            place.Sector == SectorType.Unknown ? UIGoldDisplay.IsValid : UISectorDisplay.IsValid && UISectorDisplay.I?.SectorType == place.Sector;

        private void UpdateAlert(Place place)
        {
            if (place.Stage is not { } definition || IsShown(place)) return;
            var level = definition.GetLevel(Find(definition).LevelIndex);
            place.FeeId = level.GetEnteringCurrency()?.Id;
            // The sanctum's badge disappears when the fee has been spent. The others stay until the player has looked at the place.
            Toggle(ref place.HasAlert, level.EnoughEnteringFee() || place != _sanctum && place.HasAlert);
        }

        private void Toggle(ref bool flag, bool value)
        {
            if (flag == value) return;
            flag = value;
            onPropertyChanged?.Invoke();
        }

        private sealed class Place(SectorType sector, Func<GameStageSettings, (GameStageDefinition?, CurrencyDefinition?)> find)
        {
            public bool HasAlert;

            public SectorType Sector => sector;

            /// <summary>The place's stage. Null if the game has no such place.</summary>
            public GameStageDefinition? Stage => find(Settings).Item1;

            /// <summary>The currency that an advert gives for entering the place.</summary>
            public CurrencyDefinition? Key => find(Settings).Item2;

            /// <summary>Id of the currency that the place's current level costs. Null for a free level.</summary>
            public string? FeeId { get; set; }
        }
    }
}
