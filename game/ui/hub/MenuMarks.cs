namespace Stellan.Beta;

/// <summary>
/// What waits behind the menu's buttons. It calls the player once: what he has seen there and left is quiet until it comes
/// anew, or until the next day.
/// </summary>
/// <param name="shrinePrices">Each of these amounts calls somebody.</param>
internal sealed class MenuMarks(RewardDefinition[] shrinePrices)
{
    // By window. A feature that can wait there adds a line, together with the lock that it stands behind: no mark leads to a closed door.
    private readonly Func<bool>[][] _reasons =
    [
        [],
        [
            static () => Locks.IsSanctumUnlocked && Places.HasSanctumAlert,
            static () => Locks.IsSanctum2Unlocked && Places.HasSanctum2Alert,
            static () => Locks.IsHallUnlocked && Places.HasHallAlert,
            static () => Locks.IsHall2Unlocked && Places.HasHall2Alert,
            static () => Locks.IsMineUnlocked && Places.HasMineAlert,
            static () => Locks.IsGoldUnlocked && Places.HasGoldAlert,
            static () => Locks.IsArenaUnlocked && ProjectManager.I.Arena.HasAlert,
            static () => Locks.IsRoguelikeUnlocked && ProjectManager.I.Roguelike.HasAlert,
        ],
        [
            static () => StellanManager.I.Quest.HasDailyAchieved,
            static () => StellanManager.I.Quest.HasAchievementAchieved,
            static () => StellanManager.I.Quest.HasRepeatAchieved,
            static () => ProjectManager.I.Dialogue.HasGrantable,
            static () => DataHub.Memberships.Any(static t => t.HasRewardAvailable),
            static () => Locks.IsArtifactUnlocked && ProjectManager.I.Artifact.CanLevelUp,
            static () => Locks.IsCollectiblesUnlocked && ProjectManager.I.Collectible.CanLevelUp,
            static () => Locks.IsEquipmentUnlocked && Items.HasGradeLevelUpAlert && DataHub.ItemContexts.Any(static i => i.CanGradeLevelUp),
            static () => Locks.IsEquipmentUnlocked && Items.HasLimitLevelUpAlert && DataHub.ItemContexts.Any(static i => i.CanLimitLevelUp && ItemLevelUpTools.IsLevelMost(i.Instance!)),
        ],
        [
            static () => Locks.IsGradeLevelUpUnlocked && Heroes.HasGradeLevelUpAlert && CanFighterRise(CharacterUpgradeType.GradeLevel),
            static () => Locks.IsSkillLevelUpUnlocked && Heroes.HasSkillLevelUpAlert && CanFighterRise(CharacterUpgradeType.SkillLevel),
            static () => Locks.IsLimitLevelUpUnlocked && Heroes.HasLimitLevelUpAlert && CanFighterRise(CharacterUpgradeType.LimitLevel),
            static () => Locks.IsElementLevelUpUnlocked && Heroes.HasElementLevelUpAlert && CanFighterRise(CharacterUpgradeType.ElementLevel),
        ],
        Array.ConvertAll<RewardDefinition, Func<bool>>(shrinePrices, static p => () => CurrencyTools.IsConsumable(p.Currency, p.AmountBase)),
        [static () => ProjectManager.I.Product.HasGift],
    ];

    // A bit for each reason.
    private readonly uint[] _waiting = new uint[6], _seen = new uint[6];
    private DateTime _day;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;
    private static ProjectManager.GameStageModule Places => ProjectManager.I.GameStage;
    private static ProjectManager.ItemModule Items => ProjectManager.I.Item;
    private static ProjectManager.CharacterModule Heroes => ProjectManager.I.Character;

    public bool Calls(int window) => _waiting[window] != _seen[window];

    /// <param name="openWindow">The player sees what waits there.</param>
    public void Refresh(int openWindow)
    {
        var today = ProjectManager.I.ServerTime.UtcNow.Date;
        if (today != _day) Array.Clear(_seen);
        _day = today;
        for (int window = 0; window < _reasons.Length; window++)
        {
            uint waiting = 0;
            for (int i = 0; i < _reasons[window].Length; i++)
                if (_reasons[window][i]()) waiting |= 1u << i;
            _waiting[window] = waiting;
            _seen[window] = window == openWindow ? waiting : _seen[window] & waiting;
        }
    }

    /// <summary>Those who only watch can wait, and so can a limit that nobody has reached.</summary>
    private static bool CanFighterRise(CharacterUpgradeType type) => DataHub.CharacterContexts.Any(c =>
        c.Instance is { Slot: { } lane } hero && GameSlotExtensions.IsTourSlot(lane) && ProjectManager.CharacterModule.CanRise(c, type)
        && (type != CharacterUpgradeType.LimitLevel || CharacterLevelUpTools.IsLevelMost(hero)));
}
