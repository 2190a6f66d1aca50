namespace Stellan.Beta;

// Authored things whose features come later: each gets its fields, and a file of its own, with its feature.
public abstract class EmptyAsset : AbstractAsset
{
    public override string ID => Id;
}

public sealed class ProductAsset : EmptyAsset;
public sealed class MembershipAsset : EmptyAsset;
public sealed class PopupAsset : EmptyAsset;
public sealed class PopupCollectionAsset : EmptyAsset;
public sealed class MarketProductCollectionAsset : EmptyAsset;
public sealed class DialogueAsset : EmptyAsset;
public sealed class DialogueCollectionAsset : EmptyAsset;
public abstract class AbstractQuestAsset : EmptyAsset;

public sealed class ArenaTier : EmptyAsset
{
    /// <summary>The tier of a score.</summary>
    public static ArenaTier? GetTier(long score) => null;
}

/// <summary>One step of the player's way through the game.</summary>
public sealed class GuideAsset : EmptyAsset
{
    /// <summary>Its place among all guides.</summary>
    [Authored] public int index;
}

/// <summary>A card that is stamped once a day.</summary>
public sealed class StampAsset : ProjectManager.AbstractWritableModuleItem<ProjectManager.StampModule>
{
    /// <summary>The popup that shows the card.</summary>
    [Authored(Required = true)] public UIStampPopup? prefab;

    public override ProjectManager.StampModule Module => ProjectManager.I.Stamp;

    /// <summary>The last box that is stamped; -1 for none.</summary>
    public int ProgressLevel => -1;

    /// <summary>The last box whose reward was taken; -1 for none.</summary>
    public int ConsumeLevel => -1;
}

public abstract class AbstractLeaderboardAsset : ProjectManager.AbstractWritableModuleItem<ProjectManager.LeaderboardModule>
{
    public override ProjectManager.LeaderboardModule Module => ProjectManager.I.Leaderboard;

    /// <summary>The player's own score as last known.</summary>
    public long ScoreCache => 0;
}

public sealed class ArenaLeaderboardAsset : AbstractLeaderboardAsset;
public sealed class DamageTotalBasedLeaderboardAsset : AbstractLeaderboardAsset;
public sealed class ProgressBasedLeaderboardAsset : AbstractLeaderboardAsset;
public sealed class RoguelikeLeaderboardAsset : AbstractLeaderboardAsset;

public abstract class AbstractOfflineRewardFormula : EmptyAsset;

public abstract class EmptyAssetInstanceCollection : IAssetInstanceCollection
{
    public void Initialize() { }

    public void Deinitialize() { }
}

/// <summary>A product of the shop, as it stands for the player.</summary>
public sealed class ProductAssetInstance
{
    public bool IsPurchasable => false;
}

public sealed class ProductAssetInstanceCollection : EmptyAssetInstanceCollection
{
    public ProductAssetInstance? this[ProductAsset asset] => null;
}

public sealed class DialogueAssetInstanceCollection : EmptyAssetInstanceCollection;

/// <summary>A part of the story, as it stands for the player.</summary>
public sealed class DialogueCollectionAssetInstance;

public sealed class DialogueCollectionAssetInstanceCollection : EmptyAssetInstanceCollection
{
    public DialogueCollectionAssetInstance? this[int index] => null;
}

public sealed class MembershipAssetInstanceCollection : EmptyAssetInstanceCollection;
public sealed class PopupAssetInstanceCollection : EmptyAssetInstanceCollection;
public sealed class PopupCollectionAssetInstanceCollection : EmptyAssetInstanceCollection;
