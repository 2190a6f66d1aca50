namespace Stellan.Beta;

/// <summary>
/// Announces at home what has opened, and which lands are completely won or conquered: one thing at a time, with a button for the next
/// step.
/// </summary>
public sealed class UIHomeNews : Component, IPingReceiver
{
    /// <summary>
    /// Longest time in seconds that the news about a completely won land waits for fights against bosses in other lanes, because it would
    /// cover heroes who need healing.
    /// </summary>
    private const double LongestWait = 90;

    /// <summary>The picture for a new lane.</summary>
    [Authored(Required = true)] public Sprite lanePicture;

    /// <summary>Lanes that have opened, and whose page the player hasn't seen since.</summary>
    private readonly List<GameSlot> _lanes = [];
    private readonly Queue<GameStage> _lands = new();

    protected override void OnCreate()
    {
        this.Listen<GameSlotUnlockedEvent>(OnLaneUnlocked);
        this.Listen<GameStageUnlockedEvent>(OnStageUnlocked);
        this.Listen<GameStageLevelClearedChangedEvent>(OnLevelCleared);
        this.Listen<GameStageConqueredEvent>(OnConquered);
        this.Listen<UICanvasLaunchFinish>(OnPageOpened);
    }

    private static string NameOf(GameStage land) => Localization.Get(land.Definition.GetLevel(0).NameKey);

    /// <summary>Returns the way to the land where the party that fights in this one is needed now, or null if there is none.</summary>
    private static (string ButtonKey, Action Go, string Meaning)? FindWayOn(GameStage land) => land.Slot is { } lane && LaneDestination.FindNext(LaneProgress.Of(lane)!) is { } goal
        ? ("Tours.SendOn", () => SettingHub.I.UI.OpenGameStageSelectDisplay(lane), Localization.Get("Trial.LandConquered.Goes", SettingHub.I.GameSlot.GetTourNumber(lane.Id), NameOf(goal))) : null;

    /// <summary>
    /// Announces that only the guardian is left to beat in a land. While the guardian has to wait for another land's, the lane may be
    /// needed elsewhere.
    /// </summary>
    private static UINewsPopup? TellWon(GameStage land)
    {
        if (land.IsConquered) return null;
        var (ui, position) = (SettingHub.I.UI, new StagePosition());
        position.MoveTo(land, land.LevelIndex);
        var guardian = position.ConquerTrial;
        string meaning = position.LandBefore is { } before ? Localization.Get("Tours.ConquerFirst", NameOf(before)) : Localization.Get("Trial.LandWon.Body");
        if (guardian != null) meaning += $"\n{Localization.Get("Trial.LandWon.Scores", $"{guardian.RecommendedBattleScore:N0}", $"{TrialFill.GetBestScore(guardian):N0}")}";
        var (way, go) = guardian != null ? ("Trial.ToTheGuardian", () => ui.OpenTrialDetailDisplay(guardian))
            : FindWayOn(land) is var (key, send, _) ? (key, send) : ("GameStage.GuardianStage.Name", () => ui.OpenCastlePopup());
        return ui.OpenNewsPopup(new UINews(land.Definition.Icon, Localization.Get("Trial.LandWon", NameOf(land)), meaning, way, go));
    }

    private static UINewsPopup TellConquered(GameStage land)
    {
        var ui = SettingHub.I.UI;
        string meaning = land.Slot == null ? DescribeNext() : $"{Localization.Get("Trial.LandConquered.Stays", SettingHub.I.GameSlot.GetTourNumber(land.Slot.Id))}\n{DescribeNext()}";
        var (way, go, message) = FindWayOn(land) ?? (Turn.MapNews.IsHere ? ("Common.Confirm", static () => { }, meaning) : ("Trial.SeeLands", () => SeeOnMap(land), meaning));
        return ui.OpenNewsPopup(new UINews(land.Definition.Icon, Localization.Get("Trial.LandConquered", NameOf(land)), message, way, go));
    }

    private static GameStage? FindNext() => SettingHub.I.GameStage.Lands.FirstOrDefault(static l => !l.IsUnlocked);

    /// <summary>Returns the land in which the trial takes place that opens the given land.</summary>
    private static GameStage? FindWayTo(GameStage land) => GameStageUnlockFlowMonitor.Instance.GetDungeonUnlockTrial(land.Id, out var trial) ? trial!.GetStage() : null;

    /// <summary>
    /// Shows on the map where the next land can be opened. If that isn't possible yet, or there is no next land, shows the conquered one.
    /// Displays are closed first, because the player may have met the guardian from a lane's page, which covers the map.
    /// </summary>
    private static void SeeOnMap(GameStage land)
    {
        PingSystem.Ping(null, new UICanvasDisposeRequest(CanvasType.Display));
        SettingHub.I.UI.OpenWorldWindow(FindNext() is { } next && FindWayTo(next) is { IsUnlocked: true } way ? way : land);
    }

    /// <summary>Describes the next land and what opens it. After the last land, says how many are conquered.</summary>
    private static string DescribeNext()
    {
        var lands = SettingHub.I.GameStage.Lands.ToList();
        if (FindNext() is not { } next) return Localization.Get("Trial.LandConquered.Count", lands.Count(static l => l.IsConquered), lands.Count);
        // The condition isn't named while the land in which it can be met is closed.
        return FindWayTo(next) is { IsUnlocked: false } ? Localization.Get("Trial.LandConquered.Later", NameOf(next))
            : Localization.Get("Trial.LandConquered.Next", NameOf(next), Localization.Get(next.Definition.UnlockConditionKey));
    }

    /// <summary>
    /// Announces the next lane or land. Returns null if the player has already taken the next step, or has read about it in other news.
    /// </summary>
    private UINewsPopup? TellNext()
    {
        if (_lanes.FirstOrDefault() is { } lane)
        {
            _lanes.Remove(lane);
            return lane.HasCharacters ? null : TellOpened(lane);
        }
        return _lands.TryDequeue(out var land) && !land.HasSlot ? TellOpened(land) : null;
    }

    /// <summary>
    /// Announces a new lane. If there is also a new land, suggests sending the lane there, so that the player needs only one step for both.
    /// </summary>
    private UINewsPopup TellOpened(GameSlot lane)
    {
        var ui = SettingHub.I.UI;
        var goal = _lands.FirstOrDefault(static l => !l.HasSlot);
        _lands.Clear();
        bool hasFree = CharacterFactory.Instance.HasFree;
        string title = Localization.Get("Trial.LaneOpened", SettingHub.I.GameSlot.GetTourNumber(lane.Id));
        string meaning = !hasFree ? Localization.Get("Trial.LaneOpened.Nobody")
            : goal == null ? Localization.Get("Trial.LaneOpened.Body")
            : Localization.Get("Trial.LaneOpened.Land", NameOf(goal), Localization.Get(goal.Definition.GetLevel(0).DescKey));
        return ui.OpenNewsPopup(new UINews(goal?.Definition.Icon ?? lanePicture, title, meaning, hasFree ? "Tours.Recruit" : "Tours.Call", () =>
        {
            if (hasFree) ui.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
            else GameSlotContext.CallHeroes();
        }));
    }

    /// <summary>Announces a new land. Suggests sending a lane there only if one of the parties may win.</summary>
    private static UINewsPopup TellOpened(GameStage land)
    {
        var ui = SettingHub.I.UI;
        var first = land.Definition.GetLevel(0);
        int best = PartyWorth.ScoreAt(first, FreeLands.FindParty(first));
        bool isInReach = ScoreOutlook.IsHopeful(best, first.RecommendedBattleScore);
        string message = Localization.Get(isInReach ? "Trial.LandOpened.Body" : "Trial.LandOpened.TooStrong", $"{first.RecommendedBattleScore:N0}", $"{best:N0}");
        return ui.OpenNewsPopup(new UINews(land.Definition.Icon, Localization.Get("Trial.LandOpened", NameOf(land)), message, isInReach ? "Travel.SendTo" : "Common.Confirm", () =>
        {
            if (isInReach) ui.OpenGameSlotSelectDisplay(land);
        }));
    }

    private bool OnLaneUnlocked(GameSlotUnlockedEvent e)
    {
        // The first lane is open from the beginning.
        if (SettingHub.I.GameSlot.GetTourNumber(e.GameSlotId) <= 1) return false;
        _lanes.Add(GameSlotFactory.Instance.Instances[e.GameSlotId]);
        Floor.Ask(Turn.HomeNews, TellNext);
        return false;
    }

    private bool OnPageOpened(UICanvasLaunchFinish e) => e.canvas is UITourDetailDisplay page && _lanes.Remove(page.GameSlot);

    private bool OnStageUnlocked(GameStageUnlockedEvent e)
    {
        var stage = GameStageFactory.Instance.Instances[e.GameStageId];
        if (stage.Definition.mode is not Corvane.Halcyte.GameModes.Tour || stage.LevelCleared >= 0) return false;
        _lands.Enqueue(stage);
        Floor.Ask(Turn.HomeNews, TellNext);
        return false;
    }

    private bool OnLevelCleared(GameStageLevelClearedChangedEvent e)
    {
        var land = GameStageFactory.Instance.Instances[e.GameStageId];
        if (land is not { IsCleared: true, Definition.mode: Corvane.Halcyte.GameModes.Tour }) return false;
        double latest = Clock.Seconds + LongestWait;
        Floor.Ask(Turn.HomeNews, () => TellWon(land), null, () => !HardFight.IsOnAnywhere || Clock.Seconds >= latest);
        return false;
    }

    private bool OnConquered(GameStageConqueredEvent e)
    {
        var land = GameStageFactory.Instance.Instances[e.GameStageId];
        if (land.Definition.mode is Corvane.Halcyte.GameModes.Tour) Floor.Ask(Turn.LandNews, () => TellConquered(land));
        return false;
    }
}
