/*
 * Gives a test a temporary folder as Content.Root, and afterwards puts the former root back before
 * it deletes the folder.
 */
using Tests;

namespace Engine.Tests.Contents;

/// <summary>Writes content files into a folder of their own and reads them.</summary>
public abstract class ContentFolderTest : WorldTest
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so this holds the root from before the
    /// change.
    /// </summary>
    private readonly string _formerRoot = Content.Root;
    private readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;

    protected ContentFolderTest() => Content.Root = _folder;

    protected void Write(string path, string xml)
    {
        string file = Path.Combine(_folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, xml);
    }

    protected override void Dispose(bool disposing)
    {
        Content.Root = _formerRoot;
        Directory.Delete(_folder, true);
    }
}
