using Corvane.EngineTools.TextSheetReader;
using Wendmoor.Fablewick.Checks;
using Cells = System.Collections.Generic.IReadOnlyDictionary<string, string>;

[assembly: ContentSetup(typeof(SheetRules))]

namespace Wendmoor.Fablewick.Checks;

/// <summary>A row of a sheet, with its file and line.</summary>
internal sealed record SheetRow<TRow>(TRow Row, string File, int Line)
{
    public ContentFault Fault(string message) => new(File, Line, message);
}

/// <summary>
/// The content check's rules for sheets. A column's name determines what its cells contain: "StageId" stands for a stage, "StageLevel" in
/// the same place for a level of that stage, and names that end with "Key" stand for text keys.
/// </summary>
internal static class SheetRules
{
    private static readonly (string Column, Func<string, bool> Exists)[] Names =
    [
        ("StageId", static id => FindStage(id) != null),
        ("SlotId", Exists<GameSlotDefinition>),
        ("NodeId", Exists<NodeDefinition>),
        ("ContinentId", Exists<Continent>),
        ("CurrencyId", Exists<CurrencyDefinition>),
        ("ElementId", Exists<Element>),
    ];

    static SheetRules() => ContentRules.Add<AbstractSheetLoader>(static (AbstractSheetLoader loader, Action<ContentFault> report) =>
    {
        foreach (string path in loader.sheetPaths.Length > 0 ? loader.sheetPaths : loader.GetDefaultSheetPaths())
            foreach (var row in Read(path, loader.RowType, report)) CheckCells(row, loader.RowType, report);
    });

    /// <summary>
    /// Returns the rows of the sheet with the name of their class, and of its parts, whose names have an addition after a dot. Rows that
    /// can't be read are left out.
    /// </summary>
    public static IEnumerable<SheetRow<TRow>> Rows<TRow>() where TRow : class, new() =>
        from path in Content.Texts("sheets")
        where Path.GetFileName(path).Split('.')[0] == typeof(TRow).Name
        from row in Read(path, typeof(TRow), static _ => { })
        where typeof(TRow).GetFields().All(f => !row.Row.TryGetValue(f.Name, out string? cell) || TryParse(cell, f.FieldType, out _))
        select new SheetRow<TRow>(AbstractSheetLoader.ToRow<TRow>(row.Row), row.File, row.Line);

    /// <summary>Returns the last level of a stage; -1 if it has none.</summary>
    public static int GetLastLevel(GameStageDefinition stage) =>
        stage.computeLevels ? stage.computeLevelLimit : Rows<GameStageLevelTable>().Where(r => r.Row.StageId == stage.Id).Select(static r => r.Row.StageLevel).DefaultIfEmpty(-1).Max();

    private static List<SheetRow<Cells>> Read(string path, Type type, Action<ContentFault> report)
    {
        string file = path + ".tsv";
        if (Content.Text(path) is not { } text)
        {
            report(new ContentFault(file, 0, "There is no such sheet"));
            return [];
        }
        try
        {
            var sheet = TextSheetObject.CreateFromTsv(path, text, true);
            foreach (string column in sheet.Header ?? [])
                if (type.GetField(column) == null) report(new ContentFault(file, 1, $"Nothing reads the column {column}"));
            return [.. sheet.Convert(static (Cells cells) => cells).Select((cells, i) => new SheetRow<Cells>(cells, file, i + 2))];
        }
        catch (ArgumentException e)
        {
            report(new ContentFault(file, 0, e.Message));
            return [];
        }
    }

    private static void CheckCells(SheetRow<Cells> row, Type type, Action<ContentFault> report)
    {
        foreach (var (column, cell) in row.Row)
        {
            if (type.GetField(column) is not { } field) continue;
            if (!TryParse(cell, field.FieldType, out object? value)) report(row.Fault($"{column} can't be \"{cell}\""));
            else if (value is int and < 0 or float and < 0) report(row.Fault($"{column} is below 0"));
            else if (cell == "") continue;
            else if (column.EndsWith("Key", StringComparison.Ordinal)) TextRules.TellMissing(cell, message => report(row.Fault(message)));
            else if (Array.Find(Names, n => column.Contains(n.Column, StringComparison.Ordinal)) is { Exists: { } exists } && !exists(cell)) report(row.Fault($"{column} names no {cell}"));
            else if (column.Contains("StageId", StringComparison.Ordinal)) CheckLevel(row, column.Replace("StageId", "StageLevel", StringComparison.Ordinal), FindStage(cell)!, report);
        }
    }

    private static void CheckLevel(SheetRow<Cells> row, string column, GameStageDefinition stage, Action<ContentFault> report)
    {
        if (row.Row.TryGetValue(column, out string? cell) && TryParse(cell, typeof(int), out object? level) && (int)level! > GetLastLevel(stage))
            report(row.Fault($"{column} is {level}, but {stage.Id} ends with {GetLastLevel(stage)}"));
    }

    private static bool TryParse(string cell, Type type, out object? value)
    {
        try
        {
            value = SimpleParseUtility.Parse(cell, type.Name);
            return true;
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            value = null;
            return false;
        }
    }

    private static GameStageDefinition? FindStage(string id) => Content.All<GameStageDefinition>().FirstOrDefault(s => s.Id == id);

    private static bool Exists<T>(string id) where T : Asset => Content.All<T>().Any(a => a.Id == id);
}
