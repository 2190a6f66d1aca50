namespace Stellan.Beta;

/// <summary>Says how much of a bound amount would be left after a payment, or that the amount isn't enough.</summary>
public sealed class RestTextSetter : AbstractSetter
{
    /// <summary>Shows the words. When left out, the label on the same object.</summary>
    [Authored] public Label? reference;

    /// <summary>Amount of the payment.</summary>
    [Authored(Min = 0)] public int cost;

    /// <summary>Text keys for what would be left, and for an amount that isn't enough.</summary>
    [Authored(Required = true), TextKey] public string restKey = "", shortKey = "";

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (to is int amount && amount >= cost) reference!.SetKey(restKey, amount - cost);
        else reference!.SetKey(shortKey);
    }
}
