namespace Corvane.Halcyte.Components.Characters;

/// <summary>Small signs on a fighter that show its state.</summary>
public sealed class ToggleableVisuals : Component
{
    /// <summary>The signs. Each shows itself while its state applies.</summary>
    [Authored] public ToggleableVisualItem[] items = [];

    public void Initialize()
    {
        foreach (var item in items) item.Initialize();
    }

    public void Refresh(CharacterGameObject character)
    {
        foreach (var item in items) item.Refresh(character);
    }
}

public abstract class ToggleableVisualItem : Component
{
    public abstract void Initialize();

    public abstract void Refresh(CharacterGameObject character);
}

/// <summary>One sign: an object that is visible while a state applies, with an optional animator.</summary>
public abstract class ToggleableVisualItem<T> : ToggleableVisualItem
{
    private static readonly int ActiveHash = Animator.HashOf("IsActive");

    /// <summary>Object that is visible while the state applies.</summary>
    [Authored(Required = true)] public SceneObject pivot;

    /// <summary>Animator whose parameter "IsActive" says whether the state applies; may be left out.</summary>
    [Authored] public Animator? animator;

    private bool _isActive;

    public Animator? Animator => animator;

    public bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value) return;
            _isActive = value;
            animator?.SetBool(ActiveHash, value);
        }
    }

    public override void Initialize() => animator?.Rebind();

    public override void Refresh(CharacterGameObject character)
    {
        IsActive = GetActive(character, out var value);
        if (pivot.ActiveSelf != IsActive) pivot.ActiveSelf = IsActive;
        OnRefresh(character, value);
    }

    protected abstract bool GetActive(CharacterGameObject character, out T value);

    /// <summary>Called each frame, also while the sign is hidden.</summary>
    protected abstract void OnRefresh(CharacterGameObject character, T value);
}

/// <summary>Visible while the fighter carries certain effects.</summary>
public sealed class ToggleableEffectVisuals : ToggleableVisualItem<bool>
{
    private static readonly int EffectsHash = Animator.HashOf("HasEffects");

    /// <summary>Category of the effects that count; when left out, isBuff decides.</summary>
    [Authored] public EffectCategory? category;

    /// <summary>Whether helpful effects count rather than harmful ones. Counts only without a category.</summary>
    [Authored] public bool isBuff;

    protected override bool GetActive(CharacterGameObject character, out bool value) =>
        value = category != null ? character.HasEffectCategory(category) : isBuff ? character.HasEffectBuff() : character.HasEffectNuff();

    protected override void OnRefresh(CharacterGameObject character, bool value) => animator?.SetBool(EffectsHash, value);
}

/// <summary>Visible on fighters that one of the stage's modifiers helps or hinders.</summary>
public sealed class ToggleableModifierVisuals : ToggleableVisualItem<bool>
{
    /// <summary>Whether the sign stands for a helpful modifier.</summary>
    [Authored] public bool isBuffVisual;

    /// <summary>Whether the sign stands for a harmful modifier.</summary>
    [Authored] public bool isNuffVisual;

    /// <summary>Shows the modifier's picture, for example the race that the landscape favours.</summary>
    [Authored] public SpriteView? icon;

    private bool? _isValid;

    protected override void OnEnable() => _isValid = null;

    protected override void OnDisable() => _isValid = null;

    protected override bool GetActive(CharacterGameObject character, out bool value) => value = _isValid ??= Test(character);

    protected override void OnRefresh(CharacterGameObject character, bool value) { }

    private bool Test(CharacterGameObject character)
    {
        if (character.genericMode is not { showModifierVisuals: true, StageLevel.HasModifiers: true } mode) return false;
        AbstractDamageModifier? rule = null;
        if (isBuffVisual && mode.showBuffModifierVisuals) rule = Array.Find(mode.StageLevel.Modifiers!, m => m!.IsBuff && m.Validate(mode, character.Snapshot!));
        else if (isNuffVisual && mode.showNuffModifierVisuals) rule = Array.Find(mode.StageLevel.Modifiers!, m => m!.IsNuff && m.Validate(mode, character.Snapshot!));
        if (icon != null && rule != null) icon.Sprite = rule.Icon;
        return rule != null;
    }
}

/// <summary>Visible while a fighter with a health bar has a shield.</summary>
public sealed class ToggleableShieldVisuals : ToggleableVisualItem<int>
{
    private static readonly int ShieldHash = Animator.HashOf("Shield");

    protected override bool GetActive(CharacterGameObject character, out int value) =>
        (value = character.Shield) > 0 && character.genericMode?.GetHealthBar(character) != null;

    protected override void OnRefresh(CharacterGameObject character, int value) => animator?.SetInt(ShieldHash, value);
}
