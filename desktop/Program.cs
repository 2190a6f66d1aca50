using Desktop;
using Engine;

if (!Options.TryRead(args, out var options))
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}
Log.Written += static entry =>
{
    try
    {
        Console.Error.WriteLine(entry);
    }
    catch (IOException)
    {
        // The terminal has been closed. The game still has to be saved.
    }
};
DeviceFacts.Read();
if (!Content.HasFolders("app", "art", "server", "settings", "texts", "ui"))
{
    // The message is written here, because the game's texts are missing, too.
    Window.ShowMessage(Device.Language == "Korean" ? $"게임 파일이 없습니다. 게임을 다시 설치해 주세요.\n\n{Content.Root}" : $"The game's files are missing. Please install it again.\n\n{Content.Root}", null);
    return 1;
}
using var folder = new PlayerFolder(options.DataFolder
    ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "fablewick"));
using var log = folder.Problem == null ? LogFile.Open(folder.Path) : null;

using var window = Window.Open(options, out string? problem);
if (window == null)
{
    Console.Error.WriteLine(problem);
    return 1;
}
if (Font.Problem is { } missing) Window.ShowMessage(missing, window);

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
if (options.KeepsPlace) window.KeepPlace();
return 0;
