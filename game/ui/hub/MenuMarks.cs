namespace Stellan.Beta;

/// <summary>
/// Determines which of the menu's buttons are marked because something waits behind them. A mark stays as long as there is one inside the
/// window, and gets smaller once the player has been there. No mark leads to a locked feature: each feature that can wait is listed here
/// together with its lock. Things that cost gems have a small sign instead.
/// </summary>
/// <param name="shrinePrices">Amounts with each of which the player can call a hero.</param>
/// <param name="shrinePages">For each of these amounts, the index of the shrine's page on which it can be spent.</param>
/// <param name="kingdomCard">The card in the kingdom that is stamped each day.</param>
internal sealed class MenuMarks(RewardDefinition[] shrinePrices, int[] shrinePages, StampAsset kingdomCard)
{
    private static ProjectManager Project => ProjectManager.I;
    private static ProjectManager.UIModule Locks => Project.UI;

    /// <summary>For each window, a bit for each thing that waits there, and for each of these that the player has seen there.</summary>
    private readonly int[] _waiting = new int[UIMenuOverlay.Store + 1], _seen = new int[UIMenuOverlay.Store + 1];

    public bool Calls(int window) => _waiting[window] != 0;

    /// <summary>
    /// Returns whether the player has seen everything that waits in the window, and has left it for later. The mark is smaller then.
    /// </summary>
    public bool IsSeen(int window) => Calls(window) && (_waiting[window] & ~_seen[window]) == 0;

    /// <summary>Updates the marks of all buttons. Something that disappears and comes back counts as new.</summary>
    public void Look(int openWindow)
    {
        for (int window = 0; window < _waiting.Length; window++)
        {
            int waiting = Find(window).Aggregate(0, static (bits, waits) => (bits << 1) | (waits ? 1 : 0));
            _seen[window] = window == openWindow ? waiting : _seen[window] & waiting;
            _waiting[window] = waiting;
        }
    }

    /// <summary>
    /// Returns whether the player has the amount for a call on a page of the shrine, and the page is unlocked. The first page always is, and
    /// the last two are for wishes.
    /// </summary>
    public static bool CanCall(RewardDefinition price, int page) => CurrencyFactory.Instance.Instances[price.Currency.Id].Amount >= price.AmountBase
        && page switch { 0 => true, 1 => Locks.IsFormationUnlocked, _ => Locks.IsSanctumUnlocked };

    private static bool HasPassReward => DataHub.Memberships.Any(static m => m.HasRewardAvailable);

    private bool[] Find(int window) => !Project.ServerTime.IsStarted ? [] : window switch
    {
        UIMenuOverlay.World => [ValleyWayMark.AnyWaits, FairWayMark.AnyWaits, NodeContext.HasKeeperInReach(), Locks.IsInvasionVisible, HasPassReward],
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
        UIMenuOverlay.Shrine => [.. shrinePrices.Select((p, i) => CanCall(p, shrinePages.ElementAtOrDefault(i)))],
        UIMenuOverlay.Store => [Project.Product.HasGift, HasPassReward],
        _ => [],
    };
}
