using Corvane.EngineTools.GameDataSystem;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Corvane.Halcyte.Types;

namespace Stellan.DataBind;

/// <summary>One of a character's stats, and what it would be a grade lower.</summary>
public sealed class CharacterSpecContext : AbstractContext, IPingReceiver
{
    private readonly Property<object> _value = new(), _valueOnGradeDown = new();

    public Character? Instance { get; private set; }
    public int Index { get; private set; } = -1;
    public IGameProperty? Property { get; private set; }

    public override string ID => Instance?.Id ?? "";

    public void Initialize(Character character, int index, IGameProperty property)
    {
        (Instance, Index, Property) = (character, index, property);
        RefreshValue();
        RefreshGradeDown();
        PingSystem.Listen<CharacterSpecChangedEvent>(this, OnSpecChanged);
        PingSystem.Listen<CharacterUpgradeEvent>(this, OnUpgrade);
    }

    /// <summary>Only the stat's name: whoever hasn't joined has no values.</summary>
    public void Initialize(CharacterDefinition definition, int index, IGameProperty property) => (Instance, Index, Property) = (null, index, property);

    public void Deinitialize()
    {
        PingSystem.Unlisten<CharacterSpecChangedEvent>(this, OnSpecChanged);
        PingSystem.Unlisten<CharacterUpgradeEvent>(this, OnUpgrade);
        (Instance, Property, Index) = (null, null, -1);
    }

    internal static object Show(IGameProperty property, int value) => string.IsNullOrEmpty(property.ValueFormat) ? value : string.Format(property.ValueFormat, value);

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["NameKey"] = Property!.NameKey,
        ["DescriptionKey"] = Property.DescKey,
        ["Value"] = _value,
        ["ValueOnGradeDown"] = _valueOnGradeDown,
    };

    private void RefreshValue() => _value.Value = Show(Property!, Instance!.Specs[Property!.Id]);

    private void RefreshGradeDown()
    {
        var snapshot = CharacterSnapshot.Dummy;
        snapshot.Import(Instance!);
        snapshot.Grade = Math.Max(0, snapshot.Grade - 1);
        _valueOnGradeDown.Value = Show(Property!, CharacterFactory.Instance.playerCharacterSpecCalculator!.GetCharacterSpec(snapshot)[Property!.Id]);
    }

    private bool OnSpecChanged(CharacterSpecChangedEvent e)
    {
        if (e.CharacterId != ID) return false;
        RefreshValue();
        return true;
    }

    private bool OnUpgrade(CharacterUpgradeEvent e)
    {
        if (e.CharacterId != ID) return false;
        RefreshGradeDown();
        return true;
    }
}
