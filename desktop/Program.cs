using Desktop;
using Engine;

if (!Options.TryRead(args, out var options))
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}
Log.Written += static entry => Console.Error.WriteLine(entry);
DeviceFacts.OpenDataFolder(options.DataFolder);

using var window = Window.Open(options, out string? problem);
if (window == null)
{
    Console.Error.WriteLine(problem);
    return 1;
}
DeviceFacts.Read();
if (Font.Problem is { } missing) window.ShowMessage(missing);

TestPicture.Start();
new FrameLoop(window).Run();
return 0;
