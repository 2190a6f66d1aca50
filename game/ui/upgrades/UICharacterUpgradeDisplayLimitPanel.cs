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

    /// <summary>Nobody who is idle takes the sigils that a fighter of the same people is still saving for.</summary>
    public override bool IsDue(Character thing) => CharacterLimitLevelUpTools.IsWaiting(thing) && !IsKeptForFighter(thing, null);

    public override RiseBill Reckon(List<Character> characters)
    {
        var bill = new RiseBill();
        foreach (var character in InTurn(characters))
        {
            if (!CharacterLimitLevelUpTools.IsWaiting(character) || IsKeptForFighter(character, bill)) continue;
            CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(character, out var sigils);
            bill.TryAdd(character, (sigils, CharacterLimitLevelUpTools.GetLimitLevelUpCost(character)));
        }
        return bill;
    }

    /// <summary>Sigils go to those who have reached their limit.</summary>
    public override void InvokeAll(List<Character> characters)
    {
        var risen = new List<Character>();
        foreach (var character in InTurn(characters))
            if (IsDue(character) && CharacterLimitLevelUpTools.TryLimitLevelUp(character, out _)) risen.Add(character);
        TellRisen(risen);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<CharacterLimitLevelUpEvent>(OnLevelUp);
    }

    /// <summary>Sigils are scarce: those in lanes come first.</summary>
    private static IEnumerable<Character> InTurn(List<Character> characters) => characters.OrderByDescending(static c => c.HasSlot);

    /// <param name="character">Who would like to rise.</param>
    /// <param name="bill">Whoever rises by it needs no sigils any more.</param>
    private static bool IsKeptForFighter(Character character, RiseBill? bill)
    {
        if (character.HasSlot) return false;
        foreach (var fighter in CharacterFactory.Instance.Instances.Values)
            if (fighter.HasSlot && fighter.Race == character.Race && CharacterLevelUpTools.IsLevelMost(fighter) && !CharacterLimitLevelUpTools.IsLimitLevelMost(fighter) && bill?.HasRisen(fighter) != true) return true;
        return false;
    }

    private bool OnLevelUp(CharacterLimitLevelUpEvent message)
    {
        if (Character?.Id != message.CharacterId) return false;
        onLevelUpEvent.Invoke();
        return true;
    }
}
