using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Creates one object for each content file, at its first use. Objects are created as soon as something refers to them, and their fields
/// are set later from queues, so that objects can refer to each other in a circle and long chains of references don't overflow the stack.
/// Assets get their fields first, each after the assets that it refers to. Templates follow, because the setters of their components may
/// read from assets.
/// </summary>
internal static class ContentLoader
{
    private static readonly ConcurrentDictionary<ContentFile, XDocument> ReadAhead = new();
    private static readonly Stack<Action> Assets = [];
    private static readonly Queue<Action> Templates = [];
    private static readonly Queue<Action> Stores = [];

    private static Action<ContentFault>? _checker;

    /// <summary>
    /// Whether the content check is running. Mistakes are then collected instead of logged, and the content rules apply to everything that
    /// is read.
    /// </summary>
    public static bool IsChecking => _checker != null;

    public static void Report(ContentFault fault)
    {
        if (_checker != null) _checker(fault);
        else Log.Error($"[{nameof(Content)}] {fault}");
    }

    /// <summary>
    /// Returns the file's asset or the root object of its template, whose fields are set when <see cref="Complete"/> returns. Returns null
    /// if the file can't be used, which is reported only once.
    /// </summary>
    public static object? Refer(ContentFile file)
    {
        if (!file.IsRead)
        {
            file.IsRead = true;
            if (ReadElement(file) is { } root)
            {
                if (file.IsTemplate) MakeTemplate(file, root);
                else MakeAsset(file, root);
            }
        }
        if (file.Fill != null) Assets.Push(file.Fill);
        return file.Loaded;
    }

    public static void Complete()
    {
        while (Assets.TryPop(out var step) || Templates.TryDequeue(out step) || Stores.TryDequeue(out step)) step();
    }

    /// <summary>Returns the file's first element, a separate one for each caller; null if the file can't be read.</summary>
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

    /// <summary>
    /// Parses a file and all files that its attributes name. Runs on any thread. Mistakes are reported only when the files are loaded.
    /// </summary>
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

    public static void Forget()
    {
        ReadAhead.Clear();
        Assets.Clear();
        Templates.Clear();
        Stores.Clear();
    }

    /// <summary>Reads all files of the index and returns all mistakes in them.</summary>
    public static List<ContentFault> Check(ContentIndex index)
    {
        var faults = new List<ContentFault>();
        _checker = faults.Add;
        try
        {
            foreach (var file in index.Files) Refer(file);
            Complete();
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

    /// <summary>Creates a template from an element that comes from no content file.</summary>
    public static void Make(ContentFile file, XElement root)
    {
        root.AddAnnotation(file);
        MakeTemplate(file, root);
    }

    private static void MakeAsset(ContentFile file, XElement root)
    {
        var context = new ReadContext(file);
        if (ContentTypes.Find(root.Name.LocalName, typeof(Asset), "kind of asset", out string why) is not { } type)
        {
            context.Fault(root, why);
            return;
        }
        if (context.Try(root, () => (Asset)AuthoredType.Of(type).Create()) is not { } asset) return;
        asset.Id = file.Id;
        file.Loaded = asset;
        file.Fill = () =>
        {
            // This action is queued for each reference to the asset, but the fields are set only once.
            if (file.Fill == null) return;
            file.Fill = null;
            Assets.Push(() => context.Try(root, asset.OnLoaded));
            context.Try(root, () => new RecordReader(context, null).Fill(asset, root));
            context.Finish();
        };
    }

    private static void MakeTemplate(ContentFile file, XElement root)
    {
        var context = new ReadContext(file);
        var template = new TemplateReader(context).Build(root, file.Id);
        file.Loaded = template;
        if (template == null) return;
        Templates.Enqueue(() =>
        {
            foreach (var component in template.AllBelow<Component>()) component.Reset();
            context.FindReferences();
            Stores.Enqueue(context.Finish);
        });
    }

    private static XDocument Parse(ContentFile file) => XDocument.Load(file.FullPath, LoadOptions.SetLineInfo);
}
