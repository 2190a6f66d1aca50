using Corvane.EngineTools.AnimatorHelper;
using Corvane.Halcyte.Components;
using FloatingText = Corvane.EngineTools.GameObjectHelper.FloatingText;

namespace Corvane.Halcyte.GameModes;

/// <summary>Ids of a mode's states; a state's id is the name of its class.</summary>
public sealed record ModeStateIds(string Cinematic, string Ready, string March, string Battle, string TimeOut, string Victory, string Defeat, string Pause, string CleanUp)
{
    public ModeStateIds(string family) : this($"{family}CinematicState", $"{family}ReadyState", $"{family}MarchState", $"{family}BattleState",
        $"{family}TimeOutState", $"{family}VictoryState", $"{family}DefeatState", $"{family}PauseState", $"{family}CleanUpState") { }
}

/// <summary>
/// A battle in which the party walks to the right until the next foe is close enough to fight. All waves stand in one long row from the
/// start.
/// </summary>
public abstract class MarchingMode : GameMode
{
    /// <summary>
    /// Distance from the start, in world units, beyond which positions lose precision: the lane then starts again at its origin.
    /// </summary>
    private const float FarthestPlace = 2_000_000;

    /// <summary>Position of the camera relative to the party's.</summary>
    [Authored] public Vector3 cameraPositionOffset;

    /// <summary>Groups in which the party's formations are searched; formations of other groups give no bonus in this mode.</summary>
    [Authored] public FormationGroup[] formationGroups = [];

    /// <summary>Speed of the party in world units a second.</summary>
    [Authored] public float playerMoveSpeed;

    /// <summary>Speed at which the camera follows, as the part of the remaining distance that it covers each second.</summary>
    [Authored] public float cameraFollowSpeed;

    /// <summary>Distance between two places of the party, in world units.</summary>
    [Authored] public float playerSpacing;

    /// <summary>Distance in front of the first foe of each wave, in world units.</summary>
    [Authored] public float waveSpacing;

    /// <summary>Distance between two foes of a wave, in world units.</summary>
    [Authored] public float creepSpacing;

    /// <summary>How much further back every second place of both sides is, in world units; 0 for a single row.</summary>
    [Authored] public float rankDepth;

    /// <summary>Distance to the next foe at which the fight begins, in world units.</summary>
    [Authored] public float battleDistance;

    /// <summary>Seconds between a boss's fall and the end of the battle.</summary>
    [Authored] public float celebrationDuration;

    /// <summary>Seconds that the party cheers before it marches on.</summary>
    [Authored] public float cheerDuration;

    /// <summary>Seconds that the field stays visible after a defeat.</summary>
    [Authored] public float mourningDuration;

    /// <summary>Animator state of the fallen party members when they get up, while the foes leave.</summary>
    [Authored] public AnimatorStateNameAsset? risingState;

    /// <summary>Animator state of the fallen party members after a victory, or when the battle is broken off.</summary>
    [Authored] public AnimatorStateNameAsset? returningState;

    /// <summary>Seconds that foes take to leave the picture after a defeat, or when the battle is broken off.</summary>
    [Authored] public float leaveDuration;

    /// <summary>Speed of leaving foes, in world units a second.</summary>
    [Authored] public float leaveSpeed;

    /// <summary>Text in the sky after a defeat; none when left out.</summary>
    [Authored] public FloatingText? defeatText;

    /// <summary>Text key of the word after a defeat.</summary>
    [Authored] public string defeatTextKey = "Trial.Lost";

    /// <summary>Text in the sky after a boss's fall; none when left out.</summary>
    [Authored] public FloatingText? victoryText;

    private readonly List<Shadow> _shadows = [];
    private Vector3 _lastCreepPosition;

    public IReadOnlyList<Shadow> Shadows => _shadows;

    /// <summary>Foe to which the party walks.</summary>
    public CharacterGameObject? CreepLeader { get; set; }

    public bool HasCreepLeader => CreepLeader != null;

    /// <summary>Position at which each battle starts.</summary>
    public Vector3 InitialPosition { get; private set; }

    public override Vector3 CameraPositionOffset => cameraPositionOffset;

    public override bool IsPlaying => ModeAI?.CurrentState is MarchingMarchState or MarchingBattleState;

    /// <summary>Distance to the next foe along the march, in world units; 0 without one.</summary>
    public float RemainingDistance => CreepLeader is { } leader ? MathF.Abs(leader.Pivot.WorldPosition.X - Pivot.WorldPosition.X) : 0;

    /// <summary>Whether the level has been won before and is only repeated, so that its boss and its victory aren't announced.</summary>
    public virtual bool IsRoutine => false;

    public abstract ModeStateIds StateIds { get; }

    public abstract CharacterStateIds CharacterStateIds { get; }

    public Vector3 GetPlayerTargetPosition(int slotIndex) => Pivot.WorldPosition - Vector3.UnitX * (playerSpacing * slotIndex) + RankOf(slotIndex);

    public override void SetCinematic(bool includeMode)
    {
        if (includeMode) ModeAI!.SetState(StateIds.Cinematic);
        ForceSetLiveCharacterStates(CharacterStateIds.Cinematic);
    }

    public override void SetVictory() => End(StateIds.Victory);

    public override void SetDefeat() => End(StateIds.Defeat);

    public override List<Formation>? GetFormations(IReadOnlyList<CharacterDefinition?> siblings)
    {
        List<Formation>? found = null;
        CharacterDefinition?[] roster = [.. siblings];
        foreach (var group in formationGroups)
            if (group.TryFindFormation(roster.AsSpan(), out var formation)) (found ??= []).Add(formation!);
        return found;
    }

    public override void OnStageAddedCharacter(GameStage stage, int slotIndex, string characterId)
    {
        base.OnStageAddedCharacter(stage, slotIndex, characterId);
        if (ModeAI!.CurrentState is not MarchingReadyState) OverridePlayerCharacterState(CharacterStateIds.Idle);
    }

    public void March() => Pivot.Translate(Vector3.UnitX * (Clock.Delta * Slot.TimeScale * playerMoveSpeed * App.Instance.Defaults.TourMarchSpeedFactor));

    /// <summary>
    /// Whether the party can walk on to a level without a fade: the level has the same landscape and weather, and the party isn't too far
    /// from the start.
    /// </summary>
    public bool CanMarchOnTo(GameStageLevel? level) =>
        level != null && level.ThemePrefab == StageLevel.ThemePrefab && level.WeatherGameObjectPrefab == StageLevel.WeatherGameObjectPrefab && Pivot.WorldPosition.X < FarthestPlace;

    /// <summary>Turns the foes around and lets them walk.</summary>
    public void TurnFoes()
    {
        foreach (var foe in Wave)
        {
            if (!foe.isLive) continue;
            foe.Pivot.Rotation = foe.isFacingLeft ? Transform.HalfTurn : Quaternion.Identity;
            foe.PlayAnimation(CharacterAnimatorHash.SpecialNames.Move);
        }
    }

    /// <summary>Moves the leaving foes by one frame and returns the frame's seconds.</summary>
    public float LeadFoesAway()
    {
        float seconds = Clock.Delta * Slot.TimeScale;
        foreach (var foe in Wave)
            if (foe.isLive) foe.Pivot.WorldPosition += Vector3.UnitX * (leaveSpeed * seconds);
        return seconds;
    }

    public void ShowVictory()
    {
        if (victoryText != null) Numbers.AddInSky(victoryText, Localization.Get(PraiseVictory()));
    }

    public void ShowDefeat()
    {
        if (defeatText != null) Numbers.AddInSky(defeatText, Localization.Get(defeatTextKey));
    }

    /// <summary>Moves the battle back to its start and removes projectiles of the previous one.</summary>
    public void ReturnToStart()
    {
        CreepLeader = null;
        Pivot.WorldPosition = InitialPosition;
        InitializeProjectiles();
    }

    protected override void OnSetTimeOut() => End(StateIds.TimeOut);

    protected sealed override string GetInitialStateId() => StateIds.Ready;

    protected sealed override GameModeStateMachine CreateGameModeStateMachine()
    {
        if (Slot.PlaceToPlayOn is { } place) Pivot.WorldPosition = place;
        InitialPosition = Pivot.WorldPosition;
        if (CharacterFactory.Instance.shadowTemplate is { } template)
        {
            for (int i = 0; i < Slot.Definition.GetRosterLimit(StageLevel); i++)
            {
                var shadow = (Shadow)GeneralGameObjectBank.Instance.Get(template, GetPlayerTargetPosition(i), Quaternion.Identity, Vector3.One);
                shadow.Go.SetParent(Owner, true);
                shadow.IsEmpty = true;
                _shadows.Add(shadow);
            }
        }
        var machine = new MarchingModeStateMachine(this);
        machine.InitializeStates(CreateStates(machine));
        return machine;
    }

    /// <summary>Creates the states in this order: cinematic, ready, march, battle, time-out, victory, defeat, pause, clean-up.</summary>
    protected abstract GameModeState[] CreateStates(MarchingModeStateMachine machine);

    protected override CharacterGameObject InstantiatePlayerCharacterModel(Character character, int slotIndex)
    {
        if (slotIndex < _shadows.Count) _shadows[slotIndex].IsEmpty = false;
        return CharacterGameObjectBank.Instance.Get(character.Definition.battlerTemplate!, GetPlayerTargetPosition(slotIndex), Quaternion.Identity, Vector3.One);
    }

    protected override Vector3 GetCreepPosition(int waveIndex, int slotIndex, EnemyCharacterSpawnData? recipe)
    {
        if (waveIndex == 0 && slotIndex == 0) _lastCreepPosition = Pivot.WorldPosition;
        _lastCreepPosition += Vector3.UnitX * (slotIndex == 0 ? waveSpacing : creepSpacing);
        return _lastCreepPosition + RankOf(slotIndex);
    }

    private Vector3 RankOf(int slotIndex) => Vector3.UnitY * (slotIndex % 2 * rankDepth);

    private void End(string stateId)
    {
        ForceSetLiveCharacterStates(CharacterStateIds.Cinematic);
        ModeAI!.SetState(stateId);
    }
}

/// <summary>State machine of a marching battle. It moves the camera along with the party.</summary>
public sealed class MarchingModeStateMachine(MarchingMode mode) : GameModeStateMachine(mode)
{
    public MarchingMode Mode => mode;

    public override void LateUpdate()
    {
        var slot = mode.Slot;
        if (!slot.HasTheme) return;
        var camera = slot.Camera!.Pivot;
        float part = Math.Clamp(Clock.Delta * slot.TimeScale * mode.cameraFollowSpeed, 0, 1);
        camera.WorldPosition = Vector3.Lerp(camera.WorldPosition, mode.Pivot.WorldPosition + mode.CameraPositionOffset, part);
    }
}
