namespace Corvane.Halcyte.GameModes;

/// <summary>A battle that fills the screen and shows its result until the player has closed it.</summary>
public interface IFullscreenGameMode
{
    void CleanUpCompletely();
}

/// <summary>A challenge in which fighters stand on fixed places of the landscape. The tours are stopped meanwhile.</summary>
public sealed class Trial : GameMode, IFullscreenGameMode
{
    private static readonly CharacterStateIds CharacterIds = new("TrialCharacter");

    /// <summary>Settings for each place of the party.</summary>
    [Authored] public TrialPivotSettings[] pivotSettingsList = [];

    private readonly Dictionary<bool, int> _placed = [];

    public CharacterStateIds CharacterStateIds => CharacterIds;
    public IReadOnlyList<TrialPivotSettings> PivotSettingsList => pivotSettingsList;
    public IReadOnlyDictionary<TrialCharacterPivotAsset, TrialPivotSettings> PivotSettingsDictionary => pivotSettingsList.ToDictionary(static s => s.identity);

    public override bool IsPlaying => ModeAI?.CurrentState is TrialModeBattleState;
    public override Vector3 CameraPositionOffset => Vector3.Zero;

    public override void SetCinematic(bool includeMode)
    {
        if (includeMode) ModeAI!.SetState(nameof(TrialModeCinematicState));
        ForceSetLiveCharacterStates(CharacterIds.Cinematic);
    }

    public override void SetVictory() => End(nameof(TrialModeVictoryState));

    public override void SetDefeat() => End(nameof(TrialModeDefeatState));

    public void CleanUpCompletely()
    {
        if (ModeAI?.CurrentState is TrialModeVictoryState or TrialModeDefeatState) ModeAI.SetState(nameof(TrialModeCleanUpState));
    }

    protected override void OnSetTimeOut() => End(nameof(TrialModeTimeOutState));

    /// <summary>Hides the fallen foes of the previous wave; they stay visible until the next foes take their places.</summary>
    protected override void OnWaveChanged()
    {
        if (WaveIndex > 0)
            foreach (var creep in Waves[WaveIndex - 1]) creep.Go.ActiveSelf = false;
    }

    protected override string GetInitialStateId() => nameof(TrialModeReadyState);

    protected override GameModeStateMachine CreateGameModeStateMachine()
    {
        var machine = new GameModeStateMachine(this);
        machine.InitializeStates([new TrialModeCinematicState(machine), new TrialModeReadyState(machine), new TrialModeBattleState(machine), new TrialModeTimeOutState(machine),
            new TrialModeVictoryState(machine), new TrialModeDefeatState(machine), new TrialModeCleanUpState(machine)]);
        return machine;
    }

    protected override CharacterGameObject InstantiatePlayerCharacterModel(Character character, int slotIndex)
    {
        var place = Slot.Theme!.playerPivots[slotIndex];
        var battler = CharacterGameObjectBank.Instance.Get(character.Definition.battlerTemplate!, place.Transform.WorldPosition, Quaternion.Identity, Vector3.One);
        battler.TrialPivot = place.Get<TrialCharacterPivot>()?.asset;
        if (slotIndex < pivotSettingsList.Length) pivotSettingsList[slotIndex].Character = battler;
        return battler;
    }

    /// <summary>Returns the next free place of the landscape. Bosses and common foes are counted separately, over all waves.</summary>
    protected override Vector3 GetCreepPosition(int waveIndex, int slotIndex, EnemyCharacterSpawnData? recipe)
    {
        if (waveIndex == 0 && slotIndex == 0) _placed.Clear();
        bool isBoss = recipe is { isBoss: true };
        int place = _placed.GetValueOrDefault(isBoss);
        _placed[isBoss] = place + 1;
        var places = Slot.Theme!.creepPivots;
        return places[place % places.Length].Transform.WorldPosition;
    }

    protected override GameCharacterStateMachine CreatePlayerCharacterStateMachine(CharacterGameObject character) => new TrialCharacterStateMachine(character, this);

    protected override GameCharacterStateMachine CreateCreepStateMachine(CharacterGameObject character) => new TrialCharacterStateMachine(character, this);

    private void End(string stateId)
    {
        ForceSetLiveCharacterStates(CharacterIds.Cinematic);
        ModeAI!.SetState(stateId);
    }

    /// <summary>One place of the party, and how often foes attack it.</summary>
    public sealed class TrialPivotSettings
    {
        /// <summary>Place of the landscape to which the settings belong.</summary>
        [Authored(Required = true)] public TrialCharacterPivotAsset identity;

        /// <summary>Weight with which foes choose the fighter at this place; 0 for never.</summary>
        [Authored] public int targetWeight;

        public CharacterGameObject? Character { get; set; }
    }
}
