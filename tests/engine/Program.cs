/*
 * Runs the xUnit tests, or with --write-preferences saves rising numbers until the process is
 * killed.
 */
using Engine;

// A test kills this process while it writes.
if (args is ["--write-preferences", var file])
{
    Preferences.Open(file);
    for (int i = 1; ; i++)
    {
        Preferences.SetInt("Count", i);
        Preferences.SetString("Filler", new string('x', 200_000));
        Preferences.SetInt("SameCount", i);
        Preferences.Save();
        // Tells the waiting test that a first save is complete.
        if (i == 1) Console.WriteLine("writing");
    }
}
return Xunit.Runner.InProc.SystemConsole.ConsoleRunner.Run(args).GetAwaiter().GetResult();
