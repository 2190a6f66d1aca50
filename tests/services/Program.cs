/*
 * Runs the tests, or, when started with exactly the writer's command and a folder, the endless
 * writing that `TableTests` kills.
 */
using Services.Tests;
using Xunit.Runner.InProc.SystemConsole;

if (args is [EndlessWriter.Command, var folder])
{
    EndlessWriter.Run(folder);
    return 0;
}
return await ConsoleRunner.Run(args);
