/*
 * Buys at a price of 400 with 1000 gold until the money runs out: 600, then 200, then a refusal.
 */
using Corvane.EngineTools.GameEventSystemDemo;

namespace Scenes.Toolkit;

public sealed class PurchaseScene : PartsScene
{
    public PurchaseScene()
    {
        var demo = new EventSystemDemo { price = AddField("Price", "400"), gold = AddField("Gold", "1000"), console = AddLabel("Console") };
        AddButton("Buy", demo.Request);
        Screen.Add(demo);
        AddStep("Buy", () => Tap("Buy"));
        AddStep("Buy again", () => Tap("Buy"));
        AddCheck("200 are left", () => demo.gold.Text == "200");
        AddStep("Buy a third time", () => Tap("Buy"));
        // The gold must be unchanged too, since a refused purchase may not deduct anything.
        AddCheck("the gold falls short", () => demo.gold.Text == "200" && demo.console.Text == "<color=red>Not enough gold</color>");
    }
}
