namespace Autoplay;

/// <summary>A temporary copy of an account's folder, or an empty folder for a new player. It is deleted when disposed.</summary>
internal sealed class TemporaryCopy : IDisposable
{
    public TemporaryCopy(string? of)
    {
        if (of == null) return;
        foreach (string file in Directory.GetFiles(of)) File.Copy(file, Path.Combine(Folder, Path.GetFileName(file)));
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("autoplay").FullName;

    public void Dispose() => Directory.Delete(Folder, true);
}
