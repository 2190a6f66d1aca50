using Desktop;
using Engine;

if (!Options.TryRead(args, out var options))
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}
Log.Written += static entry => Console.Error.WriteLine(entry);
DeviceFacts.Read();
using var folder = new PlayerFolder(options.DataFolder
    ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "fablewick"));
using var log = folder.Problem == null ? LogFile.Open(folder.Path) : null;

using var window = Window.Open(options, out string? problem);
if (window == null)
{
    Console.Error.WriteLine(problem);
    return 1;
}
if (Font.Problem is { } missing) window.ShowMessage(missing);

using var sound = SoundDevice.Open();
SoundSource.Device = sound;
if (folder.Problem is { } key)
{
    new FrameLoop(window, new MessageShow(key, folder.Path), sound).Run();
    return 1;
}
#if SCENES
IShow show = options.ShowsScenes ? new ScenesShow() : new GameShow();
#else
IShow show = new GameShow();
#endif
using var ending = show as IDisposable;
new FrameLoop(window, show, sound).Run();
return 0;
