/*
 * Builds a player character's stats in three stages and rates them as a battle score.
 * GetCharacterSpec combines default values, birth, element level, level, grade, collectibles and
 * items; GetCharacterStageSpec scales the character's stats for a stage level;
 * GetCharacterGameObjectSpec adds formation buffs to the stats on the stage. The battle scores use
 * only the first stage, and some overloads swap in other item stats or options to preview a
 * change. BuildCollectibleBuffs must run before GetCharacterSpec, and each calculation logs its
 * steps between BeginLog and SpecLog.Write.
 */
using Corvane.Halcyte.GameModes;

namespace Wendmoor.Fablewick;

/// <summary>Calculates stats in several steps. Each step works on the result of the previous one, and bonuses are rounded up.</summary>
public sealed class FablewickPlayerCharacterSpecCalculator : AbstractPlayerCharacterSpecCalculator
{
    private const float Percent = 0.01f;

    /// <summary>
    /// Shared by all calculations, also the static steps. A calculation that began inside another
    /// one would use the same log.
    /// </summary>
    private static readonly SpecLog SpecLog = new();

    /// <summary>Health, which counts for the battle score.</summary>
    [Authored(Required = true)] public GamePropertyAsset health;

    /// <summary>Defence, which counts for the battle score.</summary>
    [Authored(Required = true)] public GamePropertyAsset defence;

    /// <summary>Power, which counts for the battle score.</summary>
    [Authored(Required = true)] public GamePropertyAsset power;

    /// <summary>Chance of critical hits, which counts for the battle score.</summary>
    [Authored(Required = true)] public GamePropertyAsset critChance;

    /// <summary>Factor of critical hits, which counts for the battle score.</summary>
    [Authored(Required = true)] public GamePropertyAsset critFactor;

    /// <summary>Speed, which counts for the battle score.</summary>
    [Authored(Required = true)] public GamePropertyAsset speed;

    /// <summary>Whether the calculation of debugTarget's stats is written to the log.</summary>
    [Authored] public bool debugCharacter;

    /// <summary>Character whose calculation is written to the log.</summary>
    [Authored] public CharacterDefinition? debugTarget;

    /// <summary>Bonuses that collectibles give to all characters.</summary>
    [Authored] public CollectibleBuffData[] collectibleBuffs = [];

    private Dictionary<string, CollectibleBuffData>? _collectibleBuffs;

    /// <summary>Bonuses by the ids of the collectibles; null until they have been prepared.</summary>
    public IReadOnlyDictionary<string, CollectibleBuffData>? CollectibleBuffs => _collectibleBuffs;

    private static AbstractPropertyMatrix Matrix => CharacterFactory.Instance.specBase;

    /// <summary>Prepares the bonuses of collectibles. Must be called once, before the first stats are requested.</summary>
    public void BuildCollectibleBuffs() => _collectibleBuffs = collectibleBuffs.ToDictionary(static b => b.definition.Id, StringComparer.Ordinal);

    public override Dictionary<string, int> GetCharacterSpec(ICharacterSnapshot client, string? debugDomain = null) =>
        GetCharacterSpec(client, static item => item.Specs, static item => item.Options, debugDomain);

    /// <summary>
    /// Changes only health and power. The stage factors for a player's defence and critical hits
    /// are applied by FablewickDamageCreator at each hit.
    /// </summary>
    public override Dictionary<string, int> GetCharacterStageSpec(GameStageLevel genericModeStageLevel, Character character, string? debugDomain = null)
    {
        BeginLog(character.Definition, debugDomain, nameof(GetCharacterStageSpec));
        var spec = character.Specs.ExportToDictionary();
        Scale(Matrix.GetHealth().Id, genericModeStageLevel.PlayerHealthFactor);
        Scale(Matrix.GetPower().Id, genericModeStageLevel.PlayerPowerFactor);
        SpecLog.Write();
        return spec;
        void Scale(string id, float factor)
        {
            int before = spec[id];
            spec[id] = (int)MathF.Round(before * factor);
            // Logged as a change: a factor of 1.2 appears as a bonus of 0.2.
            SpecLog.Add(id, spec[id], before, factor - 1);
        }
    }

    public override Dictionary<string, int> GetCharacterGameObjectSpec(
        GameMode mode, CharacterDefinition asset, Dictionary<string, int> specOnStage, IReadOnlyList<CharacterDefinition?> siblings, string? debugDomain = null)
    {
        BeginLog(asset, debugDomain, nameof(GetCharacterGameObjectSpec));
        // Works on a copy, so that the caller's stats on the stage stay unchanged.
        var spec = new Dictionary<string, int>(specOnStage, StringComparer.Ordinal);
        if (asset.isPlayer && mode.GetFormations(siblings) is { } formations)
        {
            // Buffs of the same stat are added up before they are applied, so they don't compound:
            // two buffs of 25 raise 200 by 100, whereas one after the other they would raise it by
            // 113.
            foreach (var buffs in formations.SelectMany(static f => f.buffs).GroupBy(static b => b.PropertyId, StringComparer.Ordinal))
            {
                float sum = 0;
                foreach (var buff in buffs) sum += buff.value * Percent;
                Raise(spec, buffs.Key, sum);
            }
        }
        SpecLog.Write();
        return spec;
    }

    /// <summary>
    /// Takes the stats from the calculator that CharacterFactory holds, while the overloads for
    /// changed items use this object's own GetCharacterSpec.
    /// </summary>
    public override int GetBattleScore(ICharacterSnapshot client) => GetBattleScore(client, CharacterFactory.Instance.playerCharacterSpecCalculator.GetCharacterSpec(client));

    /// <summary>Returns the battle score after an item has risen by the given numbers of levels and grades.</summary>
    public int GetBattleScore(ICharacterSnapshot client, Item item, int levels, int grades) =>
        GetBattleScore(client, i => i == item ? (i.Level + levels, i.Grade + grades) : (i.Level, i.Grade));

    /// <summary>Returns the battle score with other levels and grades of all items.</summary>
    public int GetBattleScore(ICharacterSnapshot client, Func<Item, (int Level, int Grade)> stateOf) => GetBattleScore(client, GetCharacterSpec(client, item =>
    {
        var (level, grade) = stateOf(item);
        // Unchanged items reuse their stored stats. For others the stats are worked out into a new
        // collection, so a preview doesn't write to the item.
        if (level == item.Level && grade == item.Grade) return item.Specs;
        var risen = new GamePropertyCollection();
        foreach (var entry in item.Definition.specBase) risen[entry.PropertyId] = item.GetSpecAt(entry, level, grade);
        return risen;
    }, static item => item.Options, null));

    /// <summary>Returns the battle score after an item has got the given options instead of its own.</summary>
    public int GetBattleScore(ICharacterSnapshot client, Item item, IReadOnlyList<ItemOption> options) =>
        GetBattleScore(client, GetCharacterSpec(client, static i => i.Specs, i => i == item ? options : i.Options, null));

    public override int GetBattleScore(GameSlot slot)
    {
        int sum = 0;
        // Empty places and ids without an instance add nothing to the sum.
        foreach (string? id in slot.CharacterIds)
            if (!string.IsNullOrEmpty(id) && CharacterFactory.Instance.Instances.TryGetValue(id, out var character)) sum += GetBattleScore(character);
        return sum;
    }

    /// <summary>
    /// Common core of the stats and the previews; specsOf and optionsOf decide what each item
    /// contributes. The order of the steps matters, because Raise works on the value reached so
    /// far: 200 with a level bonus of 5 at level 10 becomes 300, and a grade bonus of 25 at grade 1
    /// then adds 75, not 50.
    /// </summary>
    private Dictionary<string, int> GetCharacterSpec(ICharacterSnapshot client, Func<Item, GamePropertyCollection> specsOf, Func<Item, IReadOnlyList<ItemOption>> optionsOf, string? debugDomain)
    {
        BeginLog(client.Definition, debugDomain, nameof(GetCharacterSpec));
        var (definition, factory) = (client.Definition, CharacterFactory.Instance);
        var spec = new Dictionary<string, int>(Matrix.Count, StringComparer.Ordinal);
        // Gives every stat of the matrix an entry first. The later steps read their entries
        // without a check, so a bonus for a stat outside the matrix would throw.
        foreach (var (id, property) in Matrix)
        {
            spec[id] = property.valueDefault;
            SpecLog.AddBase(id, property.valueDefault);
        }
        // These three bonuses are based on the default value, so their order doesn't matter: a
        // default of 200 with 25 percent from each becomes 350.
        AddBirthBonus(spec, definition.race!.specBonus);
        AddBirthBonus(spec, definition.job!.specBonus);
        AddBirthBonus(spec, definition.tier!.specBonus);
        AddElementLevel(spec, client.ElementLevel);
        foreach (var bonus in factory.specBonusByLevel) Raise(spec, bonus.PropertyId, bonus.value * client.Level * Percent);
        if (client.Grade != 0)
            foreach (var bonus in factory.specBonusByGrade) Raise(spec, bonus.PropertyId, bonus.value * client.Grade * Percent);
        // Each collectible named here must have an instance, which FablewickDefaults creates for
        // new definitions. A level below 1 gives a factor of 0 and leaves the stat as it is.
        foreach (var (id, buff) in _collectibleBuffs!) Raise(spec, buff.property.Id, buff.GetFactor(CollectibleFactory.Instance.Instances[id].Level));
        AddItems(spec, client, specsOf, optionsOf);
        SpecLog.Write();
        return spec;
    }

    /// <summary>
    /// Power is multiplied by critical chance and health by defence, while speed and critical
    /// factor are merely added. Power 100, chance 0.5, critical factor 2, speed 1, health 1000 and
    /// defence 0.25 give 165 + 2 + 1 + 1000 = 1168. Times 0.121 and, for 10 skill levels in total,
    /// 1.3, this is rounded to 184.
    /// </summary>
    private int GetBattleScore(ICharacterSnapshot client, Dictionary<string, int> spec)
    {
        int skills = client.SkillLevels.Sum();
        float score = (spec[power.Id] * 1.1f * (critChance.floatFactor * spec[critChance.Id] + 1)
                + critFactor.floatFactor * spec[critFactor.Id]
                + speed.floatFactor * spec[speed.Id]
                + spec[health.Id] * 0.8f * (defence.floatFactor * spec[defence.Id] + 1))
            * 0.121f * (skills * 0.03f + 1);
        return (int)MathF.Round(score);
    }

    /// <summary>
    /// Returns only the bonus, not the new value: 150 with 0.25 gives 37.5 and so 38. A negative
    /// result is rounded towards 0, so -37.5 becomes -37.
    /// </summary>
    private static int Calculate(int valueBase, float valueFactor) => (int)MathF.Ceiling(valueBase * valueFactor);

    /// <summary>Adds percentages of the stats' default values, whatever the current values are.</summary>
    private static void AddBirthBonus(Dictionary<string, int> spec, GamePropertyAssetData[] bonuses)
    {
        foreach (var bonus in bonuses)
        {
            int before = spec[bonus.PropertyId];
            float factor = bonus.value * Percent;
            spec[bonus.PropertyId] = before + Calculate(bonus.property.valueDefault, factor);
            SpecLog.Add(bonus.PropertyId, spec[bonus.PropertyId], before, factor);
        }
    }

    /// <summary>
    /// Adds a fixed amount from the row of the element level, and nothing if the matrix lacks the
    /// target stat.
    /// </summary>
    private static void AddElementLevel(Dictionary<string, int> spec, int elementLevel)
    {
        var table = CharacterElementLevelTable.Instance;
        int boost = table.SheetObjects[elementLevel].BoostAmount;
        if (!Matrix.TryGetValue(table.TargetProperty.Id, out var property)) return;
        int before = spec[property.Id];
        // The limits hold for this step only; later bonuses aren't clamped and can lift the stat
        // beyond valueMax.
        spec[property.Id] = Math.Clamp(before + boost, property.valueMin, property.valueMax);
        SpecLog.Add(property.Id, spec[property.Id], before, boost);
    }

    /// <summary>
    /// Adds the main stats of all items before any option, so that percentage options also cover
    /// what other items give. Main stats and options each have their own grade that the character
    /// must have reached.
    /// </summary>
    private static void AddItems(Dictionary<string, int> spec, ICharacterSnapshot client, Func<Item, GamePropertyCollection> specsOf, Func<Item, IReadOnlyList<ItemOption>> optionsOf)
    {
        var items = client.GetItems(false);
        foreach (var item in items)
        {
            if (client.Grade < item!.Definition.gradeForMainOptions) continue;
            foreach (var (id, value) in specsOf(item)) Set(id, spec[id] + value);
        }
        // Options are collected over all items first, so percentages of the same stat add up
        // instead of compounding. The dictionaries are created only when an option needs them.
        Dictionary<string, int>? sums = null, percents = null;
        foreach (var item in items)
        {
            if (client.Grade < item!.Definition.gradeForSubOptions) continue;
            foreach (var option in optionsOf(item))
            {
                var target = option.isMultiplier ? percents ??= new(StringComparer.Ordinal) : sums ??= new(StringComparer.Ordinal);
                target[option.PropertyId] = target.GetValueOrDefault(option.PropertyId) + option.factor;
            }
        }
        // Fixed amounts come before percentages: 100 with an option of 50 and two of 5 percent
        // becomes 150, then 165. Unlike the bonuses from Calculate, the percentage part is rounded
        // down, so 10 percent of 155 adds 15. The product is formed as long to avoid an overflow.
        if (sums != null)
            foreach (var (id, sum) in sums) Set(id, spec[id] + sum);
        // Calculated with whole numbers, so that a tenth of 150 is 15 and not slightly less.
        if (percents != null)
            foreach (var (id, percent) in percents) Set(id, spec[id] + (int)Math.Floor((long)percent * spec[id] / 100m));
        void Set(string id, int value)
        {
            int before = spec[id];
            spec[id] = value;
            // A stat can be 0 before an item raises it, and the check keeps the division from
            // throwing.
            SpecLog.Add(id, value, before, before == 0 ? 0 : value / before);
        }
    }

    /// <summary>
    /// Raises a stat by a part of its current value, so repeated calls compound.
    /// </summary>
    private static void Raise(Dictionary<string, int> spec, string id, float factor)
    {
        int before = spec[id];
        spec[id] = before + Calculate(before, factor);
        SpecLog.Add(id, spec[id], before, factor);
    }

    private void BeginLog(CharacterDefinition definition, string? domain, string operation)
    {
        // A domain given by the caller is kept; the default name is used only for debugTarget
        // while debugCharacter is on.
        if (debugCharacter && debugTarget?.Id == definition.Id) domain ??= $"[{nameof(FablewickPlayerCharacterSpecCalculator)}.{operation}]";
        SpecLog.Begin(domain);
    }
}
