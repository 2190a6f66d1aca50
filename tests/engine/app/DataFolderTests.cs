/*
 * Tests that a data folder has one owner at a time, and that its log keeps the run before and
 * shortens repeated messages. Each test has its own temporary folder, which Dispose deletes.
 */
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
            // A second claim gives null even within the same process, until the first is disposed.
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
        // The last log is closed by now; logging without one must not throw.
        Log.Info("nobody listens");
        Assert.Contains("Info: the third run\n", File.ReadAllText(Path.Combine(_folder, LogFile.Name)));
        Assert.EndsWith("Info: the second run\n", File.ReadAllText(Path.Combine(_folder, LogFile.FormerName)));

        // If the log file can't be written, the game continues without it.
        using var none = LogFile.Open(Path.Combine(_folder, "nowhere"));
        Log.Info("lost");
    }

    [Fact]
    public void A_fault_that_comes_back_all_night_fills_a_few_lines_of_the_log()
    {
        var time = new DateTime(2026, 3, 1, 22, 0, 0);
        Device.Clock = () => time;
        using (LogFile.Open(_folder))
        {
            // 6000 rounds of 5 seconds are 8 hours and 20 minutes, so the loop ends at 06:20 and
            // the added hour leads to 07:20.
            for (int i = 0; i < 6000; i++, time = time.AddSeconds(5))
            {
                Log.Warning("no mail");
                Log.Warning("no news");
            }
            time = time.AddHours(1);
            Log.Warning("no mail");
        }
        string[] lines = File.ReadAllLines(Path.Combine(_folder, LogFile.Name));
        // One opening line, 13 for each message and the last warning make 28. The 13 fit a line at
        // counts 1, 2, 4 and so on up to 4096.
        Assert.Equal(1 + 13 * 2 + 1, lines.Length);
        Assert.Equal(["22:00:00 Warning: no mail", "22:00:00 Warning: no news", "22:00:05 2 times: Warning: no mail"], lines[1..4]);
        Assert.Equal("07:20:00 Warning: no mail", lines[^1]);
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}
