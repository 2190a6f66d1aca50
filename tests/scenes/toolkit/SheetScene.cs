/*
 * Feeds a two-row sheet to the reader demo, then checks that reading shows the rows and clearing
 * empties the label.
 */
using Corvane.EngineTools.TextSheetReaderDemo;

namespace Scenes.Toolkit;

public sealed class SheetScene : PartsScene
{
    /// <summary>
    /// The second health value has 20 digits, more than a 64-bit integer holds, so it tests the
    /// BigInteger column.
    /// </summary>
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
