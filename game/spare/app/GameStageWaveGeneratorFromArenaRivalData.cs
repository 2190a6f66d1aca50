/*
 * Turns one slot of an arena rival's roster into a stage with one wave and no bosses. GetWaves
 * wraps BuildWave, which converts each character through the arena module.
 */
using Corvane.Halcyte.Components;
using Wendmoor.Fablewick.Types;

namespace Wendmoor.Fablewick;

/// <summary>Makes a rival's party the only wave of one lane.</summary>
public sealed class GameStageWaveGeneratorFromArenaRivalData(ArenaRivalData rival, int slotIndex)
{
    private readonly GameSlot _slot = ProjectManager.I.Arena.Slots[slotIndex];
    /// <summary>
    /// A missing roster entry or character list becomes an empty array, which leads to an empty
    /// wave.
    /// </summary>
    private readonly ArenaCharacterData?[] _characters = rival.Roster[slotIndex]?.Characters ?? [];

    public GameStageLevelWaves GetWaves()
    {
        var waves = new GameStageLevelWaves();
        waves.Add(BuildWave());
        return waves;
    }

    public GameStageLevelWave BuildWave()
    {
        var wave = new GameStageLevelWave();
        // With a limit of 3 and a party of 5, the first three entries are used; null entries count
        // too.
        foreach (var character in _characters.Take(_slot.Definition.rosterLimit)) wave.Add(BuildCharacter(character));
        return wave;
    }

    public EnemyCharacterSpawnData? BuildCharacter(ArenaCharacterData? character) => ProjectManager.ArenaModule.BuildEnemy(character);

    public int GetBossCount() => 0;
}
