namespace Stellan.Beta;

/// <summary>
/// Whether something waits behind the menu's buttons. A feature that can wait there adds a line, together with the lock
/// that it stands behind: no mark leads to a closed door.
/// </summary>
internal static class MenuMarks
{
    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    public static bool IsWorldMarked => Locks.IsWorldUnlocked && ProjectManager.I.GameStage is var places
        && (Locks.IsSanctumUnlocked && places.HasSanctumAlert
            || Locks.IsSanctum2Unlocked && places.HasSanctum2Alert
            || Locks.IsHallUnlocked && places.HasHallAlert
            || Locks.IsHall2Unlocked && places.HasHall2Alert
            || Locks.IsMineUnlocked && places.HasMineAlert
            || Locks.IsGoldUnlocked && places.HasGoldAlert
            || Locks.IsArenaUnlocked && ProjectManager.I.Arena.HasAlert
            || Locks.IsRoguelikeUnlocked && ProjectManager.I.Roguelike.HasAlert);

    public static bool IsKingdomMarked => Locks.IsKingdomUnlocked
        && (StellanManager.I.Quest.HasAchieved
            || ProjectManager.I.Dialogue.HasGrantable
            || DataHub.Memberships.Any(static t => t.HasRewardAvailable)
            || Locks.IsArtifactUnlocked && ProjectManager.I.Artifact.CanLevelUp
            || Locks.IsCollectiblesUnlocked && ProjectManager.I.Collectible.CanLevelUp
            || Locks.IsEquipmentUnlocked && ProjectManager.I.Item.HasAnyAlert);

    public static bool IsStoreMarked => Locks.IsStoreUnlocked && ProjectManager.I.Product.HasGift;

    public static bool IsManagerMarked => ProjectManager.I.Character is var heroes
        && (Locks.IsGradeLevelUpUnlocked && heroes.HasGradeLevelUpAlert
            || Locks.IsSkillLevelUpUnlocked && heroes.HasSkillLevelUpAlert
            || Locks.IsLimitLevelUpUnlocked && heroes.HasLimitLevelUpAlert
            || Locks.IsElementLevelUpUnlocked && heroes.HasElementLevelUpAlert);

    /// <param name="prices">Each of them calls somebody.</param>
    public static bool IsShrineMarked(RewardDefinition[] prices) =>
        Locks.IsShrineUnlocked && Array.Exists(prices, static p => CurrencyTools.IsConsumable(p.Currency, p.AmountBase));
}
