namespace Autoplay;

/// <summary>Of an account's folder, or an empty one for a new player.</summary>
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
