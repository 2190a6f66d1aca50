namespace Corvane.Halcyte.FactoryTypes;

public static class LoadoutSaveData
{
    public const string IsUnlockedKey = "u";
}

/// <summary>Design data of a loadout.</summary>
public sealed class LoadoutDefinition : AbstractInstanceDefinitionKeyValueBased<LoadoutDefinition>
{
    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Lanes that can exchange parties with the loadout.</summary>
    [Authored] public GameSlotDefinition[] targetSlots = [];

    /// <summary>Rules for the exchange of parties with lanes.</summary>
    [Authored(Required = true)] public LoadoutApplierAsset applier;

    /// <summary>Whether the loadout can be used from the start.</summary>
    [Authored] public bool isUnlocked;

    /// <summary>Number of places.</summary>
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

/// <summary>Moves parties between loadouts and lanes, and tells the player if that isn't possible.</summary>
public abstract class LoadoutApplierAsset : Asset
{
    /// <summary>Fills vacant places with characters that the player owns.</summary>
    public abstract void AutoFillLoadout(Loadout loadout, Predicate<Character>? filter);

    public abstract void SaveLoadoutFromTargetSlot(Loadout loadout, GameSlot targetSlot);

    /// <summary>Returns false if the party couldn't be moved.</summary>
    public abstract bool LoadLoadoutToTargetSlot(Loadout loadout, GameSlot targetSlot);

    public abstract void SaveLoadoutFromTargetList(Loadout loadout, IReadOnlyList<string?> targetList);
}
