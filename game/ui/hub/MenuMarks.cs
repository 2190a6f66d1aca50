namespace Stellan.Beta;

/// <summary>
/// Whether something waits behind the menu's buttons. A mark stands as long as one inside its window does, smaller once the player has been there, and none leads to a closed door:
/// a feature that can wait there adds itself, together with the lock that it stands behind. What only asks for gems or an advert carries a small sign instead.
/// </summary>
/// <param name="shrinePrices">Each of these amounts calls somebody.</param>
/// <param name="kingdomCard">Hangs in the kingdom and is stamped each day.</param>
internal sealed class MenuMarks(RewardDefinition[] shrinePrices, StampAsset kingdomCard)
{
    private static ProjectManager Project => ProjectManager.I;
    private static ProjectManager.UIModule Locks => Project.UI;

    /// <summary>A bit for each thing that waits behind a button, and for each of them that the player has found there.</summary>
    private readonly int[] _waiting = new int[UIMenuOverlay.Store + 1], _seen = new int[UIMenuOverlay.Store + 1];

    public bool Calls(int window) => _waiting[window] != 0;

    /// <summary>The player has been there, and left it for later: the mark says no more than that.</summary>
    public bool IsSeen(int window) => Calls(window) && (_waiting[window] & ~_seen[window]) == 0;

    /// <summary>Looks behind all buttons. What goes and comes again is new.</summary>
    public void Look(int openWindow)
    {
        for (int window = 0; window < _waiting.Length; window++)
        {
            int waiting = Find(window).Aggregate(0, static (bits, waits) => (bits << 1) | (waits ? 1 : 0));
            _seen[window] = window == openWindow ? waiting : _seen[window] & waiting;
            _waiting[window] = waiting;
        }
    }

    public static bool IsHeld(RewardDefinition price) => CurrencyFactory.Instance.Instances[price.Currency.Id].Amount >= price.AmountBase;

    private static bool HasPassReward => DataHub.Memberships.Any(static m => m.HasRewardAvailable);

    private bool[] Find(int window) => !Project.ServerTime.IsStarted ? [] : window switch
    {
        UIMenuOverlay.World => [ValleyPlaces.AnyWaits, FairNews.AnyWaits, NodeContext.HasKeeperInReach(), Locks.IsInvasionVisible, HasPassReward],
        UIMenuOverlay.Kingdom =>
        [
            Project.Mailbox.Mails.Count > 0, StellanManager.I.Quest.HasAchieved, Project.Dialogue.HasGrantable, kingdomCard.IsConsumable, HasPassReward,
            StellanManager.I.Buff.HasAlert, Project.Market.HasNews, Locks.IsVillageVisible,
            Locks.IsEquipmentUnlocked && Project.Item.HasAnyAlert, Locks.IsArtifactUnlocked && Project.Artifact.CanLevelUp, Locks.IsCollectiblesUnlocked && Project.Collectible.CanLevelUp,
        ],
        UIMenuOverlay.Manager =>
        [
            HeroProspects.Best.Length > 0,
            Locks.IsGradeLevelUpUnlocked && Project.Character.HasGradeLevelUpAlert, Locks.IsSkillLevelUpUnlocked && Project.Character.HasSkillLevelUpAlert,
            Locks.IsLimitLevelUpUnlocked && Project.Character.HasLimitLevelUpAlert, Locks.IsElementLevelUpUnlocked && Project.Character.HasElementLevelUpAlert,
        ],
        UIMenuOverlay.Shrine => [.. shrinePrices.Select(IsHeld)],
        UIMenuOverlay.Store => [Project.Product.HasGift, HasPassReward],
        _ => [],
    };
}
