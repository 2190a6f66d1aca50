namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Adds each character that the player gets during play to the codex, and prepares the codex's bonuses to stats.</summary>
public sealed class CollectibleMonitor : Component, IPingReceiver
{
    /// <summary>Requirements and rewards for the levels of characters' collectibles.</summary>
    [Authored(Required = true)] public CollectibleLevelTable levelTable;

    /// <summary>Calculator of stats, which contains the bonuses of collectibles.</summary>
    [Authored(Required = true)] public FablewickPlayerCharacterSpecCalculator playerSpecCalculator;

    /// <summary>Text key of the message when there aren't enough stacks.</summary>
    [Authored] public string notEnoughMessageKey = "System.Collectible.NotEnough";

    /// <summary>Text key of the message at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Collectible.LevelMax";

    static CollectibleMonitor() => World.Resetting += static () => Instance = null!;

    /// <summary>The instance that was created last.</summary>
    public static CollectibleMonitor Instance { get; set; } = null!;

    protected override void OnCreate()
    {
        Instance = this;
        playerSpecCalculator.BuildCollectibleBuffs();
        this.Listen<AppReadyEvent>(OnAppReady);
    }

    private bool OnAppReady(AppReadyEvent e)
    {
        this.Listen<CollectibleStackAddRequest>(OnStackAdd);
        return true;
    }

    private bool OnStackAdd(CollectibleStackAddRequest e)
    {
        if (!CharacterFactory.Instance.Instances.TryGetValue(e.CollectibleMetaId, out var character)) return false;
        if (!CollectibleExtensions.TryFindCollectible(character.Definition.Id, out var collectible)) return false;
        if (CollectibleExtensions.TryCollectibleStackAdd(collectible!, out string message)) return true;
        App.Instance.SystemMessagePlayer?.Invoke(message);
        return false;
    }
}
