namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Design data of one piece of equipment. There is one of each at most.</summary>
public sealed class ItemDefinition : AbstractInstanceDefinitionKeyValueBased<ItemDefinition>, ICurrencyEquivalentOwner
{
    /// <summary>Weapon, armour or artifact.</summary>
    [Authored] public ItemCategory category;

    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Stands for what an artifact acts on.</summary>
    [Authored] public Sprite? targetIcon;

    /// <summary>The character that it is made for.</summary>
    [Authored] public CharacterDefinition? owner;

    /// <summary>The owner's grade from which its stats count.</summary>
    [Authored] public int gradeForMainOptions;

    /// <summary>The owner's grade from which its options count.</summary>
    [Authored] public int gradeForSubOptions;

    /// <summary>Its stats at level 0.</summary>
    [Authored] public GamePropertyAssetData[] specBase = [];

    /// <summary>Growth by level: 1.1 adds a tenth each.</summary>
    [Authored] public GamePropertyPromotionData[] specBonusOnLevelUp = [];

    /// <summary>Growth by grade: 1.1 adds a tenth each.</summary>
    [Authored] public GamePropertyPromotionData[] specBonusOnGradeUp = [];

    /// <summary>The grade that the test action gives.</summary>
    [Authored] public int initialGradeOnTestPickUp = 2;

    /// <summary>A second one becomes a currency.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>What a second one becomes; grades are paid with it.</summary>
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

    /// <summary>Gives the item to the player, for trying things out.</summary>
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
