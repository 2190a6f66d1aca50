namespace Stellan.Beta;

/// <summary>
/// Useful things that the player can do now while the next goal has to wait. Those that are lost at midnight come first. Each one requires
/// its feature to be unlocked, so that none leads to a closed door.
/// </summary>
internal static class Errands
{
    /// <summary>Progress from which on a quest is worth mentioning, as a part of its goal.</summary>
    private const double NearlyDone = 0.8;

    /// <summary>Suggests reading the mail, whose gifts help most on the first day.</summary>
    internal static readonly News Mail = new(static () => ProjectManager.I.Mailbox.Mails.Count > 0 ? Localization.Get("Today.Mail") : null, static () => Screens.OpenMailboxPopup());

    internal static readonly News[] All =
    [
        Visit(static () => Locks.IsMineUnlocked, static s => s.mine, static () => AbstractSectorGuideData.Open(SectorType.Mine)),
        Visit(static () => Locks.IsHallUnlocked, static s => s.hall, static () => AbstractSectorGuideData.Open(SectorType.Hall)),
        Visit(static () => Locks.IsHall2Unlocked, static s => s.hallNightmare, static () => AbstractSectorGuideData.Open(SectorType.HallNightmare)),
        Visit(static () => Locks.IsSanctumUnlocked, static s => s.sanctum, static () => AbstractSectorGuideData.Open(SectorType.Sanctum)),
        Visit(static () => Locks.IsSanctum2Unlocked, static s => s.sanctumNightmare, static () => AbstractSectorGuideData.Open(SectorType.SanctumNightmare)),
        Visit(static () => Locks.IsGoldUnlocked, static s => s.gold, static () =>
        {
            AbstractObjectiveGuide.OpenWorld()?.MoveToGold();
            Screens.OpenGoldDisplay();
        }),
        new(static () => Locks.IsArenaUnlocked && CurrencyTools.IsConsumable(SettingHub.I.arena.invitationFeeDefinition, 1) ? Localization.Get("Today.Duel") : null, static () =>
        {
            AbstractObjectiveGuide.OpenWorld()?.MoveToArena();
            Screens.OpenArenaLobbyPopup();
        }),
        new(static () => !Locks.IsRoguelikeUnlocked ? null : ProjectManager.I.Roguelike.IsOut ? Localization.Get("Today.OnExpedition")
            : ProjectManager.I.Roguelike.HasKey ? Localization.Get("Today.Expedition") : null, static () =>
        {
            AbstractObjectiveGuide.OpenWorld()?.MoveToRoguelike();
            Screens.OpenRoguelikeLobbyDisplay();
        }),
        new(static () => Locks.IsKingdomUnlocked && StellanManager.I.Quest.HasDailyAchieved ? Localization.Get("Today.Rewards") : null, static () => Screens.OpenQuestDisplay()),
        new(static () => Locks.IsTowerUnlocked && FindFloor() is { } floor ? Localization.Get("Today.Tower", floor + 1) : null, static () => AbstractSectorGuideData.Open(SectorType.Tower)),
        new(static () => HeroProspects.Best is [var hero, ..] ? Localization.Get("Today.Hero", NameOf(hero)) : null, ProjectManager.CharacterModule.OpenProspect),
        new(static () => Heroes.FindNextRise() is (var way, { } hero) ? Localization.Get($"Today.{way}", NameOf(hero)) : null, static () =>
        {
            if (Heroes.FindNextRise() is (var way, { } hero)) GuideUsher.OpenUpgrade(way, hero);
        }),
        new(static () => Locks.IsArtifactUnlocked && ProjectManager.I.Artifact.CanLevelUp ? Localization.Get("Today.Artifact") : null, static () => Screens.OpenArtifactPopup()),
        new(static () => Locks.IsCollectiblesUnlocked && ProjectManager.I.Collectible.CanLevelUp ? Localization.Get("Today.Codex") : null, static () => Screens.OpenCollectiblesDisplay()),
        new(static () => Locks.IsKingdomUnlocked && FindQuest() is { } quest ? Localization.Get("Today.Quest", Localization.Get(quest.Core.TitleKey)) : null,
            static () => Screens.OpenQuestDisplay(FindQuest()?.type ?? QuestType.Daily)),
    ];

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    private static ProjectManager.CharacterModule Heroes => ProjectManager.I.Character;

    private static UISettings Screens => SettingHub.I.UI;

    /// <summary>Returns the first thing that is possible now, or null.</summary>
    public static News? Find() => Array.Find(All, static e => e.Title() != null);

    /// <summary>Suggests visiting a place while the player has keys for it.</summary>
    private static News Visit(Func<bool> isOpen, Func<GameStageSettings, GameStageDefinition?> place, Action open) => new(() =>
        isOpen() && place(SettingHub.I.GameStage) is { } stage && stage.GetLevel(GameStageFactory.Instance.Instances[stage.Id].LevelIndex) is var level && level.EnoughEnteringFee()
            ? Localization.Get("Today.Visit", Localization.Get(level.NameKey)) : null, open);

    private static string NameOf(Character hero) => Localization.Get(hero.Definition.NameKey);

    /// <summary>Returns the tower's next floor if the best party has its recommended score, or else null.</summary>
    private static int? FindFloor()
    {
        if (SettingHub.I.GameStage.tower is not { } tower || StageFloors.Find(tower).LevelCleared + 1 is var next && next > tower.LevelLimit) return null;
        var floor = tower.GetLevel(next);
        return floor.RecommendedBattleScore <= TrialFill.GetBestScore(floor) ? next : null;
    }

    private static Quest? FindQuest() => StellanManager.I.Quest
        .FindAll(static q => q is { category: QuestCategory.Normal, IsClosed: false, IsAchieved: false, IsComplete: false } && q.Core.CurrentValue >= q.Core.MaxValue * NearlyDone)
        .MinBy(static q => q.type);
}
