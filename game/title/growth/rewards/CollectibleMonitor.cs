namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Adds every character obtained during play to the codex, and prepares what the codex adds to stats.</summary>
public sealed class CollectibleMonitor : Component, IPingReceiver
{
    /// <summary>Stacks and rewards of all characters' collectibles.</summary>
    [Authored(Required = true)] public CollectibleLevelTable levelTable;

    /// <summary>What collectibles add to stats.</summary>
    [Authored(Required = true)] public FablewickPlayerCharacterSpecCalculator playerSpecCalculator;

    /// <summary>Said when stacks are missing.</summary>
    [Authored] public string notEnoughMessageKey = "System.Collectible.NotEnough";

    /// <summary>Said at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Collectible.LevelMax";

    static CollectibleMonitor() => World.Resetting += static () => Instance = null!;

    /// <summary>The one made last.</summary>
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
