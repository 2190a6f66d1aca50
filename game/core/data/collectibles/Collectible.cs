namespace Corvane.Halcyte.FactoryTypes;

public static class CollectibleSaveData
{
    public const string IsUnlockedKey = "u";
    public const string Levelkey = "l";
    public const string StackKey = "s";
    public const string StackTotalKey = "st";
}

/// <summary>The player's progress with one collectible: the stacks gathered so far, and the levels that they paid for.</summary>
public sealed class Collectible : AbstractInstanceKeyValueBased<CollectibleFactory, Collectible, CollectibleDefinition>, IPingSender, IPingReceiver
{
    public bool IsInstantiated { get; private set; }
    public bool InternalDependenciesBuilt { get; private set; }
    public bool IsInitialized { get; private set; }

    public override IContext? Context => Definition.Context;
    public override bool IsPersistent => true;
    public override CollectibleFactory Factory => CollectibleFactory.Instance;

    public bool IsUnlocked => GetBool(CollectibleSaveData.IsUnlockedKey, false);
    public int Level => GetInt(CollectibleSaveData.Levelkey, 0);
    public int Stack => GetInt(CollectibleSaveData.StackKey, 0);

    /// <summary>Number of all stacks ever gathered, including spent ones.</summary>
    public int StackTotal => GetInt(CollectibleSaveData.StackTotalKey, 0);

    /// <summary>Adds stacks and unlocks the collectible. A negative amount takes stacks away.</summary>
    public void AddStack(int amount = 1)
    {
        if (!IsUnlocked) SetBool(CollectibleSaveData.IsUnlockedKey, true);
        SetInt(CollectibleSaveData.StackKey, Stack + amount);
        if (amount > 0) SetInt(CollectibleSaveData.StackTotalKey, StackTotal + amount);
        SetDirty();
        PingSystem.Ping(this, new CollectibleStackAddedEvent(Id));
        PingSystem.Ping(this, new CollectibleSaveDataChangedEvent(Id));
    }

    /// <summary>Raises the level by one. Checking and paying the price is left to the caller.</summary>
    public void LevelUp()
    {
        SetInt(CollectibleSaveData.Levelkey, Level + 1);
        SetDirty();
        PingSystem.Ping(this, new CollectibleLevelUpEvent(Id));
        PingSystem.Ping(this, new CollectibleSaveDataChangedEvent(Id));
    }

    public override void InitializeStandaloneProperties() => IsInstantiated = true;
    public override void InitializeRelativeProperties() => InternalDependenciesBuilt = true;
    public override void CompleteProperties() => IsInitialized = true;

    protected override CollectibleDefinition GetDefinitionInternally(string definitionId) => CollectibleFactory.Instance.Definitions[definitionId];
}

public sealed class CollectibleFactory : AbstractInstanceFactoryKeyValueBased<CollectibleFactory, Collectible, CollectibleDefinition>
{
    public const string StaticTableName = "Collectibles";

    public override string TableName => StaticTableName;
}
