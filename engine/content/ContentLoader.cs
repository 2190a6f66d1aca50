using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Makes one object of each content file, at its first use.</summary>
internal static class ContentLoader
{
    private static readonly ConcurrentDictionary<ContentFile, XDocument> ReadAhead = new();

    private static Action<ContentFault>? _checker;

    /// <summary>The content check runs: mistakes are collected instead of logged, and rules look at everything that is read.</summary>
    public static bool IsChecking => _checker != null;

    public static void Report(ContentFault fault)
    {
        if (_checker != null) _checker(fault);
        else Log.Error($"[{nameof(Content)}] {fault}");
    }

    /// <summary>The asset or the template's root; null when the file is beyond use, which is reported once.</summary>
    public static object? Load(ContentFile file)
    {
        if (file.IsRead) return file.Loaded;
        file.IsRead = true;
        if (ReadElement(file) is not { } root) return null;
        var context = new ReadContext(file);
        if (file.IsTemplate) return LoadTemplate(file, root, context);

        if (ContentTypes.Find(root.Name.LocalName, typeof(Asset), "kind of asset", out string why) is not { } type)
        {
            context.Fault(root, why);
            return null;
        }
        if (context.Try(root, () => (Asset)AuthoredType.Of(type).Create()) is not { } asset) return null;
        asset.Id = file.Id;
        // Known before its fields are read: assets may refer to each other in a circle.
        file.Loaded = asset;
        new RecordReader(context, null).Fill(asset, root);
        context.Finish();
        context.Try(root, asset.OnLoaded);
        return asset;
    }

    /// <summary>The file's first element, fresh for each caller; null when it can't be read.</summary>
    public static XElement? ReadElement(ContentFile file)
    {
        try
        {
            if (!ReadAhead.TryRemove(file, out var document)) document = Parse(file);
            document.Root!.AddAnnotation(file);
            return document.Root;
        }
        catch (XmlException e)
        {
            Report(new ContentFault(file.Name, e.LineNumber, e.Message));
        }
        catch (IOException e)
        {
            Report(new ContentFault(file.Name, 0, e.Message));
        }
        return null;
    }

    /// <summary>Parses a file and all that its attributes name, on any thread. Mistakes wait for the real loading.</summary>
    public static void Warm(ContentIndex index, string id)
    {
        var seen = new HashSet<ContentFile>();
        var open = new Stack<string>([id]);
        while (open.TryPop(out string? next))
        {
            foreach (var file in index.Find(next))
            {
                if (file.IsRead || !seen.Add(file)) continue;
                try
                {
                    var document = Parse(file);
                    foreach (var attribute in document.Descendants().SelectMany(e => e.Attributes()))
                        foreach (string word in attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)) open.Push(word);
                    ReadAhead[file] = document;
                }
                catch (Exception e) when (e is XmlException or IOException)
                {
                    continue;
                }
            }
        }
    }

    public static void Forget() => ReadAhead.Clear();

    /// <summary>Reads everything anew and answers every mistake.</summary>
    public static List<ContentFault> Check(ContentIndex index)
    {
        var faults = new List<ContentFault>();
        _checker = faults.Add;
        try
        {
            foreach (var file in index.Files) Load(file);
            foreach (var same in index.Files.Where(f => !f.IsTemplate).GroupBy(f => (f.RootElement, f.Id)).Where(g => g.Count() > 1))
                Report(new ContentFault(same.Last().Name, 0, $"{same.Key.Id} stands in {same.First().Name} too"));
            ContentRules.Run(faults.Add);
        }
        finally
        {
            _checker = null;
        }
        return faults;
    }

    private static SceneObject? LoadTemplate(ContentFile file, XElement element, ReadContext context)
    {
        var reader = new TemplateReader(context);
        var root = reader.Build(element, file.Id);
        // Known before its fields are read: screens may open each other.
        file.Loaded = root;
        reader.Finish(root);
        return root;
    }

    private static XDocument Parse(ContentFile file) => XDocument.Load(file.FullPath, LoadOptions.SetLineInfo);
}
