/*
 * Adds up the damage, healing and damage taken of one fighter from the events sent during a trial.
 * Each row has its own sums, while the highest values are static, so bars in different rows can be
 * drawn to the same scale. The holder creates a row for a fighter and ends its subscriptions when
 * it is disabled.
 */
namespace Stellan.DataBind;

/// <summary>What a fighter of the party has done in a trial since the row was created. All rows share the highest values.</summary>
public sealed class UIAnalysisCharacterContext : AbstractContext, IPingReceiver
{
    /// <summary>
    /// Reset sets these to 0 and keeps the objects, so rows already bound to them see the change.
    /// World.Resetting replaces the objects instead.
    /// </summary>
    private static Property<float> _dealMax = new(), _healMax = new(), _tankMax = new();

    private readonly Property<bool> _isActive = new();
    private readonly Property<float> _deal = new(), _heal = new(), _tank = new();
    private string _nameKey = "";
    private Sprite? _icon;

    static UIAnalysisCharacterContext() => World.Resetting += static () => (_dealMax, _healMax, _tankMax) = (new(), new(), new());

    public CharacterGameObject? Instance { get; private set; }

    /// <summary>The character's id; empty after <see cref="Deinitialize"/>.</summary>
    public override string ID => Instance?.ownerId ?? "";

    private PingSubscriptions Subscriptions => field ??= new(this);

    /// <summary>Resets the highest values.</summary>
    public static void Reset() => _dealMax.Value = _healMax.Value = _tankMax.Value = 0;

    public void Initialize(CharacterGameObject character)
    {
        Instance = character;
        (_nameKey, _icon) = (character.type.NameKey, character.type.Icon);
        _isActive.Value = true;
        // Only the row's own sums start again; the shared highest values stay until Reset.
        _deal.Value = _heal.Value = _tank.Value = 0;
        Subscriptions.Listen<DamageAppliedEvent>(OnDamage);
        Subscriptions.Listen<PlayerCharacterDeadEvent>(OnDead);
    }

    /// <summary>Stops counting. The sums are kept.</summary>
    public void Deinitialize()
    {
        Subscriptions.End();
        // From here on ID is empty, so the subscriptions are ended before it.
        Instance = null;
    }

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["NameKey"] = _nameKey,
        ["Icon"] = _icon,
        ["IsActive"] = _isActive,
        ["Deal"] = _deal,
        ["Heal"] = _heal,
        ["Tank"] = _tank,
        ["DealMax"] = _dealMax,
        ["HealMax"] = _healMax,
        ["TankMax"] = _tankMax,
    };

    /// <summary>
    /// The sum is raised first, then compared: with a sum of 300 and a highest value of 500, adding
    /// 250 gives 550 for both.
    /// </summary>
    private static void Add(Property<float> sum, Property<float> most, int amount)
    {
        sum.Value += amount;
        most.Value = Math.Max(most.Value, sum.Value);
    }

    private bool OnDamage(DamageAppliedEvent message)
    {
        var damage = message.Damage;
        if (damage.Caster.ownerId == ID)
        {
            if (damage.IsHeal) Add(_heal, _healMax, damage.AmountTotal);
            else Add(_deal, _dealMax, damage.AmountTotal);
        }
        // Not an else branch: a fighter who damages itself counts in both "Deal" and "Tank".
        // Healing is credited to the caster alone.
        if (damage.Target.ownerId == ID && !damage.IsHeal) Add(_tank, _tankMax, damage.AmountTotal);
        return true;
    }

    private bool OnDead(PlayerCharacterDeadEvent message)
    {
        if (message.Damage.Target.ownerId != ID) return false;
        // Only the flag changes; damage events that arrive later are still counted.
        _isActive.Value = false;
        return true;
    }
}

/// <summary>Provides a fighter's results to all objects below it while it is shown.</summary>
public sealed class UIAnalysisCharacterContextHolder : ContextHolder<UIAnalysisCharacterContext>
{
    public void SetContext(CharacterGameObject? fighter)
    {
        if (fighter == null) return;
        var context = new UIAnalysisCharacterContext();
        context.Initialize(fighter);
        Context = context;
    }

    /// <summary>
    /// Enabling the object again doesn't resume the counting; SetContext has to be called for that.
    /// </summary>
    protected override void OnDisable() => Context?.Deinitialize();
}
