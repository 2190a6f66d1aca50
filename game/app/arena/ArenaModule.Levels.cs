using Corvane.Halcyte.Components;
using Wendmoor.Fablewick.Types;

namespace Wendmoor.Fablewick;

// Makes a rival's party the only wave of a duel.
public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule
    {
        /// <summary>
        /// Changes the stage's first level so that the player meets this party there, and returns it. Each duel changes the same level
        /// again.
        /// </summary>
        public GameStageLevel BuildLevel(GameStage stage, ThemeGameObject theme, ArenaSlotData? party)
        {
            var level = stage.Definition.GetLevel(0);
            level.ThemePrefab = theme;
            level.RecommendedBattleScore = party?.BattleScore ?? 0;
            level.TimeLimit = Settings.timeLimit;
            level.Waves = BuildWaves(party);
            return level;
        }

        public static GameStageLevelWaves BuildWaves(ArenaSlotData? party)
        {
            var waves = new GameStageLevelWaves();
            waves.Add(BuildWave(party));
            return waves;
        }

        /// <summary>Builds a wave in which each character stands at the place that its owner has chosen.</summary>
        public static GameStageLevelWave BuildWave(ArenaSlotData? party)
        {
            var wave = new GameStageLevelWave();
            foreach (var character in party?.Characters ?? []) wave.Add(BuildEnemy(character));
            return wave;
        }

        /// <summary>
        /// Builds an enemy with the stats that the character had when its party was stored. Returns null for an empty place and for a
        /// character that this version of the game doesn't know.
        /// </summary>
        public static EnemyCharacterSpawnData? BuildEnemy(ArenaCharacterData? character)
        {
            if (character == null || !CharacterFactory.Instance.Definitions.TryGetValue(character.Id, out var definition)) return null;
            var enemy = new EnemyCharacterSpawnData();
            enemy.SetIdentity(false, definition, 1, null);
            enemy.SetSpec(character.Grade, character.Level, character.LimitLevel, character.ElementLevel, character.SkillLevels, character.Properties, definition.element);
            return enemy;
        }
    }
}
