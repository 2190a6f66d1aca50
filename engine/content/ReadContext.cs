using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>What reading one file shares: where faults go, and the references that wait until the whole tree stands.</summary>
internal sealed class ReadContext(ContentFile file, Action<ContentFault> report)
{
    private readonly List<Action> _later = [];

    public ContentFile File => file;

    public void Fault(XObject at, string message) =>
        report(new ContentFault(file.ContentPath + ".xml", at is IXmlLineInfo line ? line.LineNumber : 0, message));

    /// <summary>Runs when all objects and components of the file are made.</summary>
    public void Later(Action action) => _later.Add(action);

    public void Finish()
    {
        for (int i = 0; i < _later.Count; i++) _later[i]();
        _later.Clear();
    }
}
