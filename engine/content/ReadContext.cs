using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>What reading one file shares: where faults lie, and the work that waits until the whole tree stands.</summary>
internal sealed class ReadContext(ContentFile file)
{
    private readonly List<Action> _later = [];
    private readonly List<Action> _whenLoaded = [];
    private readonly List<Action> _last = [];

    public void Fault(XObject at, string message)
    {
        // The text of a part's parameter stands in the file that includes the part.
        while (at.Annotation<XAttribute>() is { } given) at = given;
        var top = at as XElement ?? at.Parent;
        while (top?.Parent != null) top = top.Parent;
        var source = top?.Annotation<ContentFile>() ?? file;
        ContentLoader.Report(new ContentFault(source.Name, at is IXmlLineInfo line ? line.LineNumber : 0, message));
    }

    /// <summary>Runs when all objects and components of the file are made.</summary>
    public void Later(Action action) => _later.Add(action);

    /// <summary>Runs when the assets that the file refers to have their fields.</summary>
    public void WhenLoaded(Action action) => _whenLoaded.Add(action);

    /// <summary>Runs when all fields are set.</summary>
    public void Last(Action action) => _last.Add(action);

    public void FindReferences() => Run(_later);

    public void Finish()
    {
        Run(_whenLoaded);
        Run(_last);
    }

    /// <summary>Code of the authored classes may throw; that is a fault of the file and ends nothing else.</summary>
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

    /// <summary>What is a mistake of the code and not of the file says where it is.</summary>
    private static string WordsOf(Exception e) =>
        e is NullReferenceException or IndexOutOfRangeException or InvalidCastException ? $"{e.Message} {e.StackTrace?.Split('\n')[0].Trim()}" : e.Message;

    /// <summary>What an action adds runs too; one that throws holds up no other.</summary>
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
