using Desktop;
using Engine;

if (!Options.TryRead(args, out var options))
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}
Log.Written += static entry => Console.Error.WriteLine(entry);
DataFolder.Open(options.DataFolder
    ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "fablewick"));

using var window = Window.Open(options, out string? problem);
if (window == null)
{
    Console.Error.WriteLine(problem);
    return 1;
}
DeviceFacts.Read();
if (Font.Problem is { } missing) window.ShowMessage(missing);

#if SCENES
IShow show = options.ShowsScenes ? new ScenesShow() : new GameShow();
#else
IShow show = new GameShow();
#endif
using var ending = show as IDisposable;
using var sound = SoundDevice.Open();
new FrameLoop(window, show, sound).Run();
return 0;
