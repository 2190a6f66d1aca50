/*
 * Plays both sides of a purchase check: Request sends an empty request through ValidationSystem,
 * and Validate, registered from start to destruction, answers it from the two text fields. The
 * callbacks then deduct the price or show the refusal. The fields are the only store of the
 * amounts, so each request reads them anew.
 */
namespace Corvane.EngineTools.GameEventSystemDemo;

public readonly record struct EventSystemTestRequest;

/// <summary>Asks whether there is enough gold for a price, and pays it.</summary>
public sealed class EventSystemDemo : Component, IValidationClient, IValidationAgent
{
    public TextField price = null!;
    public TextField gold = null!;
    public Label console = null!;

    /// <summary>
    /// Text that isn't a whole number, an empty field included, counts as 100.
    /// </summary>
    private int Price => int.TryParse(price.Text, out int amount) ? amount : 100;

    private int Gold => int.TryParse(gold.Text, out int amount) ? amount : 1000;

    public void Request() => ValidationSystem.Validate(this, new EventSystemTestRequest(),
        result =>
        {
            // Writing the field is the payment: 1000 less 400 leaves "600", which the next request
            // parses.
            gold.Text = $"{Gold - Price}";
            Show("blue", ValidationSystem.GetFirstSuccess(result).Message);
        },
        result => Show("red", ValidationSystem.GetFirstFail(result).Message));

    protected override void OnStart() => ValidationSystem.Register<EventSystemTestRequest>(this, Validate);

    protected override void OnDestroy() => ValidationSystem.Unregister<EventSystemTestRequest>(this, Validate);

    private bool Validate(EventSystemTestRequest request, out ValidationResult response)
    {
        // An exact match is enough: 400 gold buys at a price of 400.
        response = new ValidationResult(this, Gold >= Price, Gold < Price ? "Not enough gold" : "Purchase successful");
        return true;
    }

    private void Show(string colour, string message)
    {
        console.Text = $"<color={colour}>{message}</color>";
        Log.Info(message);
    }
}
