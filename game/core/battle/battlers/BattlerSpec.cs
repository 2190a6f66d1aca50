using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>A fighter's stats: their values at the start of the battle and their current values.</summary>
public sealed partial class CharacterGameObject
{
    private Dictionary<string, int> _computedSpec = [];

    /// <summary>Stats as the fighter entered the battle with them.</summary>
    public GamePropertyCollection SpecBase { get; } = [];

    /// <summary>Current stats.</summary>
    public GamePropertyCollection Spec { get; } = [];

    public static AbstractPropertyMatrix Matrix => CharacterFactory.Instance.specBase;

    public int Health
    {
        get => isLive ? Spec[Matrix.GetHealth().Id] : 0;
        set => Spec[Matrix.GetHealth().Id] = value;
    }

    public int HealthMax
    {
        get => isLive ? SpecBase[Matrix.GetHealth().Id] : 0;
        set => SpecBase[Matrix.GetHealth().Id] = value;
    }

    /// <summary>Full health, for fallen fighters as well.</summary>
    public int HealthUnhurt => SpecBase[Matrix.GetHealth().Id];

    /// <summary>Current part of full health: 0 to 1, 0 for fallen fighters.</summary>
    public float HealthNormal => HealthMax < 1 ? 0 : (float)Health / HealthMax;

    public int Shield
    {
        get => isLive ? Spec[Matrix.GetShield().Id] : 0;
        set => Spec[Matrix.GetShield().Id] = value;
    }

    public int Lives
    {
        get => isLive ? Spec[Matrix.GetLives().Id] : 0;
        set => Spec[Matrix.GetLives().Id] = value;
    }

    public bool HasShield => true;
    public bool HasLives => true;

    /// <summary>
    /// Calculates the stats from the hero's. During a battle (isInit is false) the fighter keeps its health and the changes that skills
    /// have made.
    /// </summary>
    public void InitializeSpec(Character character, bool isInit)
    {
        var calculator = CharacterFactory.Instance.playerCharacterSpecCalculator;
        var stageSpec = calculator.GetCharacterStageSpec(genericMode!.StageLevel, character);
        var spec = calculator.GetCharacterGameObjectSpec(genericMode, character.Definition, stageSpec, genericMode.Slot.GetCharacterDefinitions());
        if (isInit) SetSpec(spec);
        else MoveSpec(spec);
        level = character.Level;
        if (useSkills)
            foreach (var skill in Skills) skill.Skill.OnCasterChanged(this, skill.Level);
    }

    /// <summary>Takes over the health from an earlier battle.</summary>
    /// <exception cref="NullReferenceException">The snapshot belongs to another character.</exception>
    public void ApplySnapshot(ICharacterGameObjectSnapshot snapshot)
    {
        if (snapshot == null || ownerId == "" || snapshot.Id != ownerId) throw new NullReferenceException($"[CharacterGameObject.ApplySnapshot] no snapshot of {ownerId}");
        float percent = snapshot.GetHealthPercent();
        int full = SpecBase[Matrix.GetHealth().Id];
        Health = (int)MathF.Round(percent * full);
        Log.Info(string.Create(System.Globalization.CultureInfo.InvariantCulture, $"[CharacterGameObject.ApplySnapshot] health: {Health} = {full} * {percent:P}"));
    }

    private void SetSpec(Dictionary<string, int> spec)
    {
        _computedSpec = spec;
        SpecBase.Import(spec);
        Spec.Import(spec);
    }

    /// <summary>Changes each stat by the difference between the new and the old calculated value.</summary>
    private void MoveSpec(Dictionary<string, int> spec)
    {
        int health = Health;
        foreach (var (id, value) in spec)
        {
            int change = value - _computedSpec[id];
            SpecBase[id] += change;
            Spec[id] += change;
        }
        _computedSpec = spec;
        Health = Math.Min(health, HealthMax);
    }

    /// <summary>Heals a hero completely when it rises a level during the battle.</summary>
    private bool OnPromoted(CharacterLevelUpSideEffectEvent e)
    {
        if (ownerId == "" || ownerId != e.CharacterId) return false;
        // Heroes know only the persistent lane that they belong to, so other lanes recalculate their stats here.
        if (genericMode?.Slot is { IsPersistent: false } lane) lane.RecalculateSpec();
        Health = HealthMax;
        return true;
    }
}

/// <summary>Health that a fighter brings into a battle.</summary>
public interface ICharacterGameObjectSnapshot
{
    string Id { get; }

    /// <summary>Returns the part of full health that is left (0 to 1).</summary>
    float GetHealthPercent();
}
