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

    public override bool IsInvokeAllPossible(List<Character> characters) => characters.Exists(c => IsDue(c, characters));

    /// <summary>Sigils go to those who have reached their limit.</summary>
    public override void InvokeAll(List<Character> characters)
    {
        var risen = new List<Character>();
        foreach (var character in SortByNeed(characters))
            if (IsDue(character, characters) && CharacterLimitLevelUpTools.TryLimitLevelUp(character, out _)) risen.Add(character);
        TellRisen(risen);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        this.Listen<CharacterLimitLevelUpEvent>(OnLevelUp);
    }

    /// <summary>Nobody who is idle takes the sigils that a fighter of the same people is still saving for.</summary>
    private static bool IsDue(Character character, List<Character> characters) => CharacterLimitLevelUpTools.IsWaiting(character)
        && (character.HasSlot || !characters.Exists(c => c.HasSlot && c.Race == character.Race && CharacterLevelUpTools.IsLevelMost(c) && !CharacterLimitLevelUpTools.IsLimitLevelMost(c)));

    private bool OnLevelUp(CharacterLimitLevelUpEvent message)
    {
        if (Character?.Id != message.CharacterId) return false;
        onLevelUpEvent.Invoke();
        return true;
    }
}
