using Corvane.EngineTools.AnimatorHelper;
using Corvane.Halcyte.Components;
using FloatingText = Corvane.EngineTools.GameObjectHelper.FloatingText;

namespace Corvane.Halcyte.GameModes;

/// <summary>The ids of one mode's states; a state's id is its class's name.</summary>
public sealed record ModeStateIds(string Cinematic, string Ready, string March, string Battle, string TimeOut, string Victory, string Defeat, string Pause, string CleanUp)
{
    public ModeStateIds(string family) : this($"{family}CinematicState", $"{family}ReadyState", $"{family}MarchState", $"{family}BattleState",
        $"{family}TimeOutState", $"{family}VictoryState", $"{family}DefeatState", $"{family}PauseState", $"{family}CleanUpState") { }
}

/// <summary>
/// A battle on the march: the party walks to the right until the next foe is near enough. All waves stand in one long
/// row from the start.
/// </summary>
public abstract class MarchingMode : GameMode
{
    /// <summary>So far from the start, places are no longer exact: the lane begins anew.</summary>
    private const float FarthestPlace = 2_000_000;

    /// <summary>Where the camera stands, seen from the party.</summary>
    [Authored] public Vector3 cameraPositionOffset;

    /// <summary>The party's formations are looked for in these; others give no bonus here.</summary>
    [Authored] public FormationGroup[] formationGroups = [];

    /// <summary>How fast the party marches, in units a second.</summary>
    [Authored] public float playerMoveSpeed;

    /// <summary>How fast the camera catches up: parts of the way a second.</summary>
    [Authored] public float cameraFollowSpeed;

    /// <summary>Between two places of the party.</summary>
    [Authored] public float playerSpacing;

    /// <summary>In front of the first foe of each wave.</summary>
    [Authored] public float waveSpacing;

    /// <summary>Between two foes of a wave.</summary>
    [Authored] public float creepSpacing;

    /// <summary>How much further back every second place of both sides is; 0 for one row.</summary>
    [Authored] public float rankDepth;

    /// <summary>From here on they fight.</summary>
    [Authored] public float battleDistance;

    /// <summary>Seconds between a boss's fall and what follows.</summary>
    [Authored] public float celebrationDuration;

    /// <summary>Seconds that the party cheers before it marches on.</summary>
    [Authored] public float cheerDuration;

    /// <summary>Seconds that the picture stays when the party is beaten.</summary>
    [Authored] public float mourningDuration;

    /// <summary>What they do when the foes have left.</summary>
    [Authored] public AnimatorStateNameAsset? risingState;

    /// <summary>What those who fell do when the others have won, or are sent on.</summary>
    [Authored] public AnimatorStateNameAsset? returningState;

    /// <summary>Seconds that foes take to leave the picture when they have won, or when the party is sent on.</summary>
    [Authored] public float leaveDuration;

    /// <summary>Units a second of foes who leave.</summary>
    [Authored] public float leaveSpeed;

    /// <summary>The word in the sky when the party is beaten.</summary>
    [Authored] public FloatingText? defeatText;

    /// <summary>Text key of the word that a beaten party gets.</summary>
    [Authored] public string defeatTextKey = "Trial.Lost";

    /// <summary>The word in the sky when a boss has fallen.</summary>
    [Authored] public FloatingText? victoryText;

    private readonly List<Shadow> _shadows = [];
    private Vector3 _lastCreepPosition;

    public IReadOnlyList<Shadow> Shadows => _shadows;

    /// <summary>The foe that the party walks to.</summary>
    public CharacterGameObject? CreepLeader { get; set; }

    public bool HasCreepLeader => CreepLeader != null;

    /// <summary>Where every battle begins.</summary>
    public Vector3 InitialPosition { get; private set; }

    public override Vector3 CameraPositionOffset => cameraPositionOffset;

    public override bool IsPlaying => ModeAI?.CurrentState is MarchingMarchState or MarchingBattleState;

    /// <summary>Along the march; 0 without a leader.</summary>
    public float RemainingDistance => CreepLeader is { } leader ? MathF.Abs(leader.Pivot.WorldPosition.X - Pivot.WorldPosition.X) : 0;

    /// <summary>It has been won before and is fought again and again: nobody makes a noise about it.</summary>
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

    /// <summary>That level has the same land and weather: nothing needs to be covered on the way to it.</summary>
    public bool CanMarchOnTo(GameStageLevel? level) =>
        level != null && level.ThemePrefab == StageLevel.ThemePrefab && level.WeatherGameObjectPrefab == StageLevel.WeatherGameObjectPrefab && Pivot.WorldPosition.X < FarthestPlace;

    /// <summary>The foes turn to go.</summary>
    public void TurnFoes()
    {
        foreach (var foe in Wave)
        {
            if (!foe.isLive) continue;
            foe.Pivot.Rotation = foe.isFacingLeft ? Transform.HalfTurn : Quaternion.Identity;
            foe.PlayAnimation(CharacterAnimatorHash.SpecialNames.Move);
        }
    }

    /// <summary>One frame of it; answers its seconds.</summary>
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

    /// <summary>Back to the start, with everything that an earlier battle left put aside.</summary>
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

    /// <summary>Cinematic, ready, march, battle, time-out, victory, defeat, pause, clean-up.</summary>
    protected abstract GameModeState[] CreateStates(MarchingModeStateMachine machine);

    protected override CharacterGameObject InstantiatePlayerCharacterModel(Character character, int slotIndex)
    {
        if (slotIndex < _shadows.Count) _shadows[slotIndex].IsEmpty = false;
        return CharacterGameObjectBank.Instance.Get(character.Definition.battlerTemplate!, GetPlayerTargetPosition(slotIndex), Quaternion.Identity, Vector3.One);
    }

    protected override Vector3 GetCreepPosition(int waveIndex, int slotIndex, EnemyCharacterSpawnData recipe)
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

/// <summary>Lets the camera follow the march.</summary>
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
