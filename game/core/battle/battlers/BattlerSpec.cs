using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>A fighter's stats: what it came with, and what is left of that.</summary>
public sealed partial class CharacterGameObject
{
    private Dictionary<string, int> _computedSpec = [];

    /// <summary>The stats that it came with.</summary>
    public GamePropertyCollection SpecBase { get; } = [];

    /// <summary>The stats as they are now.</summary>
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

    /// <summary>What it would have unhurt, the fallen as well.</summary>
    public int HealthUnhurt => SpecBase[Matrix.GetHealth().Id];

    /// <summary>1 for full health, 0 for the fallen.</summary>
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

    /// <summary>Its stats anew. In the middle of a battle it keeps its health and all that skills have changed.</summary>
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

    /// <summary>Takes over the health that it had elsewhere.</summary>
    /// <exception cref="NullReferenceException">The snapshot is of someone else.</exception>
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

    /// <summary>Each stat moves as far as its computed value does.</summary>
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

    /// <summary>Who rises in the middle of a battle is whole again.</summary>
    private bool OnPromoted(CharacterLevelUpSideEffectEvent e)
    {
        if (ownerId == "" || ownerId != e.CharacterId) return false;
        // Heroes know only the lane that keeps them: any other learns here what the level has brought.
        if (genericMode?.Slot is { IsPersistent: false } lane) lane.RecalculateSpec();
        Health = HealthMax;
        return true;
    }
}

/// <summary>A fighter's state to take over into a battle.</summary>
public interface ICharacterGameObjectSnapshot
{
    string Id { get; }

    /// <summary>1 for full health.</summary>
    float GetHealthPercent();
}
