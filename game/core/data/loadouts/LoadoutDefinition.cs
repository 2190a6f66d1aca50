namespace Corvane.Halcyte.FactoryTypes;

public static class LoadoutSaveData
{
    public const string IsUnlockedKey = "u";
}

/// <summary>Design data of one place to keep a party.</summary>
public sealed class LoadoutDefinition : AbstractInstanceDefinitionKeyValueBased<LoadoutDefinition>
{
    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>The lanes that it works with.</summary>
    [Authored] public GameSlotDefinition[] targetSlots = [];

    /// <summary>The rules that move parties.</summary>
    [Authored(Required = true)] public LoadoutApplierAsset applier;

    /// <summary>It can be used from the first day on.</summary>
    [Authored] public bool isUnlocked;

    /// <summary>How many places it has.</summary>
    [Authored] public int rosterLimit;

    public override string TypeName => "Loadout";
    public override Sprite? Icon => icon;
    public override string NameKey => $"{Id}.Name";
    public override string DescKey => $"{Id}.Desc";
    public string NotUnlockedMessageKey => "System.Loadout.NotUnlocked";
    public string UnlockConditionMessageKey => "System.Loadout.UnlockCondition";
    public string NoCharacterMessageKey => "System.Loadout.NoCharacter";
    public string IsFullKey => "System.Loadout.IsFull";
    public string WrongCharacterMessageKey => "System.Loadout.WrongCharacter";
    public IReadOnlyList<GameSlotDefinition> TargetSlots => targetSlots;
    public LoadoutApplierAsset Applier => applier;

    public UserDataChunkItem CreateSaveData()
    {
        var item = UserDataChunkItem.CreateItem(Id);
        for (int i = 0; i < rosterLimit; i++) item.ls.Add("");
        return item;
    }

    internal void TestToggleUnlock()
    {
        if (LoadoutFactory.Instance?.Instances.GetValueOrDefault(Id) is { } loadout) loadout.SetIsUnlocked(!loadout.IsUnlocked);
    }
}

/// <summary>Moves parties between loadouts and lanes. It says itself why something can't be done.</summary>
public abstract class LoadoutApplierAsset : Asset
{
    /// <summary>Fills vacant places with owned characters.</summary>
    public abstract void AutoFillLoadout(Loadout loadout, Predicate<Character>? filter);

    public abstract void SaveLoadoutFromTargetSlot(Loadout loadout, GameSlot targetSlot);

    /// <summary>False when it refused.</summary>
    public abstract bool LoadLoadoutToTargetSlot(Loadout loadout, GameSlot targetSlot);

    public abstract void SaveLoadoutFromTargetList(Loadout loadout, IReadOnlyList<string?> targetList);
}
