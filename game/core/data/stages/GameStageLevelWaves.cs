/*
 * Holds the foes of a level as a list of waves, each of which is a list of spawn data, and also
 * the fee for entering. Copying runs down the same path: the copy constructor of the waves copies
 * each wave, which copies each foe, which copies its property entries. Definitions, elements,
 * currencies and some arrays are shared between a copy and its source. Spawn data also acts as a
 * character snapshot, so a foe can be read through the same interface as other characters.
 */
using System.Collections;
using System.Text;

namespace Corvane.Halcyte.FactorySheetTypes;

/// <summary>The waves of a level in the order in which they appear; bosses come last.</summary>
public sealed class GameStageLevelWaves : IReadOnlyList<GameStageLevelWave>
{
    private readonly List<GameStageLevelWave> _waves = [];

    public GameStageLevelWaves() { }

    /// <summary>
    /// Makes new waves instead of taking over the references, so adding a foe to a wave of the copy
    /// doesn't change the source.
    /// </summary>
    public GameStageLevelWaves(GameStageLevelWaves other) => _waves.AddRange(other._waves.Select(static w => new GameStageLevelWave(w)));

    public int Count => _waves.Count;

    public GameStageLevelWave this[int index] => _waves[index];

    public void Add(GameStageLevelWave wave) => _waves.Add(wave);

    public IEnumerator<GameStageLevelWave> GetEnumerator() => _waves.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => string.Join('\n', _waves);
}

/// <summary>Foes that appear together; null for an empty place.</summary>
public sealed class GameStageLevelWave : IReadOnlyList<EnemyCharacterSpawnData?>
{
    private readonly List<EnemyCharacterSpawnData?> _characters = [];

    public GameStageLevelWave() { }

    /// <summary>
    /// Empty places are copied as null, so each foe keeps its index.
    /// </summary>
    public GameStageLevelWave(GameStageLevelWave other) => _characters.AddRange(other._characters.Select(static c => c == null ? null : new EnemyCharacterSpawnData(c)));

    public int Count => _characters.Count;

    public EnemyCharacterSpawnData? this[int index] => _characters[index];

    public void Add(EnemyCharacterSpawnData? character) => _characters.Add(character);

    public IEnumerator<EnemyCharacterSpawnData?> GetEnumerator() => _characters.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// An empty place becomes empty text. The text of a foe already ends with a line break, so the
    /// separator adds a blank line between neighbours.
    /// </summary>
    public override string ToString() => string.Join('\n', _characters);
}

/// <summary>One foe of a wave.</summary>
public sealed class EnemyCharacterSpawnData : ICharacterSnapshot
{
    /// <summary>
    /// Shared by all instances and cleared at the start of ToString, so two of those calls must not
    /// overlap. Joining a wave keeps to this, because each foe returns its finished text before the
    /// next one begins.
    /// </summary>
    private static readonly StringBuilder Builder = new();

    public bool isBoss;
    /// <summary>
    /// Stays null until SetIdentity or a direct assignment. The snapshot's Tier, Race and Job read
    /// through it and need it set; ToString accepts null.
    /// </summary>
    public CharacterDefinition asset = null!;

    /// <summary>Names of the looks from which the foe's is chosen; null for any look of its model.</summary>
    public string[]? spriteNames;

    public float scale = 1;
    public int grade;
    public int level;
    public int limitLevel;
    public int elementLevel;
    /// <summary>
    /// The arrays start empty and not null, so that copying and ToString work before SetSpec was
    /// called.
    /// </summary>
    public int[] skillLevels = [];
    public GamePropertyData[] properties = [];
    public Element? element;

    public EnemyCharacterSpawnData() { }

    public EnemyCharacterSpawnData(EnemyCharacterSpawnData other)
    {
        // Only the reference to spriteNames is passed on, so both foes use the same array. The
        // same holds for skillLevels below.
        SetIdentity(other.isBoss, other.asset, other.scale, other.spriteNames);
        (grade, level, limitLevel, elementLevel, skillLevels, element) = (other.grade, other.level, other.limitLevel, other.elementLevel, other.skillLevels, other.element);
        // Each entry is copied, so changing a property value of the copy leaves the source as it
        // was.
        properties = Array.ConvertAll(other.properties, static p => new GamePropertyData(p));
    }

    /// <summary>
    /// Values that have no field here, such as being faved or the tries to raise the element level,
    /// are reported as fixed false or 0.
    /// </summary>
    bool ICharacterSnapshot.IsPlayerCharacter => false;
    CharacterDefinition ICharacterSnapshot.Definition => asset;
    Tier? ICharacterSnapshot.Tier => asset.tier;
    Race? ICharacterSnapshot.Race => asset.race;
    Job? ICharacterSnapshot.Job => asset.job;
    /// <summary>
    /// Comes from the foe's own field, while tier, race and job come from the definition, so one
    /// definition can appear with different elements.
    /// </summary>
    Element? ICharacterSnapshot.Element => element;
    bool ICharacterSnapshot.IsFaved => false;
    int ICharacterSnapshot.Level => level;
    int ICharacterSnapshot.LimitLevel => limitLevel;
    int ICharacterSnapshot.Grade => grade;
    int ICharacterSnapshot.ElementLevel => elementLevel;
    int ICharacterSnapshot.ElementLevelUpTryCount => 0;
    IReadOnlyList<int> ICharacterSnapshot.SkillLevels => skillLevels;

    public void SetIdentity(bool isBoss, CharacterDefinition asset, float scale, string[]? spriteNames) =>
        (this.isBoss, this.asset, this.scale, this.spriteNames) = (isBoss, asset, scale, spriteNames);

    /// <summary>
    /// Copies the skill levels into a new array but keeps the given properties array itself, so
    /// later changes that the caller makes to that array show up in this foe.
    /// </summary>
    public void SetSpec(int grade, int level, int limitLevel, int elementLevel, IReadOnlyList<int> skillLevels, GamePropertyData[] properties, Element? element)
    {
        (this.grade, this.level, this.limitLevel, this.elementLevel) = (grade, level, limitLevel, elementLevel);
        (this.skillLevels, this.properties, this.element) = ([.. skillLevels], properties, element);
    }

    public override string ToString()
    {
        Builder.Clear();
        Builder.AppendLine(CultureInfo.InvariantCulture, $"id = {asset?.Id}");
        Builder.AppendLine(CultureInfo.InvariantCulture, $"isBoss = {isBoss}");
        Builder.AppendLine(CultureInfo.InvariantCulture, $"spriteNames = {string.Join(", ", spriteNames ?? [])}");
        Builder.AppendLine(CultureInfo.InvariantCulture, $"scale = {scale}");
        Builder.AppendLine(CultureInfo.InvariantCulture, $"grade = {grade}");
        Builder.AppendLine(CultureInfo.InvariantCulture, $"level = {level}");
        Builder.AppendLine(CultureInfo.InvariantCulture, $"limitLevel = {limitLevel}");
        Builder.AppendLine(CultureInfo.InvariantCulture, $"elementLevel = {elementLevel}");
        Builder.AppendLine(CultureInfo.InvariantCulture, $"skillLevels = {string.Join(", ", skillLevels)}");
        Builder.AppendLine(CultureInfo.InvariantCulture, $"properties = {string.Join(", ", properties.Select(static p => $"{p.propertyId}:{p.value}"))}");
        Builder.AppendLine(CultureInfo.InvariantCulture, $"element = {element?.Id}");
        return Builder.ToString();
    }
}

/// <summary>Fee for a level. Charged on entering or, with ConsumeOnSuccess, after a victory.</summary>
public sealed class GameStageEnteringFee
{
    public bool HasEnteringFee;
    public CurrencyDefinition? Currency;
    public int Amount;
    public bool ConsumeOnSuccess;

    public GameStageEnteringFee() { }

    /// <summary>
    /// Currency is a reference to a definition and is shared with the source; the other values are
    /// copied.
    /// </summary>
    public GameStageEnteringFee(GameStageEnteringFee other) : this(other.HasEnteringFee, other.Currency, other.Amount, other.ConsumeOnSuccess) { }

    public GameStageEnteringFee(bool hasEnteringFee, CurrencyDefinition? currency, int amount, bool consumeOnSuccess) =>
        (HasEnteringFee, Currency, Amount, ConsumeOnSuccess) = (hasEnteringFee, currency, amount, consumeOnSuccess);

    public GameStageEnteringFee Clone() => new(this);

    /// <summary>
    /// HasEnteringFee decides alone: without it the text is NONE, even if a currency and an amount
    /// are set. Otherwise an amount of 5 gives, for example, "gold = 5 (ConsumeOnSuccess:False)".
    /// </summary>
    public override string ToString() => HasEnteringFee ? $"{Currency?.Id} = {Amount} (ConsumeOnSuccess:{ConsumeOnSuccess})" : "NONE";
}
