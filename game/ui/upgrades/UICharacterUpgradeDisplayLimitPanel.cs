namespace Stellan.Beta;

/// <summary>Raises the levels up to which characters can grow.</summary>
public sealed class UICharacterUpgradeDisplayLimitPanel : UICharacterUpgradeDisplayAbstractPanel, IPingReceiver
{
    /// <summary>The chosen character's limit rose.</summary>
    [Authored] public BindableEvent onLevelUpEvent { get; } = new();

    public override CharacterUpgradeType UpgradeType => CharacterUpgradeType.LimitLevel;

    public void Invoke() => Try(CharacterLimitLevelUpTools.TryLimitLevelUp);

    public override string InvokeAllMessageKey => "Upgrade.AllLimitsMessage";

    /// <summary>Some could still be raised one by one.</summary>
    public override string InvokeAllRefusalKey(List<Character> characters) => characters.Exists(CharacterLimitLevelUpTools.CanLimitLevelUp) ? "Upgrade.LimitsKept" : "";

    /// <summary>Nobody takes the sigils that somebody of the same people is still saving for whose lane needs him more.</summary>
    public override bool IsDue(Character thing) => CharacterLimitLevelUpTools.IsWaiting(thing) && !IsKeptForFighter(thing, null);

    /// <summary>The limit itself makes nobody stronger.</summary>
    public override string GainsKey => "Upgrade.GainsByLevels";

    /// <summary>Sigils go to those who have reached their limit. Levels behind it are told as far as there is gold.</summary>
    public override RisePlan Reckon(List<Character> characters) => Reckon(InTurn(characters), static (plan, character, copy) =>
    {
        if (!CharacterLimitLevelUpTools.IsWaiting(character) || IsKeptForFighter(character, plan.Bill)) return;
        CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(character, out var sigils);
        if (!plan.TryAdd(character, () => CharacterLimitLevelUpTools.TryLimitLevelUp(character, out _), (sigils, CharacterLimitLevelUpTools.GetLimitLevelUpCost(character)))) return;
        copy.LimitLevel++;
        CharacterLevelUpTools.GetLevelUpCurrency(character, out var gold);
        while (character.HasSlot && !CharacterLevelUpTools.IsLevelMost(copy) && plan.TryForesee(character, (gold, CharacterLevelUpTools.GetLevelUpCost(copy)))) copy.Level++;
    });

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<CharacterLimitLevelUpEvent>(OnLevelUp);
    }

    /// <summary>Sigils are scarce: whoever is needed most comes first.</summary>
    private static IEnumerable<Character> InTurn(List<Character> characters) => characters.OrderByDescending(LaneProgress.GetNeed);

    /// <param name="character">Who would like to rise.</param>
    /// <param name="bill">Whoever rises by it needs no sigils any more.</param>
    private static bool IsKeptForFighter(Character character, RiseBill? bill)
    {
        int need = LaneProgress.GetNeed(character);
        foreach (var fighter in CharacterFactory.Instance.Instances.Values)
            if (LaneProgress.GetNeed(fighter) > need && fighter.Race == character.Race && CharacterLevelUpTools.IsLevelMost(fighter) && !CharacterLimitLevelUpTools.IsLimitLevelMost(fighter) && bill?.HasRisen(fighter) != true) return true;
        return false;
    }

    private bool OnLevelUp(CharacterLimitLevelUpEvent message)
    {
        if (Character?.Id != message.CharacterId) return false;
        onLevelUpEvent.Invoke();
        return true;
    }
}
