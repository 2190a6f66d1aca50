namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Design data of one character, player's or foe.</summary>
public sealed class CharacterDefinition : AbstractInstanceDefinitionKeyValueBased<CharacterDefinition>, ICurrencyEquivalentOwner
{
    public const string StaticTypeName = "Character";

    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>The large picture below may be shown.</summary>
    [Authored] public bool hasPortrait;

    /// <summary>The large picture on the hero's own page.</summary>
    [Authored] public Sprite? portrait;

    /// <summary>The figure that fights for it; without one it can't be sent into battle.</summary>
    [Authored] public CharacterGameObject? battlerTemplate;

    /// <summary>Players can own it; others only fight against them.</summary>
    [Authored] public bool isPlayer;

    /// <summary>The grade that it comes with.</summary>
    [Authored] public int gradeDefault;

    /// <summary>How good it is by birth.</summary>
    [Authored] public Tier? tier;

    /// <summary>Its people: what sigils and formations ask for.</summary>
    [Authored] public Race? race;

    /// <summary>What it does in battle.</summary>
    [Authored] public Job? job;

    /// <summary>What its hits are made of, and what it is weak against; none when left out.</summary>
    [Authored] public Element? element;

    /// <summary>Points that it has of its own, beside those of its tier and its people.</summary>
    [Authored] public GamePropertyAssetData[] specBonus = [];

    /// <summary>What it does between skills.</summary>
    [Authored] public Skill? attack;

    /// <summary>Its skills; saved levels go by this order.</summary>
    [Authored] public Skill[] skills = [];

    /// <summary>What a point of its battle score counts in a lane and in a special place, beside those of others of its job: what just its skills can do isn't in the score.</summary>
    [Authored] public double worthInLanes = 1, worthInPlaces = 1;

    /// <summary>The equipment made for it.</summary>
    [Authored] public ItemDefinition[] items = [];

    /// <summary>The grade that the test action gives.</summary>
    [Authored] public int initialGradeOnTestPickUp = 2;

    /// <summary>A second one becomes a currency.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>What a second one becomes: its echoes.</summary>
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

    /// <summary>Gives the character to the player, for trying things out.</summary>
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
