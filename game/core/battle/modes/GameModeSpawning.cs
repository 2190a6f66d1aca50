/*
 * Fills and empties both sides of a battle: the party in _playerCharacters, indexed by slot, and
 * the foes in _waves, one list per wave. A new fighter is initialized, gets its state machine
 * through SetAI and is announced through PingSystem; subclasses supply foe positions, party models
 * and the state machines. Foes are created for all waves at once, and _waveIndex decides which
 * wave is visible. Creating foes appends to _waves, so DeSpawnCreeps has to run before the foes of
 * another level are created.
 */
namespace Corvane.Halcyte.GameModes;

/// <summary>Creation and removal of fighters.</summary>
public abstract partial class GameMode
{
    /// <summary>Creates the party. With snapshots, each fighter takes over the health from the snapshot at its place.</summary>
    public void CreateStartingPlayerCharacters(IReadOnlyList<ICharacterGameObjectSnapshot?>? snapshots = null)
    {
        var ids = Slot.CharacterIds;
        for (int i = 0; i < ids.Count; i++)
        {
            if (string.IsNullOrEmpty(ids[i])) continue;
            OnStageAddedCharacter(Stage, i, ids[i]!);
            // Without snapshots the comparison with null is false. The place can still be empty
            // here, because OnStageAddedCharacter returns early when the roster has no such
            // character.
            if (i < snapshots?.Count) _playerCharacters[i]?.ApplySnapshot(snapshots[i]!);
        }
    }

    /// <summary>Creates the foes of all waves. Later waves stay hidden until their turn.</summary>
    public void CreateStartingEnemyCharacters(GameStageLevel level)
    {
        for (int w = 0; w < level.Waves.Count; w++)
        {
            var wave = new List<CharacterGameObject>();
            for (int i = 0; i < level.Waves[w].Count; i++)
            {
                var recipe = level.Waves[w][i];
                // Must run before the null check, because MarchingMode adds up distances from call
                // to call. With waveSpacing 10 and creepSpacing 2, three places lie at 10, 12 and
                // 14 from the party; if the second is empty, the third still lies at 14.
                var position = GetCreepPosition(w, i, recipe);
                // A rival's hero that this version of the game doesn't know leaves its place empty.
                if (recipe == null) continue;
                var template = recipe.asset.battlerTemplate!;
                var creep = CharacterGameObjectBank.Instance.Get(template, position,
                    template.isFacingLeft ? Quaternion.Identity : Transform.HalfTurn, Vector3.One * recipe.scale);
                creep.InitializeEnemyCharacter(new EnemyCharacterSpawnEvent(this, w, i, recipe));
                wave.Add(creep);
                PingSystem.Ping(Slot, new EnemyCharacterGameObjectAddedEvent(Slot.Id, level.StageId, level.StageLevel, w, i, creep));
            }
            // Added even when it is empty, so that indexes in _waves match the level's waves.
            // Inside a wave they can be lower than i, since empty places aren't stored.
            _waves.Add(wave);
        }
        foreach (var wave in _waves)
            foreach (var creep in wave) creep.SetAI(CreateCreepStateMachine(creep));
        ShowWave();
    }

    public virtual void OnStageAddedCharacter(GameStage stage, int slotIndex, string characterId)
    {
        if (stage.Id != Stage.Id || slotIndex >= _playerCharacters.Length || RosterContainerExtensions.FindCharacter(characterId) is not { } instance) return;
        var character = InstantiatePlayerCharacterModel(instance, slotIndex);
        // Created before the spawn event is applied, so CreatePlayerCharacterStateMachine can't
        // rely on what that event sets. Foes are initialized first.
        var machine = CreatePlayerCharacterStateMachine(character);
        character.InitializePlayerCharacter(new PlayerCharacterSpawnEvent(this, slotIndex, instance));
        character.SetAI(machine);
        _playerCharacters[slotIndex] = character;
        PingSystem.Ping(Slot, new PlayerCharacterGameObjectAddedEvent(Slot.Id, slotIndex, characterId, character));
    }

    public virtual void OnStageRemovedCharacter(GameStage stage, int slotIndex, string characterId)
    {
        if (stage.Id != Stage.Id || characterId == "") return;
        if (RosterContainerExtensions.FindCharacter(characterId) == null)
        {
            Log.Error("[GameMode.OnStageRemovedCharacter] trying to remove null character!");
            return;
        }
        if (_playerCharacters[slotIndex] is not { } character) return;
        if (character.ownerId != characterId) Log.Error($"[GameMode.OnStageRemovedCharacter] character mismatch! (ownerId = {character.ownerId}, Id = {characterId})");
        // The place is cleared before the event and the fighter released after it, so listeners
        // see an empty place but get a fighter that isn't released yet.
        _playerCharacters[slotIndex] = null;
        PingSystem.Ping(Slot, new PlayerCharacterGameObjectRemovedEvent(Slot.Id, slotIndex, characterId, character));
        character.Release();
    }

    public void DeSpawnPlayerCharacters()
    {
        for (int i = 0; i < _playerCharacters.Length; i++)
        {
            if (_playerCharacters[i] is not { } character) continue;
            // OnStageRemovedCharacter returns without releasing anything when the roster lacks the
            // id. Such a fighter is therefore released below, without a removal event.
            if (RosterContainerExtensions.FindCharacter(character.ownerId) != null)
            {
                OnStageRemovedCharacter(Stage, i, character.ownerId);
                continue;
            }
            Log.Error($"[GameMode.DeSpawnPlayerCharacters] invalid ownerId (ownerId = {character.ownerId})");
            character.Release();
            _playerCharacters[i] = null;
        }
    }

    public void DeSpawnCreeps()
    {
        for (int w = _waves.Count - 1; w >= 0; w--)
            for (int i = _waves[w].Count - 1; i >= 0; i--) _waves[w][i].Release();
        _waves.Clear();
    }

    /// <summary>Shows the current wave and hides the later ones.</summary>
    private void ShowWave()
    {
        // Waves before _waveIndex keep their state: with index 1 of 3 waves, wave 1 is shown, wave
        // 2 hidden and wave 0 left alone.
        for (int w = _waveIndex; w < _waves.Count; w++)
            foreach (var creep in _waves[w]) creep.Go.ActiveSelf = w == _waveIndex;
    }

    /// <summary>Returns the position of a foe's place. Called for each place in order, also for empty ones.</summary>
    protected abstract Vector3 GetCreepPosition(int waveIndex, int slotIndex, EnemyCharacterSpawnData? recipe);

    protected abstract CharacterGameObject InstantiatePlayerCharacterModel(Character character, int slotIndex);

    protected abstract GameCharacterStateMachine CreatePlayerCharacterStateMachine(CharacterGameObject character);

    protected abstract GameCharacterStateMachine CreateCreepStateMachine(CharacterGameObject character);
}
