using System.Text;

namespace Corvane.Halcyte;

/// <summary>
/// One hit or heal on its way from the caster to the target. Each change recalculates the result from the target's current state. Instances
/// are pooled: don't keep a reference after the hit.
/// </summary>
public sealed class Damage
{
    /// <summary>Smallest part of a hit's amount before resistance that always remains.</summary>
    private const float FinalMinFactor = 0.01f;

    private static readonly StringBuilder Builder = new();

    private bool _isDefinitive;

    public static DamagePool Pool { get; } = new();

    public CharacterGameObject Caster { get; private set; } = null!;
    public CharacterGameObject Target { get; private set; } = null!;
    public int AmountBase { get; private set; }
    public bool HasElement { get; private set; }
    public Element? Element { get; private set; }
    public Skill? Skill { get; private set; }
    public int SkillLevel { get; private set; }
    public bool IsHeal { get; private set; }

    /// <summary>Whether it is the tick of an effect.</summary>
    public bool IsDot { get; private set; }

    /// <summary>Whether it is a reaction to other damage. Reactions trigger no further skills.</summary>
    public bool IsReactive { get; private set; }

    public bool IsCritical { get; private set; }

    /// <summary>Whether a shield has absorbed all of it.</summary>
    public bool IsShielded { get; private set; }

    public bool IsDefinitiveOverride { get; private set; }
    public bool IsApplied { get; private set; }
    public int BaseBonus { get; private set; }
    public int BaseDepreciation { get; private set; }
    public float CritChanceBonus { get; private set; }
    public float CritFactorBonus { get; private set; }
    public float CriticalFactor { get; private set; }
    public float BoostFactor { get; private set; }
    public float ResistFactor { get; private set; }
    public float Modifier { get; private set; }
    public float HardResetFactor { get; private set; } = 1;
    public float TotalBoost { get; private set; }
    public float TotalResist { get; private set; }

    /// <summary>Amount that the target receives.</summary>
    public int AmountTotal { get; private set; }

    /// <summary>Part of a hit that exceeds the target's health and shield, or part of a heal that exceeds full health.</summary>
    public int Overflow { get; private set; }

    /// <summary>
    /// Amount that the target has really lost or regained. Known once the damage has been applied; <see cref="Overflow"/> then depends on
    /// the target's remaining health.
    /// </summary>
    public int AmountFelt { get; private set; }

    public bool CanBroadcastBeforeApplyEvent { get; private set; }
    public bool CanBroadcastAfterApplyEvent { get; private set; }

    /// <summary>Whether a hit leaves the target without health and lives, or a heal brings it to full health.</summary>
    public bool IsDefinitive => _isDefinitive || IsDefinitiveOverride;

    public Damage Reset(CharacterGameObject caster, CharacterGameObject target, int amountBase, Element? element, Skill? skill, int skillLevel, bool isHeal, bool isDot, bool isReactive)
    {
        Reset();
        (Caster, Target, AmountBase, HasElement, Element) = (caster, target, amountBase, caster.HasElement, element);
        (Skill, SkillLevel, IsHeal, IsDot, IsReactive) = (skill, skillLevel, isHeal, isDot, isReactive);
        CanBroadcastBeforeApplyEvent = CanBroadcastAfterApplyEvent = !(isDot || isReactive);
        Refresh();
        return this;
    }

    /// <summary>Clears everything but <see cref="HardResetFactor"/>, which stays until a damage creator sets it.</summary>
    public Damage Reset()
    {
        (Caster, Target, Element, Skill) = (null!, null!, null, null);
        HasElement = IsHeal = IsDot = IsReactive = IsCritical = IsShielded = _isDefinitive = IsDefinitiveOverride = IsApplied = false;
        CanBroadcastBeforeApplyEvent = CanBroadcastAfterApplyEvent = false;
        AmountBase = SkillLevel = BaseBonus = BaseDepreciation = AmountTotal = Overflow = AmountFelt = 0;
        CritChanceBonus = CritFactorBonus = CriticalFactor = BoostFactor = ResistFactor = Modifier = TotalBoost = TotalResist = 0;
        return this;
    }

    public void AddBaseValue(int amount)
    {
        if (amount == 0) return;
        if (amount > 0) BaseBonus += amount;
        else BaseDepreciation -= amount;
        Refresh();
    }

    public void SetCritChanceBonus(float value) => CritChanceBonus = value;

    public void SetCritFactorBonus(float value) => CritFactorBonus = value;

    /// <summary>Sets the factor of a critical hit; 0 for a hit that isn't critical.</summary>
    public void SetCritFactor(float critical)
    {
        (CriticalFactor, IsCritical) = (critical, critical != 0);
        Refresh();
    }

    public void AddBoost(float boost)
    {
        if (boost == 0) return;
        BoostFactor += boost;
        Refresh();
    }

    public void AddResist(float resist)
    {
        if (resist == 0) return;
        ResistFactor += resist;
        Refresh();
    }

    public void AddModification(float modification)
    {
        if (modification == 0) return;
        Modifier += modification;
        Refresh();
    }

    public void SetHardResetFactor(float factor)
    {
        HardResetFactor = factor;
        Refresh();
    }

    public void SetShielded() => IsShielded = true;

    public void OverrideDefinitive(bool value) => IsDefinitiveOverride = value;

    public void SetCanFireBeforeApplyEvent(bool value) => CanBroadcastBeforeApplyEvent = value;

    public void SetCanFireAfterApplyEvent(bool value) => CanBroadcastAfterApplyEvent = value;

    public void SetApplied()
    {
        if (IsApplied) return;
        Refresh();
        AmountFelt = Math.Max(0, AmountTotal - Math.Max(0, Overflow));
        IsApplied = true;
    }

    /// <summary>
    /// Calculates the result. Adjustments are rounded up, the result to the nearest whole number with halves to the even one, and both are
    /// limited to the range of an int.
    /// </summary>
    public void Refresh()
    {
        long amount = (long)AmountBase + BaseBonus - BaseDepreciation;
        if (IsCritical) amount += Ceiling(CriticalFactor * amount);
        if (BoostFactor != 0) amount += Ceiling(BoostFactor * amount);
        long full = amount;
        if (ResistFactor != 0) amount -= Ceiling(ResistFactor * full);
        if (Modifier != 0) amount += Ceiling(Modifier * amount);
        AmountTotal = Cap(Math.Max((long)MathF.Round(HardResetFactor * amount), (long)MathF.Round(full * FinalMinFactor)));
        TotalBoost = Math.Max((long)AmountTotal - AmountBase, 0);
        TotalResist = Math.Max((long)AmountBase - AmountTotal, 0);

        var target = Target;
        if (IsHeal)
        {
            Overflow = Cap((long)target.Health + AmountTotal - target.HealthMax);
            _isDefinitive = target.Health >= target.HealthMax;
        }
        else
        {
            Overflow = Cap((long)AmountTotal - target.Health - target.Shield);
            _isDefinitive = target.Health < 1 && target.Lives < 1;
        }

        static long Ceiling(float value) => (long)MathF.Ceiling(value);
        static int Cap(long value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);
    }

    public override string ToString() => AmountTotal.ToString("N0", CultureInfo.InvariantCulture);

    public string ToAbbreviatedString() => NumberAbbreviationExtensions.Format(NumberAbbreviation.Common, AmountTotal);

    public string ToDebugString()
    {
        Builder.Clear();
        Builder.AppendLine(CultureInfo.InvariantCulture, $"Damage: {Caster?.ownerId} => {Target?.ownerId} ({AmountTotal};{IsCritical})");
        foreach (var (name, value) in new (string, object?)[]
        {
            ("AmountBase", AmountBase), ("HasElement", HasElement), ("Element", HasElement ? Element?.Id : null), ("Skill", Skill?.Id), ("SkillLevel", SkillLevel),
            ("IsHeal", IsHeal), ("IsDot", IsDot), ("IsReactive", IsReactive), ("CritChanceBonus", CritChanceBonus), ("CritFactorBonus", CritFactorBonus),
            ("IsCritical", IsCritical), ("IsDefinitive", _isDefinitive), ("IsDefinitiveOverride", IsDefinitiveOverride), ("IsApplied", IsApplied),
            ("BaseBonus", BaseBonus), ("BaseDepreciation", BaseDepreciation), ("CriticalFactor", CriticalFactor), ("BoostFactor", BoostFactor),
            ("ResistFactor", ResistFactor), ("Modifier", Modifier), ("TotalBoost", TotalBoost), ("TotalResist", TotalResist),
            ("AmountTotal", AmountTotal), ("Overflow", Overflow),
        }) Builder.AppendLine(CultureInfo.InvariantCulture, $"{name}:{value}");
        return Builder.ToString();
    }

    /// <summary>Pool of damage instances; the one that has waited longest is reused first.</summary>
    public sealed class DamagePool
    {
        private readonly Queue<Damage> _inactive = new();

        public int CountInactive => _inactive.Count;

        public Damage Get(CharacterGameObject caster, CharacterGameObject target, int amountBase, Element? element, Skill? skill, int skillLevel, bool isHeal, bool isDot, bool isReactive) =>
            (_inactive.TryDequeue(out var damage) ? damage : new Damage()).Reset(caster, target, amountBase, element, skill, skillLevel, isHeal, isDot, isReactive);

        public void Release(Damage damage) => _inactive.Enqueue(damage.Reset());

        public void Clear() => _inactive.Clear();
    }
}
