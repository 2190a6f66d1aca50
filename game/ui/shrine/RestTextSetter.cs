namespace Stellan.Beta;

/// <summary>Says what would be left of a bound amount after paying from it, and something else while it doesn't suffice.</summary>
public sealed class RestTextSetter : AbstractSetter
{
    /// <summary>The label on the same object when left out.</summary>
    [Authored] public Label? reference;

    /// <summary>What is paid.</summary>
    [Authored(Min = 0)] public int cost;

    /// <summary>Gets what is left; and what is said while there isn't enough.</summary>
    [Authored(Required = true), TextKey] public string restKey = "", shortKey = "";

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (to is int amount && amount >= cost) reference!.SetKey(restKey, amount - cost);
        else reference!.SetKey(shortKey);
    }
}
