using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// State that is shared while one file is read: where its mistakes are reported, and the actions that wait until later objects are ready.
/// </summary>
internal sealed class ReadContext(ContentFile file)
{
    private readonly List<Action> _later = [];
    private readonly List<Action> _whenLoaded = [];
    private readonly List<Action> _last = [];

    public void Fault(XObject at, string message)
    {
        // The text of a shared part's parameter comes from the file that includes the part.
        while (at.Annotation<XAttribute>() is { } given) at = given;
        var top = at as XElement ?? at.Parent;
        while (top?.Parent != null) top = top.Parent;
        var source = top?.Annotation<ContentFile>() ?? file;
        ContentLoader.Report(new ContentFault(source.Name, at is IXmlLineInfo line ? line.LineNumber : 0, message));
    }

    /// <summary>Runs the action when all objects and components of the file have been created.</summary>
    public void Later(Action action) => _later.Add(action);

    /// <summary>Runs the action when the assets that the file refers to have their fields.</summary>
    public void WhenLoaded(Action action) => _whenLoaded.Add(action);

    /// <summary>Runs the action when all fields are set.</summary>
    public void Last(Action action) => _last.Add(action);

    public void FindReferences() => Run(_later);

    public void Finish()
    {
        Run(_whenLoaded);
        Run(_last);
    }

    /// <summary>
    /// Runs code of the authored classes. If it throws, that is reported as a mistake in the file, and reading continues.
    /// </summary>
    public void Try(XObject at, Action action) => Try<object>(at, () =>
    {
        action();
        return null;
    });

    public T? Try<T>(XObject at, Func<T?> action) where T : class
    {
        try
        {
            return action();
        }
        catch (Exception e)
        {
            Fault(at, WordsOf(e.InnerException ?? e));
            return null;
        }
    }

    /// <summary>
    /// Returns the exception's message. If the mistake is in the code and not in the file, the place in the code is added.
    /// </summary>
    private static string WordsOf(Exception e) =>
        e is NullReferenceException or IndexOutOfRangeException or InvalidCastException ? $"{e.Message} {e.StackTrace?.Split('\n')[0].Trim()}" : e.Message;

    /// <summary>Runs all actions, also those that are added meanwhile. One that throws doesn't stop the others.</summary>
    private void Run(List<Action> actions)
    {
        for (int i = 0; i < actions.Count; i++)
        {
            try
            {
                actions[i]();
            }
            catch (Exception e)
            {
                ContentLoader.Report(new ContentFault(file.Name, 0, WordsOf(e)));
            }
        }
        actions.Clear();
    }
}
