/*
 * Turns tab-separated text into TsvSampleData rows and joins their ToString results in a label.
 * The label must be set before the component starts, because OnStart clears it.
 */
using Corvane.EngineTools.TextSheetReader;

namespace Corvane.EngineTools.TextSheetReaderDemo;

public sealed class TsvSampleData
{
    /// <summary>
    /// The field names match the sheet's column headers.
    /// </summary>
    public int Step;
    public int WaveCount;
    public int EnemyCountPerWave;
    public BigInteger EnemyHealth;

    /// <summary>
    /// The invariant culture fixes the comma as group separator, so 1200 reads "1,200" on every
    /// machine.
    /// </summary>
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
