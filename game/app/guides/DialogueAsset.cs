namespace Stellan.Beta;

/// <summary>A tale: released by a goal, paid once, and read as often as one likes.</summary>
public sealed class DialogueAsset : AbstractAsset
{
    /// <summary>Its place among all tales.</summary>
    [Authored] public int index;

    /// <summary>Its lines, in the order in which they are read.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    /// <summary>What the first reading pays.</summary>
    [Authored(Required = true)] public CurrencyDefinition reward;

    /// <summary>How much the player gets for reading it, once.</summary>
    [Authored(Min = 1)] public int rewardAmount;

    /// <summary>Stands beside the tale's name in the list.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text key: what it is called.</summary>
    [Authored, TextKey] public string nameKey = "";

    /// <summary>Text key: what it is about.</summary>
    [Authored, TextKey] public string descriptionKey = "";

    public override string ID => Id;

    public DialogueAssetInstance GetAssetInstance() => new(this);
}
