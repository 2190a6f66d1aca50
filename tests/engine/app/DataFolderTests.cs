using Tests;

namespace Engine.Tests.App;

public sealed class DataFolderTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("folder").FullName;

    [Fact]
    public void Only_one_program_at_a_time_has_the_folder()
    {
        using (var first = DataFolder.TryClaim(_folder))
        {
            Assert.NotNull(first);
            Assert.Null(DataFolder.TryClaim(_folder));
        }
        using var later = DataFolder.TryClaim(_folder);
        Assert.NotNull(later);
    }

    [Fact]
    public void The_log_of_this_run_lies_beside_that_of_the_run_before()
    {
        foreach (string run in (string[])["first", "second", "third"])
        {
            using var log = LogFile.Open(_folder);
            Log.Info($"the {run} run");
        }
        Log.Info("nobody listens");
        Assert.Contains("Info: the third run\n", File.ReadAllText(Path.Combine(_folder, LogFile.Name)));
        Assert.EndsWith("Info: the second run\n", File.ReadAllText(Path.Combine(_folder, LogFile.FormerName)));

        // Where it can't be written the game plays on.
        using var none = LogFile.Open(Path.Combine(_folder, "nowhere"));
        Log.Info("lost");
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}
