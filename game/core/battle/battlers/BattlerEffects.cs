namespace Corvane.Halcyte.Components.Characters;

/// <summary>Effects on a fighter, and the values that skills store with it.</summary>
public sealed partial class CharacterGameObject
{
    private readonly List<EffectLiveData> _effects = [];
    private readonly Dictionary<string, int> _categories = new(StringComparer.Ordinal);
    private readonly Dictionary<string, object?> _hashtable = new(StringComparer.Ordinal);
    private readonly Dictionary<string, float> _floats = new(StringComparer.Ordinal);
    private int _buffs, _nuffs;

    public bool HasEffects => _effects.Count > 0;

    /// <summary>
    /// Returns a value that skills have stored with the fighter. Floats have a dictionary of their own: boxing them would make garbage with
    /// every cooldown in every frame.
    /// </summary>
    public T GetHashtableValue<T>(string key, T defaultValue)
    {
        if (typeof(T) == typeof(float)) return _floats.TryGetValue(key, out float number) ? (T)(object)number : defaultValue;
        return _hashtable.TryGetValue(key, out object? value) ? (T)value! : defaultValue;
    }

    public void SetHashtableValue<T>(string key, T value)
    {
        if (value is float number) _floats[key] = number;
        else _hashtable[key] = value;
    }

    public void DeleteHashtableValue(string key)
    {
        _hashtable.Remove(key);
        _floats.Remove(key);
    }

    public void ClearHashtable()
    {
        _hashtable.Clear();
        _floats.Clear();
    }

    /// <summary>Applies an effect and adds it to the fighter's list, unless the effect says that it has nothing to do.</summary>
    public void AddEffect(EffectLiveData liveData)
    {
        if (!liveData.InitializeEffect()) return;
        liveData.ApplyEffect();
        _effects.Add(liveData);
        liveData.IsListed = true;
        Count(liveData, 1);
    }

    public void RemoveEffect(EffectLiveData liveData)
    {
        if (!_effects.Remove(liveData)) return;
        liveData.IsListed = false;
        Count(liveData, -1);
    }

    public bool HasEffectBuff() => _buffs > 0;

    public bool HasEffectNuff() => _nuffs > 0;

    public bool HasEffectCategory(IEffectCategory category) => HasEffectCategory(category.Id);

    public bool HasEffectCategory(string categoryId) => _categories.GetValueOrDefault(categoryId) > 0;

    public List<EffectLiveData> FindAll(Predicate<EffectLiveData> condition) => _effects.FindAll(condition);

    /// <summary>Removes all effects without running their usual endings.</summary>
    public void DiscardAllEffects()
    {
        while (HasEffects) _effects[^1].DiscardEffect();
    }

    public void DiscardEffects() => InitializeEffects();

    public void InitializeEffects()
    {
        DiscardAllEffects();
        _categories.Clear();
        _buffs = _nuffs = 0;
    }

    public void ExpireAllEffects()
    {
        while (HasEffects) _effects[^1].ExpireEffect();
    }

    private void UpdateEffects()
    {
        if (!HasEffects) return;
        float delta = Clock.Delta * SlotTimeScale;
        // The list may change meanwhile: an effect that moves up to the current index is updated in the next frame.
        for (int i = 0; i < _effects.Count; i++) _effects[i].UpdateEffect(delta);
    }

    private void Count(EffectLiveData effect, int change)
    {
        _categories[effect.CategoryId] = Math.Max(0, _categories.GetValueOrDefault(effect.CategoryId) + change);
        if (effect.Category.IsBuff) _buffs = Math.Max(0, _buffs + change);
        else _nuffs = Math.Max(0, _nuffs + change);
    }
}

/// <summary>One effect on one fighter.</summary>
public sealed class EffectLiveData(IEffect effect, EffectData data, CharacterGameObject caster, Skill skill, int skillLevel, CharacterGameObject target, bool isAoeEffect)
{
    public string Id { get; } = Guid.NewGuid().ToString();
    public string CategoryId { get; } = effect.Category.Id;
    public string EffectId { get; } = effect.Id;
    public IEffect Effect => effect;
    public IEffectCategory Category => effect.Category;
    public EffectData Data => data;
    public CharacterGameObject Caster => caster;
    public Skill Skill => skill;
    public int SkillLevel => skillLevel;
    public CharacterGameObject Target => target;
    public bool IsAoeEffect => isAoeEffect;

    public float Duration { get; private set; }
    public float ElapsedTime { get; private set; }

    /// <summary>Seconds since the last tick.</summary>
    public float Delta { get; private set; }

    /// <summary>Whether the effect is in its target's list.</summary>
    public bool IsListed { get; internal set; }

    public void SetDuration(float duration) => (Duration, ElapsedTime, Delta) = (duration, 0, 0);

    public bool InitializeEffect() => effect.InitializeEffect(this);

    public void ApplyEffect() => effect.ApplyEffect(this);

    /// <summary>Advances the effect's time by some seconds. It ticks once a second, and at most once a frame.</summary>
    public void UpdateEffect(float deltaTime)
    {
        ElapsedTime += deltaTime;
        Delta += deltaTime;
        effect.UpdateEffect(this, deltaTime);
        if (Delta >= 1) TickEffect();
        // The tick may have killed the carrier, which removes the effect.
        if (IsListed && ElapsedTime >= Duration) ExpireEffect();
    }

    public void TickEffect()
    {
        Delta--;
        effect.TickEffect(this);
    }

    public void ExpireEffect()
    {
        target.RemoveEffect(this);
        effect.ExpireEffect(this);
    }

    public void DiscardEffect()
    {
        target.RemoveEffect(this);
        effect.DiscardEffect(this);
    }
}
