using System.Globalization;
using System.Numerics;
using Corvane.EngineTools.TextSheetReader;
using Engine;

namespace Scenes.Toolkit;

public sealed class TsvSampleData
{
    public int Step;
    public int WaveCount;
    public int EnemyCountPerWave;
    public BigInteger EnemyHealth;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"step = {Step} waveCount = {WaveCount} enemyCountPerWave = {EnemyCountPerWave}\nenemyHealth = {EnemyHealth:N0}\n\n");
}

/// <summary>Shows a sheet's rows as text.</summary>
public sealed class TextSheetReaderDemo : Component
{
    public string textAsset = "";
    public Label label = null!;

    public void LoadTextAsset()
    {
        var rows = TextSheetObject.CreateFromTsv(nameof(textAsset), textAsset, true).Convert<TsvSampleData>();
        label.Text = string.Concat(rows.Select(static row => row + "\n"));
        Log.Info("[TextSheetReaderDemo.LoadTextAsset] Test Done!");
    }

    public void ResetDisplay() => label.Text = "";

    protected override void OnStart() => ResetDisplay();
}

public sealed class SheetScene : PartsScene
{
    private const string Sheet = "Step\tWaveCount\tEnemyCountPerWave\tEnemyHealth\n1\t3\t4\t1200\n2\t3\t5\t98765432109876543210\n";

    public SheetScene()
    {
        var demo = new TextSheetReaderDemo { textAsset = Sheet };
        AddButton("Read", demo.LoadTextAsset);
        AddButton("Clear", demo.ResetDisplay);
        demo.label = AddLabel("Rows");
        Screen.Add(demo);
        AddStep("Read", () => Tap("Read"));
        AddCheck("both rows are shown", () => demo.label.Text.Contains("98,765,432,109,876,543,210", StringComparison.Ordinal));
        AddStep("Clear", () => Tap("Clear"));
        AddCheck("nothing is shown", () => demo.label.Text == "");
    }
}
