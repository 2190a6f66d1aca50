using Corvane.Halcyte.GameModes;

namespace Stellan.DataBind;

/// <summary>One lane: who fights there, where, how the battle stands, and what to do next.</summary>
public sealed partial class GameSlotContext() : InstanceContext<GameSlotContext, GameSlot>(Table)
{
    /// <summary>For less than so many times another party's score nobody changes lands.</summary>
    private const float Stronger = 1.1f;

    /// <summary>Whoever has so much more than advised has lost by bad luck.</summary>
    private const float Safe = 1.06f;

    /// <summary>Part of what a beaten party's land pays while the player is away. For less, the victories elsewhere don't make up for that.</summary>
    private const float Worthwhile = 0.7f;

    private readonly StagePosition _position = new();
    private LaneDefeats _defeats = null!;

    /// <summary>Where the party fights; null for a lane without a stage.</summary>
    public GameStage? TargetStage => _position.Stage;

    public GameStageLevel? TargetStageLevel => _position.Level;

    /// <summary>Nothing new happens there without the player: nobody fights, or a trial stands open that the party is strong enough for.</summary>
    public bool IsWaiting => GetState() switch
    {
        "NoCharacters" or "NoStage" or "StageLocked" or "StandBy" => true,
        "Conquering" or "Conquered" => IsInReach(WaitingTrial) || IsInReach(StageConquerTrial),
        _ => false,
    };

    /// <summary>The boss whom the party has to beat next. He waits also while a defeat has led it back some levels, but not where it only loses, nor in a land that is won.</summary>
    public GameStageLevel? Boss => IsLandDone ? null : _defeats.IsStuck ? _position.ProgressTrial : _position.TrialAhead;

    /// <summary>The same, unless his trial begins by itself.</summary>
    public GameStageLevel? WaitingTrial => Boss is { } trial && !ProjectManager.GameSlotModule.BeginsByItself(trial) ? trial : null;

    /// <summary>The party wins one level after the other, and no trial waits.</summary>
    public bool GetsOn => GetState() == "Conquering" && Obstacle == null && !IsLandDone;

    /// <summary>The land's last level is won. The party only earns there, also one that is too weak for that level now.</summary>
    public bool IsLandDone => TargetStage is { IsCleared: true };

    /// <summary>The trial that waits was lost, and since then nobody has looked at the party, nor has it grown.</summary>
    public bool IsTrialLost => Boss is { } trial && trial.IsSameAs(_defeats.Level) && _defeats.IsUnanswered;

    /// <summary>Where a party goes that has nothing left to win: the furthest open land where nobody fights, or else where it is needed more than who fights there.</summary>
    public GameStage? NextLand => !IsLandDone ? null : Lands
        .Where(s => s is { IsUnlocked: true, IsCleared: false, Definition.mode: Tour } && (s.Slot == null || IsNeeded(DataHub.GameSlotContexts[s.Slot.Id])))
        .Reverse().MinBy(static s => s.HasSlot);

    /// <summary>The party has won its land, and no free one is better for it. A swap with another lane would change nothing either: both go on earning what their lands pay.</summary>
    public bool IsBestHere => IsLandDone && NextLand == null && FreeLands.FindBest(Owned) == null;

    /// <summary>The furthest free land where the party would win, while it is beaten where nothing easier is left in its own. Whoever has won levels there isn't called to a land that pays much less.</summary>
    public GameStage? BetterLand => Wall is not { } level || !_defeats.IsStuck && level.StageLevel > 0 || IsInReach(level) ? null
        : Lands.LastOrDefault(s => s is { IsUnlocked: true, HasSlot: false, Definition.mode: Tour } && s.Definition.GetLevel(s.LevelIndex) is var there && IsInReach(there)
            && (level.StageLevel == 0 || FreeLands.PayOf(there) >= FreeLands.PayOf(level) * Worthwhile));

    /// <summary>The one land that the lane is called to; none while it does well where it is.</summary>
    public GameStage? Destination => NextLand ?? BetterLand;

    /// <summary>What the party's score counts for: what it has to win next, or else where it stands.</summary>
    public GameStageLevel? Ahead => Goal ?? TargetStageLevel;

    /// <summary>The party's score doesn't reach what is advised for what it has to win next.</summary>
    public bool IsTooWeak => Goal is { } level && !IsInReach(level);

    /// <summary>The party was beaten back, or soon will be.</summary>
    public bool IsHeldUp => Setback != null || IsTooWeak;

    /// <summary>The level that has beaten the party, while that battle still tells about it and it doesn't try again just now.</summary>
    public GameStageLevel? Defeat => Setback is { } level && !(Owned.Manager is { IsPlaying: true } battle && level.IsSameAs(battle.StageLevel)) && _defeats.TellsOfParty ? level : null;

    /// <summary>What the party's page has advice for: the level that has beaten the party, also while it tries again, or one that it is too weak for. A boss within reach has his own buttons.</summary>
    public GameStageLevel? Hurdle => Defeat ?? (IsTooWeak || (IsHeldUp && Boss == null) ? Goal : null);

    /// <summary>The boss who waits, or fights already, may be beaten as the party is: gold does more in that fight than before it.</summary>
    public bool IsBossWorthTry => Goal is { BossVariantCount: > 0 } boss && Defeat == null && ScoreOutlook.IsHopeful(ScoreAt(boss), boss.RecommendedBattleScore);

    /// <summary>"Best party" would make the lane clearly stronger. Whoever shows the lane looks from time to time.</summary>
    public bool HasBetterParty
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Refresh();
        }
    }

    /// <summary>The party's, whatever awaits it.</summary>
    public int BattleScore => Owned.SumUp(static character => character.BattleScore);

    private static IEnumerable<GameStage> Lands => SettingHub.I.GameStage.Lands;

    /// <summary>Opens the lane.</summary>
    private GameStageLevel? UnlockTrial =>
        TargetStage != null && !Owned.IsUnlocked && GameSlotUnlockFlowMonitor.Instance.GetSlotUnlockTrial(ID, out var trial) ? StagePosition.IfOpen(trial) : null;

    private GameStageLevel? StageConquerTrial => TargetStage is { IsConquered: false } && _position.ConquerTrial is { } trial && trial.GetStage()!.Definition.mode is Trial ? trial : null;

    /// <summary>What keeps the party from winning more.</summary>
    private GameStageLevel? Setback => IsLandDone ? null : Wall;

    /// <summary>The level at which the party was last beaten back, until it is won or the party has travelled on. Of those won before only one where it is stuck, and not while it fights for a new one.</summary>
    private GameStageLevel? Wall => _defeats.Level is { } level && level.StageId == TargetStage?.Id
        && (!level.IsLevelCleared() || (_defeats.IsStuck && TargetStageLevel?.IsLevelCleared() == true)) ? level : null;

    /// <summary>The score is as advised, and barely that; or the party, as strong as it is, has lost there more than once.</summary>
    private bool IsShortByLittle => Hurdle is { } level && ((IsInReach(level) && ScoreAt(level) < level.RecommendedBattleScore * Safe) || _defeats.IsRepeated);

    /// <summary>For the trial that waits other heroes help more than another try.</summary>
    private bool NeedsOthers => HasBetterParty && IsTrialHopeless;

    /// <summary>The trial that waits is as good as lost.</summary>
    private bool IsTrialHopeless => Boss is { } trial && !ScoreOutlook.IsHopeful(ScoreAt(trial), trial.RecommendedBattleScore);

    /// <summary>The trial that waits, or else the level that beat the party.</summary>
    private GameStageLevel? Obstacle => Boss ?? Setback;

    /// <summary>What the party has to win next; null in a land where nothing is left.</summary>
    private GameStageLevel? Goal => Obstacle ?? (IsLandDone ? null
        : TargetStage is { IsCleared: false } land && TargetStageLevel?.IsLevelCleared() == true ? land.Definition.GetLevel(land.LevelCleared + 1) : TargetStageLevel);

    /// <summary>The battle, once it has begun.</summary>
    private GameMode? Battle => TargetStage != null && Owned.Manager is { IsStarted: true } mode ? mode : null;

    public override void Initialize(GameSlot slot)
    {
        Instance = slot;
        _defeats = new LaneDefeats(slot);
        Refresh();
        Follow<GameSlotStateChanged>(ID, static e => e.GameSlotId);
        Listen<GameSlotSaveDataChangedEvent>(OnSaveDataChanged);
        Listen<CharacterSpecChangedEvent>(OnFighterChanged);
        Listen<CharacterCreatedEvent>(_ => OnHeroesMoved());
        Listen<NodeSetCharacterEvent>(_ => OnHeroesMoved());
        Follow<GameSlotRuntimeDataChangedEvent>(ID, static e => e.GameSlotId);
        Follow<GameSlotPlayStartedEvent>(ID, static e => e.GameSlotId);
        Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
        Follow<GameSlotPlayStoppedEvent>(ID, static e => e.GameSlotId);
    }

    /// <summary>To the shrine, or to what opens it.</summary>
    public static void CallHeroes()
    {
        var ui = ProjectManager.I.UI;
        ui.Context.OpenShrineWindow(0);
        if (!ui.IsShrineUnlocked) ProjectManager.I.Guide.Current?.Navigate();
    }

    /// <summary>Sends the party to its stage, unless it fights already.</summary>
    public void Play()
    {
        if (!Owned.HasManager) Owned.Play(TargetStageLevel);
    }

    public void OpenTourDetail()
    {
        _defeats.SeeParty();
        Refresh();
        if (Owned.IsUnlocked) SettingHub.I.UI.OpenTourDetailPopup(Owned, UITourDetailDisplay.Layout.HidePartySelectButton);
        else UIMessageOverlay.ShowRefusal(Owned.Definition.NotUnlockedKey);
    }

    /// <summary>The party's score as it counts there.</summary>
    public int ScoreAt(GameStageLevel? level) => PartyWorth.ScoreAt(level, Owned.GetCharacters());

    /// <summary>The score's beside the advised one.</summary>
    private Colour ColourAt(GameStageLevel? level) => ScoreOutlook.ColourOf(ScoreAt(level), level?.RecommendedBattleScore ?? 0);

    /// <summary>Where the party has just lost, its score isn't quite enough, however high it is.</summary>
    private Colour ColourAhead => Defeat != null && IsInReach(Ahead) ? Palette.Find("Narrow") : ColourAt(Ahead);

    /// <summary>What the hero's next levels add to the score that the party's page shows.</summary>
    public int GetRise(Character hero, int levels = 1)
    {
        int next = HeroProspects.GetScoreAfter(hero, levels);
        return PartyWorth.At(Ahead).ScoreOf([.. Owned.GetCharacters().OfType<Character>()], h => h == hero ? next : h.BattleScore) - ScoreAt(Ahead);
    }

    /// <summary>As many as the level's element burns, of a party that would be strong enough without that.</summary>
    public int CountBurnt(GameStageLevel? level) =>
        level == null || level.RecommendedBattleScore > BattleScore || IsInReach(level) ? 0 : Owned.SumUp(hero => PartyRoles.IsBurntBy(hero, level.Element) ? 1 : 0);

    protected override void Refresh(int parts = Always)
    {
        // A saved stage or level may have left the game since.
        var stage = Owned.HasStage ? GameStageFactory.Instance.Instances.GetValueOrDefault(Owned.StageId) : null;
        _position.MoveTo(Owned.StageLevelIndex <= stage?.Definition.LevelLimit ? stage : null, Owned.StageLevelIndex);
        base.Refresh(parts);
    }

    private string GetState()
    {
        if (!Owned.Exists) return "NoSlot";
        if (!Owned.IsUnlocked) return "SlotLocked";
        if (!Owned.HasCharacters) return "NoCharacters";
        if (TargetStage == null) return "NoStage";
        if (!TargetStage.IsUnlocked || !TargetStageLevel!.IsLevelUnlocked()) return "StageLocked";
        if (!Owned.HasManager) return "StandBy";
        return TargetStage.IsConquered ? "Conquered" : "Conquering";
    }

    /// <summary>The other party is too weak for the level that it fights for, and this one would win it.</summary>
    private bool IsNeeded(GameSlotContext? other) => other is { Setback: { } level } && !other.IsInReach(level)
        && ScoreAt(level) is var score && score > other.ScoreAt(level) * Stronger && score >= level.RecommendedBattleScore;

    private bool IsInReach(GameStageLevel? trial) => trial != null && trial.RecommendedBattleScore <= ScoreAt(trial);

    private void PlayTrial(GameStageLevel? trial)
    {
        if (trial == null || !HasParty()) return;
        // What helps takes the button's place: a second click still means the boss.
        Pointer.IgnoreLate();
        Owned.GoOnTo(trial);
        Floor.Watch(Owned, trial);
    }

    private static void OpenTrial(GameStageLevel? trial)
    {
        if (trial != null) SettingHub.I.UI.OpenTrialDetailDisplay(trial);
    }

    private void OpenSlotSelect() => SettingHub.I.UI.OpenGameSlotSelectDisplay(Existing(nameof(OpenSlotSelect)));

    private void OpenStageSelect()
    {
        var slot = Existing(nameof(OpenStageSelect));
        if (HasParty()) SettingHub.I.UI.OpenGameStageSelectDisplay(slot);
    }

    /// <summary>Nobody goes out of an empty lane; who tries hears it.</summary>
    private bool HasParty()
    {
        if (!Owned.HasCharacters) UIMessageOverlay.ShowRefusal(Owned.Definition.NoCharacterKey);
        return Owned.HasCharacters;
    }

    private GameSlot Existing(string operation) => Instance is { Exists: true } slot ? slot : throw new InvalidOperationException($"[GameSlotContext.{operation}] slot not found.");

    private bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        if (e.GameSlotId != ID) return false;
        _defeats.Note(e);
        Refresh();
        CallOthers();
        return true;
    }

    /// <summary>Whoever has nothing left to win goes where a party needs help.</summary>
    private void CallOthers()
    {
        foreach (var other in DataHub.GameSlotContexts)
            if (other != this && other is { Instance.Exists: true, IsLandDone: true }) other.Refresh();
    }

    /// <summary>Somebody may be free for the lane now, or no longer.</summary>
    private bool OnHeroesMoved()
    {
        Refresh();
        return false;
    }

    /// <summary>A party that doesn't fight grows, too.</summary>
    private bool OnFighterChanged(CharacterSpecChangedEvent e)
    {
        if (!Owned.CharacterIds.Contains(e.CharacterId)) return false;
        Refresh();
        CallOthers();
        return true;
    }

    /// <summary>A stage moves between lanes, and what opens one lane happens in another: each kept lane concerns all.</summary>
    private bool OnSaveDataChanged(GameSlotSaveDataChangedEvent e)
    {
        if (e.GameSlotId != ID && (!GameSlotFactory.Instance.Instances.TryGetValue(e.GameSlotId, out var other) || !other.Definition.isPersistent)) return false;
        Refresh();
        return true;
    }
}
