using System.Text;
using Services;

namespace Wendmoor.Fablewick;

public static class BackEndExtensions
{
    /// <summary>Writes what a row or log entry holds, a line a column, and answers that text.</summary>
    public static string Log(this BackendParam param)
    {
        var text = new StringBuilder("testing param...\n");
        foreach (var (key, value) in param) text.Append(key).Append(" = ").Append(value).Append('\n');
        Engine.Log.Info(text.ToString());
        return text.ToString();
    }
}
