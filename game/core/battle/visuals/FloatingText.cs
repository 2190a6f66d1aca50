using Corvane.EngineTools.SceneObjectBankSystem;

namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>A number or word that rises and fades: damage, healing, names of effects.</summary>
public sealed class FloatingText : AbstractGameObjectController<FloatingText>, IParticleListener
{
    /// <summary>Shows the text.</summary>
    [Authored(Required = true)] public WorldText label;

    /// <summary>Animates the text. Its clip ends with a call of OnFloated.</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Format of the text, with the text itself as {0}.</summary>
    [Authored] public string format = "{0}";

    /// <summary>
    /// Number of texts that this object has shown. By it, the owner of an earlier text can tell that the object has been reused.
    /// </summary>
    public int Uses { get; private set; }

    public void InitializeFloatingText(string localizedText)
    {
        Uses++;
        label.Text.Text = string.Format(CultureInfo.InvariantCulture, format, localizedText);
        animator.Rebind();
    }

    public void OnParticlesStopped(ParticleSystem system) => Release();

    /// <summary>Called by the animation when the text has faded.</summary>
    public void OnFloated() => Release();

    protected override ISceneObjectPool<FloatingText> GetSceneObjectPool() => FloatingTextBank.Instance;
}

public sealed class FloatingTextBank : AbstractSceneObjectBank<FloatingTextBank, FloatingText>
{
    /// <summary>Range of the random offset of damage texts, in world units.</summary>
    [Authored] public Vector2 damageTextPositionRange;

    public FloatingText GetFloatingText(FloatingText template, Halcyte.Components.Characters.CharacterGameObject character) =>
        Get(template, character.FloatingTextPivot.WorldPosition, Quaternion.Identity, Vector3.One);

    /// <summary>Shows a text over a fighter. In a battle, the text is placed among the numbers there.</summary>
    public void PlayTooltip(FloatingText template, Halcyte.Components.Characters.CharacterGameObject character, string message)
    {
        if (character.genericMode is { } battle) battle.Numbers.Add(character, template, message);
        else GetFloatingText(template, character).InitializeFloatingText(message);
    }

    public FloatingText PlayDamageText(FloatingText template, string message, Vector3 position, Vector2 scale)
    {
        if (damageTextPositionRange.LengthSquared() >= 1e-10f) position += new Vector3(damageTextPositionRange * scale * Chance.InCircle(), 0);
        var text = Get(template, position, Quaternion.Identity, Vector3.One);
        text.InitializeFloatingText(message);
        return text;
    }
}
