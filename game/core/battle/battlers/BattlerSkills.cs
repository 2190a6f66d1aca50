namespace Corvane.Halcyte.Components.Characters;

/// <summary>A fighter's attack and skills, and their reactions to the damage in the fighter's lane.</summary>
public sealed partial class CharacterGameObject
{
    public bool useAttack { get; private set; }
    public bool useSkills { get; private set; }

    /// <summary>Normal attack, used while no active skill is ready; null for a fighter without one.</summary>
    public SkillLiveData? Attack { get; private set; }

    public List<SkillLiveData> Skills { get; } = [];

    /// <summary>Subscriptions to the progress that the player's hero makes during the battle.</summary>
    private PingSubscriptions Lessons => field ??= new(this);

    private void SetSkills(Skill? attack, IReadOnlyList<Skill> skills, IReadOnlyList<int> levels)
    {
        Attack = attack == null ? null : new SkillLiveData(this, attack, -1, 0);
        Skills.Clear();
        for (int i = 0; i < skills.Count; i++) Skills.Add(new SkillLiveData(this, skills[i], i, i < levels.Count ? levels[i] : 0));
        useAttack = Attack != null;
        useSkills = Skills.Count > 0;
        if (!isPlayerCharacter) return;
        Lessons.Listen<CharacterSkillLevelUpEvent>(OnSkillLevelUp);
        Lessons.Listen<CharacterLevelChangedEvent>(OnLevelChanged);
    }

    private void ClearSkills()
    {
        useAttack = useSkills = false;
        Attack = null;
        Skills.Clear();
        Lessons.End();
    }

    private bool OnSkillLevelUp(CharacterSkillLevelUpEvent e)
    {
        if (!isPlayerCharacter || ownerId != e.CharacterId) return false;
        Skills[e.SkillIndex].Level = e.SkillLevel;
        return true;
    }

    /// <summary>Starts the cooldowns at random values, so that the fighters don't all strike at once.</summary>
    private void RandomizeCooldowns()
    {
        var mode = genericMode!;
        var (attacks, attackRange, skills, skillRange) =
            isPlayerCharacter ? (mode.playersUseAttack, mode.playersAttackCooldownRandomizer, mode.playersUseSkills, mode.playersSkillCooldownRandomizer)
            : isBoss ? (mode.bossesUseAttack, mode.bossesAttackCooldownRandomizer, mode.bossesUseSkills, mode.bossesSkillCooldownRandomizer)
            : (mode.creepsUseAttack, mode.creepsAttackCooldownRandomizer, mode.creepsUseSkills, mode.creepsSkillCooldownRandomizer);
        if (attacks && Attack != null) Randomize(Attack, attackRange);
        if (!skills) return;
        foreach (var skill in Skills) Randomize(skill, skillRange);

        static void Randomize(SkillLiveData skill, Vector2 range)
        {
            if (range != Vector2.Zero) skill.Cooldown = skill.Cooltime * Chance.Float(range.X, range.Y);
        }
    }

    private void CountCooldowns()
    {
        float step = Clock.Delta * SpeedFactor;
        if (useAttack && Attack!.Cooldown < Attack.Skill.cooltime) Attack.AddCooldown(step);
        if (!useSkills) return;
        foreach (var skill in Skills) skill.AddCooldown(step);
    }

    private bool OnBeforeDamageApply(BeforeDamageApplyEvent e)
    {
        if (!Sees(e.Damage)) return false;
        if (useAttack) Attack!.Skill.BeforeDamageApply(this, Attack.Level, e.Damage);
        for (int i = 0; useSkills && i < Skills.Count; i++) Skills[i].Skill.BeforeDamageApply(this, Skills[i].Level, e.Damage);
        return true;
    }

    private bool OnAfterDamageApply(AfterDamageApplyEvent e)
    {
        if (!Sees(e.Damage)) return false;
        if (useAttack) Attack!.Skill.AfterDamageApply(this, Attack.Level, e.Damage);
        for (int i = 0; useSkills && i < Skills.Count; i++) Skills[i].Skill.AfterDamageApply(this, Skills[i].Level, e.Damage);
        return true;
    }

    private bool Sees(Damage damage) => isLive && damage.Caster.isLive && damage.Target.isLive && genericMode?.Slot == damage.Target.genericMode?.Slot;
}

/// <summary>
/// One skill of one fighter. Its cooldown counts up from the last use; the skill is ready once the cooldown has reached the definition's
/// cooltime.
/// </summary>
public sealed class SkillLiveData
{
    public SkillLiveData(CharacterGameObject caster, Skill definition, int index, int level)
    {
        (Caster, Skill, Index, Level, Cooltime) = (caster, definition, index, level, definition.cooltime);
        Cooldown = definition.initialCooldown;
    }

    public CharacterGameObject Caster { get; }

    /// <summary>Index among the fighter's skills; -1 for the attack.</summary>
    public int Index { get; }

    public Skill Skill { get; }
    public int Level { get; internal set; }

    /// <summary>
    /// Seconds between two uses as changed by actions. Whether the skill is ready depends on the definition's cooltime instead.
    /// </summary>
    public float Cooltime { get; private set; }

    public float Cooldown
    {
        get => Skill.GetCooldown(Caster);
        set => Skill.SetCooldown(Caster, value);
    }

    public bool IsAttack => Index < 0;
    public bool IsPassive => Skill.isPassive;
    public bool IsActiveReady => !IsPassive && Cooldown >= Skill.cooltime;

    /// <summary>Sets the cooltime in seconds; 0 restores the definition's.</summary>
    public void ResetCooltime(float cooltimeOverride) => Cooltime = cooltimeOverride == 0 ? Skill.cooltime : cooltimeOverride;

    public void AddCooltime(float deltaTime) => Cooltime += deltaTime;

    public void ResetCooldown(float cooldownOverride) => Cooldown = cooldownOverride;

    public void AddCooldown(float deltaTime) => Cooldown += deltaTime;
}
