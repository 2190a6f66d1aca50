namespace Stellan.Beta;

/// <summary>Raises the levels up to which characters can grow.</summary>
public sealed class UICharacterUpgradeDisplayLimitPanel : UICharacterUpgradeDisplayAbstractPanel, IPingReceiver
{
    /// <summary>Raised when the limit of the chosen character has risen.</summary>
    [Authored] public BindableEvent onLevelUpEvent { get; } = new();

    public override CharacterUpgradeType UpgradeType => CharacterUpgradeType.LimitLevel;

    public void Invoke() => Try(CharacterLimitLevelUpTools.TryLimitLevelUp);

    public override string InvokeAllMessageKey => "Upgrade.AllLimitsMessage";

    public override bool IsDue(Character thing) => CharacterLimitLevelUpTools.IsWaiting(thing);

    public override bool CanRise(Character thing) => CharacterLimitLevelUpTools.CanLimitLevelUp(thing);

    /// <summary>A goal counts every limit that is raised, including those of heroes who don't need a higher one yet.</summary>
    public override bool IsMarked(Character thing) => IsDue(thing) || (LimitLevelUpGuide.IsCurrent && CanRise(thing));

    /// <summary>Uses a text about levels, because a higher limit by itself makes nobody stronger.</summary>
    public override string GainsKey => "Upgrade.GainsByLevels";

    /// <summary>
    /// Also counts the levels that the new limits open, as far as there is gold for them, for heroes in lanes who were at their limit.
    /// </summary>
    public override RisePlan Reckon(List<Character> characters) => Reckon(characters, static (plan, character, copy) =>
    {
        CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(character, out var sigils);
        while (!CharacterLimitLevelUpTools.IsLimitLevelMost(copy)
            && plan.TryAdd(character, () => CharacterLimitLevelUpTools.TryLimitLevelUp(character, out _), (sigils, CharacterLimitLevelUpTools.GetLimitLevelUpCost(copy)))) copy.LimitLevel++;
        if (!character.HasSlot || !CharacterLevelUpTools.IsLevelMost(character)) return;
        CharacterLevelUpTools.GetLevelUpCurrency(character, out var gold);
        while (!CharacterLevelUpTools.IsLevelMost(copy) && plan.TryForesee(character, (gold, CharacterLevelUpTools.GetLevelUpCost(copy)))) copy.Level++;
    });

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<CharacterLimitLevelUpEvent>(OnLevelUp);
    }

    private bool OnLevelUp(CharacterLimitLevelUpEvent message)
    {
        if (Character?.Id != message.CharacterId) return false;
        onLevelUpEvent.Invoke();
        return true;
    }
}
