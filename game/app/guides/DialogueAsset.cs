namespace Stellan.Beta;

/// <summary>A tale of the story. It is unlocked by a goal, gives one reward, and can be read as often as the player likes.</summary>
public sealed class DialogueAsset : AbstractAsset
{
    /// <summary>Position among all tales.</summary>
    [Authored] public int index;

    /// <summary>The lines in the order in which they are read.</summary>
    [Authored] public List<Dialogue> dialogue = [];

    /// <summary>Currency of the reward.</summary>
    [Authored(Required = true)] public CurrencyDefinition reward;

    /// <summary>Amount of the reward, which is given once.</summary>
    [Authored(Min = 1)] public int rewardAmount;

    /// <summary>Icon next to the tale's name in the list.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text key of the name.</summary>
    [Authored, TextKey] public string nameKey = "";

    /// <summary>Text key of the description.</summary>
    [Authored, TextKey] public string descriptionKey = "";

    public override string ID => Id;

    public DialogueAssetInstance GetAssetInstance() => new(this);
}
