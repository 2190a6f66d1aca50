using Corvane.Halcyte.FactorySheetTypes;
using Wendmoor.Fablewick.FactoryTypeHelpers;

namespace Autoplay;

// Trials: first the next level, then the rewards that a key can still bring today.
public sealed partial class Player
{
    private const double LongestTrial = 150, LongestClimb = 3600;

    /// <summary>Share of the recommended score from which on a fight is tried.</summary>
    private const float Courage = 0.85f;

    /// <summary>
    /// Number of the highest levels among which one is chosen to collect its rewards. Neighbouring levels have different rewards.
    /// </summary>
    private const int LevelsToChoose = 10;

    /// <summary>
    /// Score of the best party when it lost a level. The level is tried again only with a much stronger party. Kept in a static field,
    /// because a player remembers this from visit to visit.
    /// </summary>
    private static readonly Dictionary<(string Stage, int Level), int> Lost = [];

    /// <summary>
    /// Stages in the order in which a sensible player thinks of them, with their places on the map and the features that have to be
    /// unlocked.
    /// </summary>
    private static readonly (string Stage, string Place, UILockType? Lock)[] Trials =
    [
        ("OverseerStage", "Overseer", null), ("InvasionStage", "Invasion", null), ("GoldStage", "Gold", UILockType.Gold),
        ("SanctumStage", "Sanctum", UILockType.Sanctum), ("HallStage", "Hall", UILockType.Hall), ("MineStage", "Mine", UILockType.Mine),
        ("DeepSanctumStage", "Sanctum", UILockType.Sanctum2), ("DeepHallStage", "Hall", UILockType.Hall2),
        // The tower has no keys, so stages whose keys come back are played first.
        ("TowerStage", "Tower", UILockType.Tower),
    ];

    /// <summary>Sum of the scores of the four strongest heroes.</summary>
    public static int BestScore => CharacterFactory.Instance.Instances.Values.Select(static c => c.BattleScore).OrderDescending().Take(4).Sum();

    /// <summary>Plays one trial, or collects the rewards of one that was won before.</summary>
    private void Challenge()
    {
        if (!Locks.IsWorldUnlocked) return;
        foreach (var (id, place, type) in Trials.OrderByDescending(static t => IsAsked(GameStageFactory.Instance.Instances[t.Stage])))
        {
            if (type is { } closed && !ProjectManager.I.UI.Data![closed]) continue;
            if (FindPlan(GameStageFactory.Instance.Instances[id]) is not { } plan) continue;
            GoTo(place);
            if (type is UILockType.Sanctum2 or UILockType.Hall2) Touch("Tabs/Deep");
            plan();
            GoHome();
            return;
        }
    }

    /// <summary>
    /// Returns what to do in a stage: fight the next level if it may be won, else collect the rewards of one that was won; null without a
    /// key.
    /// </summary>
    private Action? FindPlan(GameStage stage)
    {
        var level = stage.Definition.GetLevel(stage.LevelMax);
        if (!(level.HasPermission() || CanWatch(level)) || (!level.HasEnteringFee() && level.IsLevelCleared())) return null;
        // Only the gold cave is fought again after it has been won.
        if ((!stage.IsCleared || stage.Definition.LevelLimit == 0) && (Dares(level) || IsAsked(stage)))
        {
            return () =>
            {
                bool climbs = Climb(stage, level);
                Fight();
                // A party that climbs ends at the level that it has lost, unless the keys ran out before.
                var last = climbs ? stage.Definition.GetLevel(stage.LevelMax) : level;
                if (stage.LevelCleared < last.StageLevel && (!climbs || last.EnoughEnteringFee())) Lost[(stage.Id, last.StageLevel)] = BestScore;
            };
        }
        return stage.LevelCleared < 0 || !level.HasEnteringFee() ? null : () => Collect(stage);
    }

    /// <summary>If the level after this one may be won as well, switches climbing on, so that the party continues by itself.</summary>
    private bool Climb(GameStage stage, GameStageLevel level)
    {
        if (!Script.Sees("Climb/Switch") || !level.EnoughEnteringFee() || level.StageLevel >= stage.Definition.LevelLimit || !Dares(stage.Definition.GetLevel(level.StageLevel + 1))) return false;
        Touch("Climb/Switch");
        return true;
    }

    private static bool Dares(GameStageLevel level) =>
        level.RecommendedBattleScore * Courage <= BestScore && BestScore >= Lost.GetValueOrDefault((level.StageId, level.StageLevel)) * MuchStronger;

    /// <summary>Returns whether the goal asks for a try and a defeat costs nothing.</summary>
    private static bool IsAsked(GameStage stage) =>
        (ProjectManager.I.Guide.Current is { IsAchieved: false } goal ? goal.Asset.spec.data : null) switch
        {
            SectorTryGuideData { gameStage: { } wanted } => wanted == stage.Definition,
            TowerTutorialGuideData { gameStage: { } wanted } => wanted == stage.Definition,
            _ => false,
        } && !stage.Definition.GetLevel(stage.LevelMax).HasEnteringFee();

    /// <summary>Returns whether an advert can be watched instead of paying with a key.</summary>
    private static bool CanWatch(GameStageLevel level) =>
        level.GetStage()!.IsUnlocked && level.IsLevelUnlocked() && SettingHub.I.GameStage.TryGetAdvertisementFee(level, out var key) && Pace.Amount(key!.Id) > 0;

    /// <summary>Fights the guardian of the lane's land, once all of the land's levels are won.</summary>
    private void Conquer(UIToursWindowItem card)
    {
        if (!Script.Sees("Goals/Conquer", card.Owner) || !DungeonConquerTrialClearFlowMonitor.Instance.GetDungeonConquerTrial(card.GameSlot!.StageId, out var guardian)) return;
        if (!Dares(guardian!)) return;
        Touch("Goals/Conquer", card.Owner);
        // The button has just appeared, so the game ignores a click that may have been meant for what was there before.
        if (World.Find<UITrialDetailDisplay>() == null) return;
        Fight();
        CloseAll();
        Lost[(guardian!.StageId, guardian.StageLevel)] = BestScore;
    }

    /// <summary>Opens a place on the map. Some places have a different name there.</summary>
    private void GoTo(string place, UIWorldUniqueNode.ItemType? type = null)
    {
        Touch("Buttons/World");
        UIWorldWindow.I!.MoveToUniqueNode(type ?? Enum.Parse<UIWorldUniqueNode.ItemType>(place));
        _script.Wait(1);
        Touch(Script.Sees($"{place}/TrialNode") ? $"{place}/TrialNode" : $"{place}/Name/Open");
    }

    private void Fight()
    {
        if (!Script.Sees("FillBox/Fill")) Touch(Script.Sees("Next/Fight") ? "Next/Fight" : "Paper/Start");
        Fill("FillBox/Fill");
        Touch("Paper/Challenge");
        WaitForAdvert();
        Watch();
    }

    /// <summary>Waits until the running trial or duels, if any, have ended, and closes their result.</summary>
    private void Watch()
    {
        double end = Clock.Seconds + (UISectorAutoTryPopup.IsValid ? LongestClimb : LongestTrial);
        while (World.Find<UITrialPopup>() != null || UISectorAutoTryPopup.IsValid)
        {
            if (Clock.Seconds > end) throw new ScriptException($"a trial doesn't end; open screens: {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
            if (_follower.FollowOnce()) continue;
            // The result closes by itself, unless the player has read something on it.
            if (!UISectorAutoTryPopup.IsValid && World.Find<UITrialResultPopup>() is { IsActive: true, IsTimerActive: false }) _script.Press("Escape");
            Heal();
            _script.Wait(0.5);
        }
        while (World.Find<UIArenaPopup>() is { } duels)
        {
            if (World.FindAll<UIArenaPopupResult>().Count > 0 && duels.IsActive) _script.Press("Escape");
            _script.Wait(1);
        }
    }

    /// <summary>
    /// Levels up the heroes during a fight, which heals them, if the party is too weak for the boss. The lanes do the same.
    /// </summary>
    private void Heal()
    {
        if (World.Find<UITrialPopup>() is { GameSlot: { } lane, StageLevel: { } level } trial
            && ScoreOf(lane) < level.RecommendedBattleScore
            && trial.Owner.GetBelow<UIFightHelp>() is { CanHeal: true }
            && Script.Sees("Help/Heal", trial.Owner))
        {
            _script.Tap("Help/Heal", trial.Owner);
        }
    }

    /// <summary>Uses all keys for a level whose reward is the scarcest currency, and among those for the one that pays most.</summary>
    private void Collect(GameStage stage)
    {
        var pay = Enumerable.Range(0, stage.LevelCleared + 1).TakeLast(LevelsToChoose).Select(i => (Level: i, Reward: stage.Definition.GetLevel(i).victoryRewardsOnRetry![0]))
            .OrderBy(static l => Pace.Amount(l.Reward.Currency.Id)).ThenByDescending(static l => l.Reward.AmountBase).First();
        for (int i = stage.LevelMax; i > pay.Level; i--) Touch("Levels/Previous");
        Touch("Collect/Can");
        if (Script.Sees("Count/Max")) Touch("Count/Max");
        Touch("Pay/Can");
        WaitForAdvert();
        Receive();
    }

    private void WaitForAdvert()
    {
        do _script.Wait(1);
        while (World.Find<UIAdvertPopup>() != null);
        _script.Wait(1);
    }
}
