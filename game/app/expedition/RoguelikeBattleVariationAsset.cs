using Corvane.Halcyte.Components;

namespace Stellan.Beta;

/// <summary>A kind of battle on expeditions: where it is fought, by which rules, and against whom.</summary>
public sealed class RoguelikeBattleVariationAsset : AbstractAsset
{
    /// <summary>Rules of which a battle gets one at most.</summary>
    public sealed class ModifierGroup
    {
        /// <summary>Tells the groups apart in the content check's messages.</summary>
        [Authored] public string id = "";

        /// <summary>A battle gets one of them, or none of this group.</summary>
        [Authored] public AbstractDamageModifier[] modifiers = [];

        /// <summary>How likely it is beside the others.</summary>
        [Authored] public int weight;

        public bool TryGetModifier(string modifierId, out AbstractDamageModifier? modifier) => (modifier = Array.Find(modifiers, m => m.Id == modifierId)) != null;
    }

    public sealed class BossData
    {
        /// <summary>The foe who fights as the boss.</summary>
        [Authored(Required = true)] public CharacterDefinition character;

        /// <summary>How large it is shown.</summary>
        [Authored] public float scale = 1;
    }

    /// <summary>What is seen through its door.</summary>
    [Authored] public Sprite? picture;

    /// <summary>Who stands there, unless a boss waits: in turn, one for each door.</summary>
    [Authored] public Sprite[] figures = [];

    /// <summary>The landscapes of which one is drawn for the battle.</summary>
    [Authored] public ThemeGameObject[] themes = [];

    /// <summary>The weathers; none for a clear sky.</summary>
    [Authored] public WeatherGameObject[] weathers = [];

    /// <summary>The elements that its foes may have.</summary>
    [Authored] public Element[] elements = [];

    /// <summary>The special rules from which the battle's own are drawn.</summary>
    [Authored] public ModifierGroup[] modifierGroups = [];

    /// <summary>The foes from whom its waves are drawn.</summary>
    [Authored] public CharacterDefinition[] creeps = [];

    /// <summary>The foes who may lead it; one is drawn.</summary>
    [Authored] public BossData[] bosses = [];

    public override string ID => Id;

    /// <summary>The rules of those names, in their order; one that stands in two groups comes twice.</summary>
    public AbstractDamageModifier[] GetModifiers(IEnumerable<string> ids) =>
        [.. ids.SelectMany(id => modifierGroups.SelectMany(static g => g.modifiers).Where(m => m.Id == id))];
}
