using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte;
using Corvane.Halcyte.FactoryTypes;
using Engine;

namespace Stellan.DataBind;

/// <summary>
/// One character for screens: followed while it is the player's, or shown as it would be at a grade and level.
/// </summary>
public sealed partial class CharacterContext : AbstractKindContext, IInstanceContext<Character>, IPingReceiver, IPingSender
{
    private CharacterSpecContext[] _specs = [];
    private CharacterSkillContext[] _skills = [];

    public Character? Instance { get; private set; }

    public CharacterDefinition Definition { get; private set; } = null!;

    public override string ID => Instance?.Id ?? Definition.Id;

    public int SpecCount => _specs.Length;

    public int SkillCount => _skills.Length;

    public bool CanLevelUp => _canLevelUp.Value;
    public bool CanGradeLevelUp => _canGradeLevelUp.Value;
    public bool CanLimitLevelUp => _canLimitLevelUp.Value;
    public bool CanElementLevelUp => _canElementLevelUp.Value;

    public void Initialize(Character character)
    {
        (Instance, Definition) = (character, character.Definition);
        MakeChildren((spec, i, property) => spec.Initialize(character, i, property), (skill, i, asset) => skill.Initialize(character, i, asset));
        RefreshAll();
        Listen();
    }

    public void Initialize(CharacterDefinition definition, int grade, int level)
    {
        (Instance, Definition) = (null, definition);
        MakeChildren((spec, i, property) => spec.Initialize(definition, i, property), (skill, i, asset) => skill.Initialize(definition, i, asset));
        (_gradeLevel.Value, _gradeLevelPlusOne.Value, _level.Value) = (grade, grade + 1, level + 1);
    }

    public void Deinitialize()
    {
        if (Instance != null) Unlisten();
        RemoveChildren();
        Instance = null;
    }

    public CharacterSpecContext GetSpecContext(int index) => _specs[index];

    public CharacterSpecContext? GetSpecContext(string id) => Array.Find(_specs, s => s.Property!.Id == id);

    public CharacterSkillContext GetSkillContext(int index) => _skills[index];

    private void MakeChildren(Action<CharacterSpecContext, int, Corvane.EngineTools.GameDataSystem.GamePropertyAsset> setSpec, Action<CharacterSkillContext, int, Skill> setSkill)
    {
        RemoveChildren();
        _specs = [.. CharacterFactory.Instance.specBase!.Values.Select((property, i) =>
        {
            var spec = new CharacterSpecContext();
            setSpec(spec, i, property);
            return spec;
        })];
        _skills = [.. Definition.Skills.Select((asset, i) =>
        {
            var skill = new CharacterSkillContext();
            setSkill(skill, i, asset);
            return skill;
        })];
    }

    private void RemoveChildren()
    {
        foreach (var spec in _specs) spec.Deinitialize();
        foreach (var skill in _skills) skill.Deinitialize();
        (_specs, _skills) = ([], []);
    }
}
