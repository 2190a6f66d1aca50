using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>
/// Knows how a lane's party gets on. This depends on three levels: the <see cref="Boss"/> who waits, the <see cref="Wall"/> that has beaten
/// the party, and <see cref="Ahead"/>, which the party has to win next: the boss, or else the wall, or else the next level. All texts and
/// advice are about <see cref="Ahead"/>.
/// </summary>
public sealed class LaneProgress(GameSlot slot)
{
    private readonly LaneDefeats _defeats = new(slot);

    /// <summary>
    /// The easiest level of a won land, for a party that has lost even there and is much too weak for it. Null for all others.
    /// </summary>
    private GameStageLevel? _refuge;

    private PartyNeed? _help;
    private NeedKind? _need;

    public GameSlot Slot => slot;

    /// <summary>The land in which the party fights. Null for a lane without a stage.</summary>
    public GameStage? Land => Position.Stage;

    /// <summary>The level at which the party stands.</summary>
    public GameStageLevel? Here => Position.Level;

    /// <summary>
    /// The boss whom the party has to beat next. He also waits while a defeat has led the party back some levels, but not if the party only
    /// loses, nor in a won land.
    /// </summary>
    public GameStageLevel? Boss => Land is { IsCleared: true } ? null : IsStuck ? Position.ProgressTrial : Position.TrialAhead;

    /// <summary>
    /// The level that has last beaten the party back, until it is won or the party has gone elsewhere. A level that was won before counts
    /// only if the party is stuck there, and not while it fights for a new one.
    /// </summary>
    public GameStageLevel? Wall => _defeats.Level is { } level && level.StageId == Land?.Id
        && (!level.IsLevelCleared() || (IsStuck && Here?.IsLevelCleared() == true)) ? level : null;

    /// <summary>
    /// The level that the party has to win next, for which its score counts. If nothing is left to win, the level at which it stands.
    /// </summary>
    public GameStageLevel? Ahead => IsLandDone ? Here : _refuge ?? Boss ?? Wall ?? (Here?.IsLevelCleared() == true ? Land!.Definition.GetLevel(Land.LevelCleared + 1) : Here);

    /// <summary>
    /// Whether the land's last level is won, so that the party only earns there. This includes a party that is too weak for that level now,
    /// but not one that loses wherever it falls back to.
    /// </summary>
    public bool IsLandDone => Land is { IsCleared: true } && _refuge == null;

    /// <summary>Whether the party only loses, because nothing easier is left in the land.</summary>
    public bool IsStuck => _defeats.IsStuck;

    /// <summary>Whether the wall keeps the party from winning more.</summary>
    public bool IsBeaten => !IsLandDone && Wall != null;

    /// <summary>Whether the party's score is below the recommended one for what it has to win next.</summary>
    public bool IsTooWeak => !IsLandDone && Ahead is { } level && !IsInReach(level);

    /// <summary>Whether the party fights again where it was beaten, or has just won a wave there.</summary>
    public bool IsTryingAgain => IsBeaten && slot.Manager is { } battle && Wall!.IsSameAs(battle.StageLevel)
        && battle is { IsPlaying: true } or { IsFinished: false, ModeAI.CurrentState: MarchingVictoryState };

    /// <summary>Whether the last defeat still says something about the party, and it isn't trying again now.</summary>
    public bool HasLost => IsBeaten && !IsTryingAgain && _defeats.TellsOfParty;

    /// <summary>
    /// Whether the party's page has advice for what is ahead, because the party has lost there, tries again or is too weak. A boss within
    /// reach has buttons of his own.
    /// </summary>
    public bool NeedsAdvice => HasLost || IsTooWeak || (IsBeaten && Boss == null);

    /// <summary>
    /// Whether the party was beaten where it stands. If there is nothing easier, it goes on losing, however often it tries again.
    /// </summary>
    public bool LosesHere => _refuge != null || (IsBeaten && Wall!.IsSameAs(Here) && _defeats.TellsOfParty && (IsBack || !IsTryingAgain));

    /// <summary>
    /// Whether the party has lost with the recommended score, which doesn't win each time, or has lost at the level more than once. After
    /// other heroes have come or the party has grown, it may try again.
    /// </summary>
    public bool IsShortByLittle => IsBeaten && _defeats.TellsOfParty && ((IsInReach(Ahead) && ScoreAt(Ahead) < ScoreOutlook.SureFrom(Ahead.RecommendedBattleScore)) || _defeats.IsRepeated);

    /// <summary>Whether the boss waits for the player, because his trial doesn't begin automatically.</summary>
    public bool IsBossWaiting => Boss is { } boss && !ProjectManager.GameSlotModule.BeginsByItself(boss);

    /// <summary>Whether the boss has won, and since then the player hasn't looked at the party, nor has it grown.</summary>
    public bool IsBossLost => Boss is { } boss && boss.IsSameAs(Wall) && _defeats.IsUnanswered;

    /// <summary>
    /// What helps against the level ahead, as found by the last call of <see cref="LookForHelp"/>. Null while the lane gets on.
    /// </summary>
    public PartyNeed? Help => NeedsAdvice ? _help : null;

    /// <summary>What the lane needs now. Determined anew after the lane has changed.</summary>
    public NeedKind Need => _need ??= PartyNeed.FindFirst(this);

    /// <summary>The trial that conquers the land. It stays open after that.</summary>
    public GameStageLevel? ConquerTrial => Position.ConquerTrial is { } trial && trial.GetStage()!.Definition.mode is Trial ? trial : null;

    /// <summary>The same trial while it is what the lane leads to next.</summary>
    public GameStageLevel? Guardian => _refuge == null && Land is { IsConquered: false } ? ConquerTrial : null;

    /// <summary>
    /// How far the party has come: the level that it has to win next, or the last one if all are won. A victory counts only when the party
    /// goes on. Until then, the party stands where it has won.
    /// </summary>
    public int LevelReached { get; private set; }

    /// <summary>Whether the party fights at a lower level than the one that it has to win next, or has held before.</summary>
    public bool IsBack => Here?.StageLevel < LevelReached;

    /// <summary>Whether the party wins one level after the other.</summary>
    public bool GetsOn => State == "Conquering" && Need == NeedKind.None;

    /// <summary>
    /// Whether nothing new happens in the lane without the player, because nobody fights, or because the party is strong enough for a trial
    /// that is open.
    /// </summary>
    public bool IsWaiting => State switch
    {
        "NoCharacters" or "NoStage" or "StageLocked" or "StandBy" => true,
        "Conquering" or "Conquered" => (IsBossWaiting && IsInReach(Boss)) || IsInReach(Guardian),
        _ => false,
    };

    /// <summary>What the lane lacks first, or what it does.</summary>
    public string State
    {
        get
        {
            if (!slot.Exists) return "NoSlot";
            if (!slot.IsUnlocked) return "SlotLocked";
            if (!slot.HasCharacters) return "NoCharacters";
            if (Land == null) return "NoStage";
            if (!Land.IsUnlocked || !Here!.IsLevelUnlocked()) return "StageLocked";
            if (!slot.HasManager) return "StandBy";
            return Land.IsConquered ? "Conquered" : "Conquering";
        }
    }

    /// <summary>The sum of the heroes' battle scores, whatever foes they face.</summary>
    public int BattleScore => slot.SumUp(static character => character.BattleScore);

    internal StagePosition Position { get; } = new();

    /// <summary>Returns the progress of the lane. Null only while the game starts.</summary>
    public static LaneProgress? Of(GameSlot lane) => DataHub.GameSlotContexts[lane.Id]?.Progress;

    /// <summary>
    /// Returns how much the hero's strength matters: 2 in a lane that has something to win, 1 if the party only earns, and 0 for heroes who
    /// stand aside.
    /// </summary>
    public static int GetNeed(Character? hero) => hero?.Slot is not { } slot ? 0 : GameSlotExtensions.IsTourSlot(slot) && Of(slot) is { IsLandDone: false } ? 2 : 1;

    /// <summary>Updates where the lane stands.</summary>
    public void Follow()
    {
        // The saved stage or its level may have been removed from the game since.
        var stage = slot.HasStage ? GameStageFactory.Instance.Instances.GetValueOrDefault(slot.StageId) : null;
        Position.MoveTo(slot.StageLevelIndex <= stage?.Definition.LevelLimit ? stage : null, slot.StageLevelIndex);
        if (slot.Manager is not { IsFinished: true }) LevelReached = Land?.LevelAhead ?? 0;
        _need = null;
        _refuge = Land is { IsCleared: true } && _defeats.Refuge is { } refuge && refuge.IsSameAs(Here) && !IsHopeful(refuge) ? refuge : null;
    }

    /// <summary>
    /// Finds what helps the party. Comparing parties and steps takes long, so that the screens that show the lane call this only from time
    /// to time.
    /// </summary>
    public void LookForHelp() => (_help, _need) = (PartyNeed.Of(this), null);

    /// <summary>Called after a battle has ended in the lane.</summary>
    public void Note(GameSlotPlayEndedEvent battle) => _defeats.Note(battle);

    /// <summary>Called when the player looks at the party.</summary>
    public void SeeParty() => _defeats.SeeParty();

    /// <summary>Returns what the party's score is at the level.</summary>
    public int ScoreAt(GameStageLevel? level) => PartyWorth.ScoreAt(level, slot.GetCharacters());

    /// <summary>Returns whether the party has the recommended score for the level.</summary>
    public bool IsInReach([NotNullWhen(true)] GameStageLevel? level) => level != null && level.RecommendedBattleScore <= ScoreAt(level);

    /// <summary>
    /// Returns how many heroes are weak against the level's element, if the party would be strong enough without that weakness. Otherwise
    /// 0.
    /// </summary>
    public int CountBurnt(GameStageLevel? level) =>
        level == null || level.RecommendedBattleScore > BattleScore || IsInReach(level) ? 0 : slot.SumUp(hero => PartyRoles.IsBurntBy(hero, level.Element) ? 1 : 0);

    /// <summary>Returns how many points the hero's next levels add to the score on the party's page.</summary>
    public int GetRise(Character hero, int levels = 1) => GetGain(hero, HeroProspects.GetScoreAfter(hero, levels));

    /// <summary>Returns how many points the score on the party's page rises if the hero gets the given battle score.</summary>
    public int GetGain(Character hero, int score) =>
        PartyWorth.At(Ahead).ScoreOf(slot.GetParty(), h => h == hero ? score : h.BattleScore) - ScoreAt(Ahead);

    /// <summary>Returns whether the party may win at the level as it is.</summary>
    public bool IsHopeful(GameStageLevel level) => ScoreOutlook.IsHopeful(ScoreAt(level), level.RecommendedBattleScore);
}
