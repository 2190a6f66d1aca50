using Corvane.EngineTools.GameEventSystem;
using Engine;

namespace Scenes.Toolkit;

public readonly record struct EventSystemTestRequest;

/// <summary>Asks whether the gold covers a price, and pays it.</summary>
public sealed class EventSystemDemo : Component, IValidationClient, IValidationAgent
{
    public TextField price = null!;
    public TextField gold = null!;
    public Label console = null!;

    private int Price => int.TryParse(price.Text, out int amount) ? amount : 100;

    private int Gold => int.TryParse(gold.Text, out int amount) ? amount : 1000;

    public void Request() => ValidationSystem.Validate(this, new EventSystemTestRequest(),
        result =>
        {
            gold.Text = $"{Gold - Price}";
            Show("blue", ValidationSystem.GetFirstSuccess(result).Message);
        },
        result => Show("red", ValidationSystem.GetFirstFail(result).Message));

    protected override void OnStart() => ValidationSystem.Register<EventSystemTestRequest>(this, Validate);

    protected override void OnDestroy() => ValidationSystem.Unregister<EventSystemTestRequest>(this, Validate);

    private bool Validate(EventSystemTestRequest request, out ValidationResult response)
    {
        response = new ValidationResult(this, Gold >= Price, Gold < Price ? "Not enough gold" : "Purchase successful");
        return true;
    }

    private void Show(string colour, string message)
    {
        console.Text = $"<color={colour}>{message}</color>";
        Log.Info(message);
    }
}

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
        AddCheck("the gold falls short", () => demo.gold.Text == "200" && demo.console.Text == "<color=red>Not enough gold</color>");
    }
}
