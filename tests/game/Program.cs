/*
 * Runs the tests, or EndlessSaver in a folder if its command comes first.
 */
using Tests.Saving;
using Xunit.Runner.InProc.SystemConsole;

if (args is [EndlessSaver.Command, var folder])
{
    EndlessSaver.Run(folder);
    return 0;
}
return await ConsoleRunner.Run(args);
