using System.Text;
using Services;

namespace Wendmoor.Fablewick;

public static class BackEndExtensions
{
    /// <summary>Writes the columns of a row or log entry to the log, one per line, and returns the text.</summary>
    public static string Log(this BackendParam param)
    {
        var text = new StringBuilder("testing param...\n");
        foreach (var (key, value) in param) text.Append(key).Append(" = ").Append(value).Append('\n');
        Engine.Log.Info(text.ToString());
        return text.ToString();
    }
}
