using Corvane.Halcyte.Components;
using Wendmoor.Fablewick.Types;

namespace Wendmoor.Fablewick;

// A rival's party becomes the one wave of a duel.
public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule
    {
        /// <summary>The stage's first level, made for this party. The next battle there makes it anew.</summary>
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

        /// <summary>Everyone stands where the owner put them.</summary>
        public static GameStageLevelWave BuildWave(ArenaSlotData? party)
        {
            var wave = new GameStageLevelWave();
            foreach (var character in party?.Characters ?? []) wave.Add(BuildEnemy(character));
            return wave;
        }

        /// <summary>Fights with the stats that it had when its party was stored. Null for nobody, and for a character that this version of the game doesn't know.</summary>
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
