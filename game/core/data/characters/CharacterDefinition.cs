namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Design data of a character, playable or foe.</summary>
public sealed class CharacterDefinition : AbstractInstanceDefinitionKeyValueBased<CharacterDefinition>, ICurrencyEquivalentOwner
{
    public const string StaticTypeName = "Character";

    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Whether the character has a portrait; otherwise its icon is shown.</summary>
    [Authored] public bool hasPortrait;

    /// <summary>Large picture on the character's own page.</summary>
    [Authored] public Sprite? portrait;

    /// <summary>Fighter that represents the character in battles; without one it can't take part.</summary>
    [Authored] public CharacterGameObject? battlerTemplate;

    /// <summary>Whether players can own the character rather than only fight against it.</summary>
    [Authored] public bool isPlayer;

    /// <summary>Grade of a new character.</summary>
    [Authored] public int gradeDefault;

    /// <summary>Tier of the character.</summary>
    [Authored] public Tier? tier;

    /// <summary>Race of the character, to which sigils and formations refer.</summary>
    [Authored] public Race? race;

    /// <summary>Role of the character in battle.</summary>
    [Authored] public Job? job;

    /// <summary>Element of the character's hits, which also determines its weaknesses; none when left out.</summary>
    [Authored] public Element? element;

    /// <summary>Further bonuses to stats. Has no effect: stats depend on the race, the job and the tier.</summary>
    [Authored] public GamePropertyAssetData[] specBonus = [];

    /// <summary>Normal attack, used while no active skill is ready.</summary>
    [Authored] public Skill? attack;

    /// <summary>Skills of the character. Saved skill levels depend on their order.</summary>
    [Authored] public Skill[] skills = [];

    /// <summary>
    /// Factors of the battle score when parties are compared, in lanes and in other battles. They account for skills, which the score
    /// doesn't contain; 1 is average for the character's job.
    /// </summary>
    [Authored] public double worthInLanes = 1, worthInPlaces = 1;

    /// <summary>Equipment that belongs to the character.</summary>
    [Authored] public ItemDefinition[] items = [];

    /// <summary>Grade of a character that the test action adds.</summary>
    [Authored] public int initialGradeOnTestPickUp = 2;

    /// <summary>Whether further copies of the character turn into a currency.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>Currency into which further copies turn: the character's echoes.</summary>
    [Authored] public CurrencyDefinition? currencyEquivalent;

    public override string TypeName => StaticTypeName;
    public override Sprite? Icon => icon;
    public override string NameKey => $"Character.{Id}.Name";
    public override string DescKey => $"Character.{Id}.Desc";
    public string NotUnlockedMessageKey => "System.Character.NotUnlocked";
    public string LevelUpMessageFormatKey => "System.Character.LevelUpMessageFormat";
    public bool HasPortrait => hasPortrait;
    public Sprite? Portrait => hasPortrait ? portrait : icon;
    public Skill? Attack => attack;
    public IReadOnlyList<Skill> Skills => skills;
    public bool HasCurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent) != null;
    public CurrencyDefinition? CurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent)?.currencyEquivalent;

    public UserDataChunkItem CreateSaveData(int level, int grade)
    {
        var snapshot = CharacterSnapshot.Dummy;
        snapshot.Reset();
        (snapshot.Definition, snapshot.Level, snapshot.Grade) = (this, level, grade);
        foreach (var _ in skills) snapshot.SkillLevels.Add(0);
        return CharacterSaveDataExtensions.Export(snapshot);
    }

    /// <summary>Gives the character to the player, for testing.</summary>
    internal void TestPickUp()
    {
        var say = App.Instance.SystemMessagePlayer!;
        if (!App.Instance.IsPlaying) say.Invoke("Game Not Playing...");
        else if (!isPlayer) say.Invoke("Playable Character Not Found...");
        else if (CharacterFactory.Instance.Instances.ContainsKey(Id)) say.Invoke("Duplicate Exists...");
        else
        {
            var result = CharacterFactory.Instance.CreateInstance(CreateSaveData(0, initialGradeOnTestPickUp), out _);
            say.Invoke(result.IsSuccess ? $"Created: {Localization.Get(NameKey)}" : result.Message);
        }
    }
}
