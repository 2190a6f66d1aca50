using Corvane.Halcyte.Components;

namespace Stellan.Beta;

/// <summary>A kind of battle on expeditions: its landscapes, special rules and foes.</summary>
public sealed class RoguelikeBattleVariationAsset : AbstractAsset
{
    /// <summary>Special rules of which a battle gets at most one.</summary>
    public sealed class ModifierGroup
    {
        /// <summary>Name of the group in the content check's messages.</summary>
        [Authored] public string id = "";

        /// <summary>The rules of the group.</summary>
        [Authored] public AbstractDamageModifier[] modifiers = [];

        /// <summary>Weight with which the group is drawn.</summary>
        [Authored] public int weight;

        public bool TryGetModifier(string modifierId, out AbstractDamageModifier? modifier) => (modifier = Array.Find(modifiers, m => m.Id == modifierId)) != null;
    }

    public sealed class BossData
    {
        /// <summary>The character that fights as the boss.</summary>
        [Authored(Required = true)] public CharacterDefinition character;

        /// <summary>Size of the boss; 1 is its normal size.</summary>
        [Authored] public float scale = 1;
    }

    /// <summary>Picture behind the door of such a battle.</summary>
    [Authored] public Sprite? picture;

    /// <summary>Figures at the doors of such battles, one for each door in turn. A boss is shown instead if the battle has one.</summary>
    [Authored] public Sprite[] figures = [];

    /// <summary>The landscapes from which the battle's is drawn.</summary>
    [Authored] public ThemeGameObject[] themes = [];

    /// <summary>The weathers from which the battle's is drawn; none for a clear sky.</summary>
    [Authored] public WeatherGameObject[] weathers = [];

    /// <summary>The elements from which the foes' element is drawn.</summary>
    [Authored] public Element[] elements = [];

    /// <summary>The groups from which the battle's special rules are drawn.</summary>
    [Authored] public ModifierGroup[] modifierGroups = [];

    /// <summary>The foes from which the battle's waves are drawn.</summary>
    [Authored] public CharacterDefinition[] creeps = [];

    /// <summary>The bosses from which the battle's is drawn.</summary>
    [Authored] public BossData[] bosses = [];

    public override string ID => Id;

    /// <summary>Returns the rules with these ids, in the order of the ids. A rule that belongs to two groups is returned twice.</summary>
    public AbstractDamageModifier[] GetModifiers(IEnumerable<string> ids) =>
        [.. ids.SelectMany(id => modifierGroups.SelectMany(static g => g.modifiers).Where(m => m.Id == id))];
}
