namespace Stellan.Beta;

/// <summary>
/// Whether something waits behind the menu's buttons. A mark stands as long as one inside its window does, and none leads to a closed door:
/// a feature that can wait there adds itself, together with the lock that it stands behind. What only asks for gems or an advert carries a small sign instead.
/// </summary>
/// <param name="shrinePrices">Each of these amounts calls somebody.</param>
/// <param name="kingdomCard">Hangs in the kingdom and is stamped each day.</param>
internal sealed class MenuMarks(RewardDefinition[] shrinePrices, StampAsset kingdomCard)
{
    private static ProjectManager Project => ProjectManager.I;
    private static ProjectManager.UIModule Locks => Project.UI;

    public bool Calls(int window) => Project.ServerTime.IsStarted && window switch
    {
        UIMenuOverlay.World => ValleyPlaces.AnyWaits || FairNews.AnyWaits || NodeContext.HasKeeperInReach() || Locks.IsInvasionVisible || HasPassReward,
        UIMenuOverlay.Kingdom => Project.Mailbox.Mails.Count > 0 || StellanManager.I.Quest.HasAchieved || Project.Dialogue.HasGrantable || kingdomCard.IsConsumable || HasPassReward
            || StellanManager.I.Buff.CallsAnew || Project.Market.HasNews || Locks.IsVillageVisible
            || (Locks.IsEquipmentUnlocked && Project.Item.CallsAny) || (Locks.IsArtifactUnlocked && Project.Artifact.CanLevelUp) || (Locks.IsCollectiblesUnlocked && Project.Collectible.CanLevelUp),
        UIMenuOverlay.Manager => HeroProspects.Best.Length > 0
            || (Locks.IsGradeLevelUpUnlocked && Project.Character.Calls(CharacterUpgradeType.GradeLevel)) || (Locks.IsSkillLevelUpUnlocked && Project.Character.Calls(CharacterUpgradeType.SkillLevel))
            || (Locks.IsLimitLevelUpUnlocked && Project.Character.Calls(CharacterUpgradeType.LimitLevel)) || (Locks.IsElementLevelUpUnlocked && Project.Character.Calls(CharacterUpgradeType.ElementLevel)),
        UIMenuOverlay.Shrine => Array.Exists(shrinePrices, IsHeld),
        UIMenuOverlay.Store => Project.Product.HasGift || HasPassReward,
        _ => false,
    };

    public static bool IsHeld(RewardDefinition price) => CurrencyFactory.Instance.Instances[price.Currency.Id].Amount >= price.AmountBase;

    private static bool HasPassReward => DataHub.Memberships.Any(static m => m.HasRewardAvailable);
}
