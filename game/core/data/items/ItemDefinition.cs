namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Design data of a piece of equipment. A player has at most one of each.</summary>
public sealed class ItemDefinition : AbstractInstanceDefinitionKeyValueBased<ItemDefinition>, ICurrencyEquivalentOwner
{
    /// <summary>Weapon, armour or artifact.</summary>
    [Authored] public ItemCategory category;

    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Icon of what an artifact affects.</summary>
    [Authored] public Sprite? targetIcon;

    /// <summary>Character to which the item belongs.</summary>
    [Authored] public CharacterDefinition? owner;

    /// <summary>Grade of the owner from which the item's stats apply.</summary>
    [Authored] public int gradeForMainOptions;

    /// <summary>Grade of the owner from which the item's options apply.</summary>
    [Authored] public int gradeForSubOptions;

    /// <summary>Stats at level 0.</summary>
    [Authored] public GamePropertyAssetData[] specBase = [];

    /// <summary>Factors by which each level raises the stats: 1.1 adds a tenth.</summary>
    [Authored] public GamePropertyPromotionData[] specBonusOnLevelUp = [];

    /// <summary>Factors by which each grade raises the stats: 1.1 adds a tenth.</summary>
    [Authored] public GamePropertyPromotionData[] specBonusOnGradeUp = [];

    /// <summary>Grade of an item that the test action adds.</summary>
    [Authored] public int initialGradeOnTestPickUp = 2;

    /// <summary>Whether further copies of the item turn into a currency.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>Currency into which further copies turn, and which pays for grades.</summary>
    [Authored] public CurrencyDefinition? currencyEquivalent;

    public override string TypeName => "Item";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Item.{Id}.Name";
    public override string DescKey => $"Item.{Id}.Desc";
    public string LevelUpMessageFormatKey => "System.Item.LevelUpMessageFormat";
    public bool HasCurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent) != null;
    public CurrencyDefinition? CurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent)?.currencyEquivalent;

    public UserDataChunkItem CreateSaveData(int level, int grade)
    {
        var snapshot = ItemSnapshot.Dummy;
        snapshot.Reset();
        (snapshot.Definition, snapshot.Level, snapshot.Grade) = (this, level, grade);
        return ItemSaveDataExtensions.Export(snapshot);
    }

    /// <summary>Gives the item to the player, for testing.</summary>
    internal void TestPickUp()
    {
        var say = App.Instance.SystemMessagePlayer!;
        if (!App.Instance.IsPlaying) say.Invoke("Game Not Playing...");
        else if (ItemFactory.Instance.Instances.ContainsKey(Id)) say.Invoke("Duplicate Exists...");
        else
        {
            var result = ItemFactory.Instance.CreateInstance(CreateSaveData(0, initialGradeOnTestPickUp), out _);
            say.Invoke(result.IsSuccess ? $"Created: {Localization.Get(NameKey)}" : result.Message);
        }
    }
}
