/*
 * Holds three separate benches: messages on the bus beside a plain event, the lookup of a text,
 * and the reading of a large sheet. Each prepares its input before the clock starts and leaves the
 * timing to Figures.Measure. The bus with 1000 receivers is the one case with a budget.
 */
using System.Numerics;
using System.Text;
using Corvane.EngineTools.GameEventSystem;
using Corvane.EngineTools.LocalizationSystem;
using Corvane.EngineTools.TextSheetReader;

namespace Bench;

/// <summary>Measures the message bus compared with a plain event, the lookup of a text, and a large sheet.</summary>
public static class ToolkitBench
{
    /// <summary>
    /// With 1000 repeats in a run, the printed milliseconds are also the microseconds of a single
    /// one.
    /// </summary>
    private const int Repeats = 1000;

    private static event Func<Amount, bool>? PlainEvent;

    private readonly record struct Amount(int Value);

    private sealed class Receiver : IPingReceiver
    {
        public long Sum { get; private set; }

        public bool Take(Amount amount)
        {
            Sum += amount.Value;
            return true;
        }
    }

    /// <summary>
    /// The fields bear the names of the columns in Sheets, so a change of one needs the same change
    /// in the other.
    /// </summary>
    private sealed class Row
    {
        public string? Id = "";
        public int Level = 1;
        public int Health = 1;
        public float Factor = 1;
        public BigInteger Cost = 1;
        public string? Note = "";
    }

    [Bench("bus")]
    public static void Bus()
    {
        var receivers = new List<Receiver>();
        // The counts must rise, since the loop below adds just the missing receivers: 1, then 99,
        // then 900.
        foreach (int count in new[] { 1, 100, 1000 })
        {
            while (receivers.Count < count)
            {
                var receiver = new Receiver();
                receivers.Add(receiver);
                // The same receivers take part in both ways, so that the two figures can be
                // compared.
                PingSystem.Listen<Amount>(receiver, receiver.Take);
                PlainEvent += receiver.Take;
            }
            Figures.Measure($"{Repeats} messages to {count} receivers", static () =>
            {
                // With 1000 receivers, a run makes a million calls, so the budget of 10 ms leaves
                // 10 ns for each.
                for (int i = 0; i < Repeats; i++) PingSystem.Ping(null, new Amount(i));
            }, count == 1000 ? 10 : double.PositiveInfinity, warmUp: 2000);
            Figures.Measure($"{Repeats} plain events to {count}", static () =>
            {
                for (int i = 0; i < Repeats; i++) PlainEvent!(new Amount(i));
            }, warmUp: 2000);
        }
        var late = new Receiver();
        Figures.Measure($"{Repeats} times listen and unlisten beside 1000", () =>
        {
            for (int i = 0; i < Repeats; i++)
            {
                PingSystem.Listen<Amount>(late, late.Take);
                // Here late.Take is another delegate than above, but delegates with the same
                // target and method are equal. The number of listeners is thus the same after each
                // turn.
                PingSystem.Unlisten<Amount>(late, late.Take);
            }
        });
        // The event is static and would otherwise keep all receivers alive after the bench.
        PlainEvent = null;
    }

    [Bench("texts")]
    public static void Texts()
    {
        var sheet = new StringBuilder("Key\tKorean\tEnglish\n");
        for (int i = 0; i < 10_000; i++) sheet.Append($"Key{i}\t글 {i}\tText {i}\n");
        Localization.InitializeByTexts([sheet.ToString()], null);
        Figures.Measure($"{Repeats} texts looked up", static () =>
        {
            // This key stands in the middle of the 10,000, so a search from either end would show
            // in the time.
            for (int i = 0; i < Repeats; i++) Localization.Get("Key5000");
        });
    }

    [Bench("sheets")]
    public static void Sheets()
    {
        const int rows = 10_000;
        var sheet = new StringBuilder("Id\tLevel\tHealth\tFactor\tCost\tNote\n");
        // The costs soon exceed an int: row 9999 holds 9999 and twelve zeros. The factors go up in
        // eighths, so row 3 has 0.375.
        for (int i = 0; i < rows; i++) sheet.Append($"stage-{i}\t{i}\t{i * 17}\t{i / 8f}\t{i}000000000000\tnothing special\n");
        string text = sheet.ToString();
        Figures.Measure($"a sheet of {rows} rows read", () => TextSheetObject.CreateFromTsv("Rows", text, true), runs: 30, warmUp: 10);
        // Reads the sheet again, too, so the conversion alone is the difference from the figure
        // before: 30 ms after 20 ms means 10.
        Figures.Measure("and turned into objects", () => TextSheetObject.CreateFromTsv("Rows", text, true).Convert<Row>(), runs: 30, warmUp: 10);
    }
}
