using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>
/// How a lane's party gets on. Three levels say it: the <see cref="Boss"/> who waits, the <see cref="Wall"/> that has beaten the party, and
/// <see cref="Ahead"/>, what it has to win next: the boss, or else the wall, or else the next level. Whatever is told or advised is about that one.
/// </summary>
public sealed class LaneProgress(GameSlot slot)
{
    private readonly LaneDefeats _defeats = new(slot);

    /// <summary>The easiest level of a won land for a party that has lost even that, and is much too weak for it; null for all others.</summary>
    private GameStageLevel? _refuge;

    private PartyNeed? _help;
    private NeedKind? _need;

    public GameSlot Slot => slot;

    /// <summary>Where the party fights; null for a lane without a stage.</summary>
    public GameStage? Land => Position.Stage;

    /// <summary>The level at which it stands there.</summary>
    public GameStageLevel? Here => Position.Level;

    /// <summary>The boss whom the party has to beat next. He waits also while a defeat has led it back some levels, but not where it only loses, nor in a land that is won.</summary>
    public GameStageLevel? Boss => Land is { IsCleared: true } ? null : IsStuck ? Position.ProgressTrial : Position.TrialAhead;

    /// <summary>The level at which the party was last beaten back, until it is won or the party has travelled on. Of those won before only one where it is stuck, and not while it fights for a new one.</summary>
    public GameStageLevel? Wall => _defeats.Level is { } level && level.StageId == Land?.Id
        && (!level.IsLevelCleared() || (IsStuck && Here?.IsLevelCleared() == true)) ? level : null;

    /// <summary>What the party has to win next, and what its score counts for. Where nothing is left to win, that is where it stands.</summary>
    public GameStageLevel? Ahead => IsLandDone ? Here : _refuge ?? Boss ?? Wall ?? (Here?.IsLevelCleared() == true ? Land!.Definition.GetLevel(Land.LevelCleared + 1) : Here);

    /// <summary>The land's last level is won. The party only earns there, also one that is too weak for that level now; but not one that loses wherever it falls back to.</summary>
    public bool IsLandDone => Land is { IsCleared: true } && _refuge == null;

    /// <summary>The party only loses: nothing easier is left there.</summary>
    public bool IsStuck => _defeats.IsStuck;

    /// <summary>The wall keeps the party from winning more.</summary>
    public bool IsBeaten => !IsLandDone && Wall != null;

    /// <summary>The party's score doesn't reach what is advised for what it has to win next.</summary>
    public bool IsTooWeak => !IsLandDone && Ahead is { } level && !IsInReach(level);

    /// <summary>The party fights once more where it was beaten, or has just won a wave there.</summary>
    public bool IsTryingAgain => IsBeaten && slot.Manager is { } battle && Wall!.IsSameAs(battle.StageLevel)
        && battle is { IsPlaying: true } or { IsFinished: false, ModeAI.CurrentState: MarchingVictoryState };

    /// <summary>The battle in which it was beaten still tells about the party, and it doesn't try again just now.</summary>
    public bool HasLost => IsBeaten && !IsTryingAgain && _defeats.TellsOfParty;

    /// <summary>The party's page has advice for what is ahead: it has lost there, tries again or is too weak. A boss within reach has his own buttons.</summary>
    public bool NeedsAdvice => HasLost || IsTooWeak || (IsBeaten && Boss == null);

    /// <summary>It was beaten where it stands. Where there is nothing easier it goes on losing, however often it tries again.</summary>
    public bool LosesHere => _refuge != null || (IsBeaten && Wall!.IsSameAs(Here) && _defeats.TellsOfParty && (IsBack || !IsTryingAgain));

    /// <summary>The party has lost with what is advised, and that doesn't win each time; or it has lost there more than once. Once others have come or it has grown, it may try again.</summary>
    public bool IsShortByLittle => IsBeaten && _defeats.TellsOfParty && ((IsInReach(Ahead) && ScoreAt(Ahead) < ScoreOutlook.SureFrom(Ahead.RecommendedBattleScore)) || _defeats.IsRepeated);

    /// <summary>The boss who waits doesn't begin his trial by himself.</summary>
    public bool IsBossWaiting => Boss is { } boss && !ProjectManager.GameSlotModule.BeginsByItself(boss);

    /// <summary>He has won, and since then nobody has looked at the party, nor has it grown.</summary>
    public bool IsBossLost => Boss is { } boss && boss.IsSameAs(Wall) && _defeats.IsUnanswered;

    /// <summary>What helps against what is ahead, as it was looked for last; null while the lane gets on.</summary>
    public PartyNeed? Help => NeedsAdvice ? _help : null;

    /// <summary>What the lane needs now, as it was when the lane last changed.</summary>
    public NeedKind Need => _need ??= PartyNeed.FindFirst(this);

    /// <summary>Conquers the land, and stays open once that is done.</summary>
    public GameStageLevel? ConquerTrial => Position.ConquerTrial is { } trial && trial.GetStage()!.Definition.mode is Trial ? trial : null;

    /// <summary>The same while it is what the lane leads to next.</summary>
    public GameStageLevel? Guardian => _refuge == null && Land is { IsConquered: false } ? ConquerTrial : null;

    /// <summary>How far the party has come: the level that it has to win next, or the last where all are won. A victory counts once the party goes on: until then it stands where it has won.</summary>
    public int LevelReached { get; private set; }

    /// <summary>The party fights at a lower level than the one that it has to win next, or held before.</summary>
    public bool IsBack => Here?.StageLevel < LevelReached;

    /// <summary>The party wins one level after the other.</summary>
    public bool GetsOn => State == "Conquering" && Need == NeedKind.None;

    /// <summary>Nothing new happens there without the player: nobody fights, or a trial stands open that the party is strong enough for.</summary>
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

    /// <summary>The heroes' scores together, whatever awaits them.</summary>
    public int BattleScore => slot.SumUp(static character => character.BattleScore);

    internal StagePosition Position { get; } = new();

    /// <summary>Null only while the game starts.</summary>
    public static LaneProgress? Of(GameSlot lane) => DataHub.GameSlotContexts[lane.Id]?.Progress;

    /// <summary>How much the hero's strength matters: 2 in a lane that has something to win, 1 where the party only earns, 0 for whoever stands aside.</summary>
    public static int GetNeed(Character? hero) => hero?.Slot is not { } slot ? 0 : GameSlotExtensions.IsTourSlot(slot) && Of(slot) is { IsLandDone: false } ? 2 : 1;

    /// <summary>Looks where the lane stands now.</summary>
    public void Follow()
    {
        // A saved stage or level may have left the game since.
        var stage = slot.HasStage ? GameStageFactory.Instance.Instances.GetValueOrDefault(slot.StageId) : null;
        Position.MoveTo(slot.StageLevelIndex <= stage?.Definition.LevelLimit ? stage : null, slot.StageLevelIndex);
        if (slot.Manager is not { IsFinished: true }) LevelReached = Land?.LevelAhead ?? 0;
        _need = null;
        _refuge = Land is { IsCleared: true } && _defeats.Refuge is { } refuge && refuge.IsSameAs(Here) && !IsHopeful(refuge) ? refuge : null;
    }

    /// <summary>Finds out what helps. To compare parties and steps takes long: whoever shows the lane asks for it from time to time.</summary>
    public void LookForHelp() => (_help, _need) = (PartyNeed.Of(this), null);

    /// <summary>A battle has ended there.</summary>
    public void Note(GameSlotPlayEndedEvent battle) => _defeats.Note(battle);

    /// <summary>The player looks at the party.</summary>
    public void SeeParty() => _defeats.SeeParty();

    /// <summary>The party's score as it counts there.</summary>
    public int ScoreAt(GameStageLevel? level) => PartyWorth.ScoreAt(level, slot.GetCharacters());

    /// <summary>It is as high as advised.</summary>
    public bool IsInReach([NotNullWhen(true)] GameStageLevel? level) => level != null && level.RecommendedBattleScore <= ScoreAt(level);

    /// <summary>As many as the level's element burns, of a party that would be strong enough without that.</summary>
    public int CountBurnt(GameStageLevel? level) =>
        level == null || level.RecommendedBattleScore > BattleScore || IsInReach(level) ? 0 : slot.SumUp(hero => PartyRoles.IsBurntBy(hero, level.Element) ? 1 : 0);

    /// <summary>What the hero's next levels add to the score that the party's page shows.</summary>
    public int GetRise(Character hero, int levels = 1) => GetGain(hero, HeroProspects.GetScoreAfter(hero, levels));

    /// <summary>The same for whatever gives him another score.</summary>
    public int GetGain(Character hero, int score) =>
        PartyWorth.At(Ahead).ScoreOf(slot.GetParty(), h => h == hero ? score : h.BattleScore) - ScoreAt(Ahead);

    /// <summary>The party may win there as it is.</summary>
    public bool IsHopeful(GameStageLevel level) => ScoreOutlook.IsHopeful(ScoreAt(level), level.RecommendedBattleScore);
}
