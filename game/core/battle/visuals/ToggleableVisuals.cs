namespace Corvane.Halcyte.Components.Characters;

/// <summary>Small signs on a fighter that show its state.</summary>
public sealed class ToggleableVisuals : Component
{
    /// <summary>Each shows itself when the fighter's state is its own.</summary>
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

/// <summary>One sign: an object that is shown while something holds, and an animator that hears of it.</summary>
public abstract class ToggleableVisualItem<T> : ToggleableVisualItem
{
    private static readonly int ActiveHash = Animator.HashOf("IsActive");

    /// <summary>Shown as long as it holds.</summary>
    [Authored(Required = true)] public SceneObject pivot;

    /// <summary>Told by "IsActive" whether it holds; may be left out.</summary>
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

    /// <summary>Also while it is hidden.</summary>
    protected abstract void OnRefresh(CharacterGameObject character, T value);
}

/// <summary>Shown while effects of a kind last.</summary>
public sealed class ToggleableEffectVisuals : ToggleableVisualItem<bool>
{
    private static readonly int EffectsHash = Animator.HashOf("HasEffects");

    /// <summary>Only effects of this kind count.</summary>
    [Authored] public EffectCategory? category;

    /// <summary>Without a category: what helps counts, else what harms.</summary>
    [Authored] public bool isBuff;

    protected override bool GetActive(CharacterGameObject character, out bool value) =>
        value = category != null ? character.HasEffectCategory(category) : isBuff ? character.HasEffectBuff() : character.HasEffectNuff();

    protected override void OnRefresh(CharacterGameObject character, bool value) => animator?.SetBool(EffectsHash, value);
}

/// <summary>Shown on those whom the stage favours or hinders.</summary>
public sealed class ToggleableModifierVisuals : ToggleableVisualItem<bool>
{
    /// <summary>It stands for being favoured.</summary>
    [Authored] public bool isBuffVisual;

    /// <summary>It stands for being hindered.</summary>
    [Authored] public bool isNuffVisual;

    /// <summary>Takes the rule's own picture: the people that a land favours.</summary>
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

/// <summary>Shown while a shield holds, beside the life bar: not on those who have none.</summary>
public sealed class ToggleableShieldVisuals : ToggleableVisualItem<int>
{
    private static readonly int ShieldHash = Animator.HashOf("Shield");

    protected override bool GetActive(CharacterGameObject character, out int value) =>
        (value = character.Shield) > 0 && character.genericMode?.GetHealthBar(character) != null;

    protected override void OnRefresh(CharacterGameObject character, int value) => animator?.SetInt(ShieldHash, value);
}
