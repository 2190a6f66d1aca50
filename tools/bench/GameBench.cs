using System.Diagnostics;
using Engine;

namespace Bench;

/// <summary>
/// Measures the game as players have it: started in a process of its own, with the lanes of a long-played account fighting at home.
/// </summary>
public static class GameBench
{
    [Bench("game")]
    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("bench").FullName, root = Content.Root;
        try
        {
            Content.LoadsAtOnce = true;
            LongAccount.Make(folder);
            foreach (string size in (string[])["540x960", "1080x1920", "1600x900", "2560x1440"])
            {
                using var game = Process.Start(Environment.ProcessPath!, [GameProcess.Command, folder, size]);
                game.WaitForExit();
                Figures.IsOverBudget |= game.ExitCode != 0;
            }
        }
        finally
        {
            Content.LoadsAtOnce = false;
            Content.Root = root;
            Directory.Delete(folder, true);
        }
    }
}
