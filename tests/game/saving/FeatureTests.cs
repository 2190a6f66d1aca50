/*
 * Loads a feature's saved row from a backend in a temporary folder while queries and inserts are
 * made to fail. The nested Garden supplies the defaults and notes its callbacks in Steps, so that
 * the order of the whole load can be compared. SaveRoad has to exist before the garden loads and
 * is disposed of before its folder is deleted.
 */
using Services;
using Wendmoor.Fablewick.Features;

namespace Tests.Saving;

public sealed class FeatureTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("features-").FullName;
    private readonly SaveRoad _road;

    public FeatureTests() => _road = new SaveRoad(_folder);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_feature_gets_its_row_however_often_the_server_fails(bool sync)
    {
        foreach (string operation in (string[])[nameof(IBackendTables.Query), nameof(IBackendTables.Insert), nameof(IBackendTables.Insert)])
            _road.Services.Faults.FailNext(operation, "503", "Service Temporarily Unavailable");
        var garden = new SceneObject("Garden", null).Add(new Garden { IsAutomatic = !sync });
        Run();
        PingSystem.Ping(null, new AppReadyEvent());
        if (sync) garden.Load(true);
        Run(6);
        // A second event must not start another load, which would show as further steps below.
        PingSystem.Ping(null, new AppReadyEvent());
        Run(1);

        Assert.Equal(!sync, garden.IsInitialized);
        // The defaults are asked for before each insert. Two inserts fail and the third succeeds,
        // hence three times.
        Assert.Equal(["defaults", "defaults", "defaults", "uploaded", "downloaded", .. sync ? [] : (string[])["initialized"]], garden.Steps);
        Assert.Equal((3, "roses"), (garden.SaveData!.beds, garden.SaveData.plant));
        // One error for each failure set up above: a query and two inserts.
        Assert.Equal(3, TakeErrors().Count);
        if (sync) return;

        garden.SaveData.beds = 9;
        garden.Save();
        Run(0.1);
        // Single shows that saving has changed the existing row instead of adding another.
        var row = Assert.Single(_road.Services.Backend.Tables.Query(nameof(GardenData)).SendNow().Rows);
        Assert.Equal((garden.InDate, 9), (row.GetText("inDate"), row.GetProperty("beds").GetInt32()));
    }

    protected override void Dispose(bool disposing)
    {
        _road.Dispose();
        Directory.Delete(_folder, true);
    }

    private sealed class GardenData : AbstractFeatureSaveData<GardenData>
    {
        public int beds;
        public string plant = "";
    }

    private sealed class Garden : AbstractFeatureManager<Garden, GardenData>
    {
        public List<string> Steps { get; } = [];

        public bool IsAutomatic { get; init; }

        /// <summary>
        /// Decides whether AppReadyEvent starts the load. If it doesn't, the test calls Load
        /// itself.
        /// </summary>
        protected override bool InitializeOnAppReady => IsAutomatic;

        public void Load(bool sync) => DownloadSaveData(sync, null);

        public void Save() => UploadSaveData(false, null);

        protected override void GetDefaults(bool sync, Action<GardenData> callback)
        {
            Steps.Add("defaults");
            callback(new GardenData { beds = 3, plant = "roses" });
        }

        protected override void OnInitialized() => Steps.Add("initialized");

        protected override void OnSaveDataDownloaded() => Steps.Add("downloaded");

        protected override void OnSaveDataUploaded() => Steps.Add("uploaded");
    }
}
