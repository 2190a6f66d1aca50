using System.Text;
using System.Text.Json;
using Corvane.EngineTools.TextSheetReader;

namespace Corvane.Halcyte.FactoryTypes;

public interface ISheetLoader
{
    void ImportSheets();
}

/// <summary>Reads sheets into row objects and keeps a log of the last load.</summary>
public abstract class AbstractSheetLoader : Component, ISheetLoader
{
    private static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    /// <summary>Whether each step is written to the log.</summary>
    [Authored] public bool logSteps;

    /// <summary>Whether each row is written to the log.</summary>
    [Authored] public bool logDetails;

    /// <summary>Paths of the sheets, in the order of reading; when left out, the sheet that has the name of the row's class.</summary>
    [Authored] public string[] sheetPaths = [];

    private readonly StringBuilder _logsBackup = new();

    /// <summary>Local time of the last load; empty after a failed one.</summary>
    public string lastSavedDateTime { get; private set; } = "";

    public IReadOnlyList<object> rowsBackup { get; private set; } = [];

    public string logsBackup => _logsBackup.ToString();

    /// <summary>Type of the row objects.</summary>
    internal abstract Type RowType { get; }

    public void ResetSheetPaths() => sheetPaths = GetDefaultSheetPaths();

    public abstract string[] GetDefaultSheetPaths();

    public abstract void ImportSheets();

    public void AppendLog(string message, bool isDetail)
    {
        if (isDetail ? logDetails : logSteps) Log.Info(message);
        _logsBackup.Append(message).Append('\n');
    }

    public void PrintRows() => Log.Info($"[AbstractSheetLoader.PrintRows]\n{logsBackup}\n{JsonSerializer.Serialize(rowsBackup, WithFields)}");

    /// <summary>Creates a row object from its cells. Empty cells become empty texts rather than null.</summary>
    internal static TSheetRow ToRow<TSheetRow>(IReadOnlyDictionary<string, string> cells) where TSheetRow : class, new()
    {
        var row = DictionaryToClassTypeConvertUtility.Convert<TSheetRow>(cells)!;
        foreach (var field in typeof(TSheetRow).GetFields())
            if (field.FieldType == typeof(string)) field.SetValue(row, field.GetValue(row) ?? "");
        return row;
    }

    /// <summary>Reads all sheets. The callback receives the sheet's path, the row's index over all sheets, and the row.</summary>
    protected void LoadSheets<TSheetRow>(Action? preProcessCallback, Action<string, int, TSheetRow>? processCallback, Action? postProcessCallback)
        where TSheetRow : class, new()
    {
        const string name = "AbstractSheetLoader.LoadSheets";
        try
        {
            var rows = new List<object>();
            _logsBackup.Clear();
            AppendLog($"[{name}] iterating... ({typeof(TSheetRow).Name})", false);
            preProcessCallback?.Invoke();
            foreach (string path in sheetPaths)
            {
                AppendLog($"[{name}] begin... ({path})", false);
                string text = Content.Text(path) ?? throw new FileNotFoundException($"[{name}] no sheet at {path}");
                var sheet = TextSheetObject.CreateFromTsv(path, text, true).Convert(ToRow<TSheetRow>);
                foreach (var row in sheet)
                {
                    rows.Add(row);
                    AppendLog($"[{name}][{rows.Count - 1}] {row}", true);
                    processCallback?.Invoke(path, rows.Count - 1, row);
                }
                AppendLog($"[{name}] done... ({path}, {sheet.Length} lines)", false);
            }
            postProcessCallback?.Invoke();
            AppendLog($"[{name}] iteration done... ({typeof(TSheetRow).Name}, {rows.Count} lines)", false);
            rowsBackup = rows;
            lastSavedDateTime = Device.LocalTime.ToString(CultureInfo.InvariantCulture);
        }
        catch
        {
            lastSavedDateTime = "";
            throw;
        }
    }

    /// <summary>Sets the default paths if there are none. Overrides with further defaults call it first.</summary>
    protected override void OnReset()
    {
        if (sheetPaths.Length == 0) ResetSheetPaths();
    }
}

/// <summary>
/// A sheet loader that keeps the objects created from its rows, in order. It reads the sheets when it is created. <see cref="Instance"/> is
/// the loader that was created last.
/// </summary>
public abstract class AbstractSheetLoader<TSheetLoader, TSheetRow, TSheetObject> : AbstractSheetLoader
    where TSheetLoader : AbstractSheetLoader<TSheetLoader, TSheetRow, TSheetObject>
    where TSheetRow : class, new()
{
    private readonly List<TSheetObject> _sheetObjects = [];

    static AbstractSheetLoader() => World.Resetting += static () => Instance = null!;

    public static TSheetLoader Instance { get; private set; } = null!;

    public IReadOnlyList<TSheetObject> SheetObjects => _sheetObjects;

    internal sealed override Type RowType => typeof(TSheetRow);

    public override string[] GetDefaultSheetPaths() => ["sheets/" + typeof(TSheetRow).Name];

    public override void ImportSheets()
    {
        AppendLog($"[{GetType().Name}.ImportSheets] begin...", false);
        _sheetObjects.Clear();
        LoadSheets<TSheetRow>(BeforeAddSheetObjects, AddSheetObject, AfterAddSheetObjects);
        AppendLog($"[{GetType().Name}.ImportSheets] done...", false);
    }

    protected override void OnCreate()
    {
        Instance = (TSheetLoader)this;
        ImportSheets();
    }

    protected abstract void BeforeAddSheetObjects();

    protected abstract TSheetObject CreateSheetObject(TSheetRow row);

    protected abstract void AfterAddSheetObjects();

    private void AddSheetObject(string path, int index, TSheetRow row) => _sheetObjects.Add(CreateSheetObject(row));
}
