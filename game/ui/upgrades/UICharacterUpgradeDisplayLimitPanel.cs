namespace Stellan.Beta;

/// <summary>Raises the levels up to which characters can grow.</summary>
public sealed class UICharacterUpgradeDisplayLimitPanel : UICharacterUpgradeDisplayAbstractPanel, IPingReceiver
{
    /// <summary>The chosen character's limit rose.</summary>
    [Authored] public BindableEvent onLevelUpEvent { get; } = new();

    public override CharacterUpgradeType UpgradeType => CharacterUpgradeType.LimitLevel;

    public void Invoke() => Try(CharacterLimitLevelUpTools.TryLimitLevelUp);

    public override string InvokeAllMessageKey => "Upgrade.AllLimitsMessage";

    public override bool IsInvokeAllPossible(List<Character> characters) => characters.Exists(CharacterLimitLevelUpTools.IsWaiting);

    /// <summary>Sigils are scarce: they go to those who have reached their limit, first of all in the lanes.</summary>
    public override void InvokeAll(List<Character> characters)
    {
        foreach (var character in characters.OrderByDescending(static c => c.HasSlot).ToArray())
            if (CharacterLimitLevelUpTools.IsWaiting(character)) CharacterLimitLevelUpTools.TryLimitLevelUp(character, out _);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        PingSystem.Listen<CharacterLimitLevelUpEvent>(this, OnLevelUp);
    }

    protected override void OnDisable() => PingSystem.Unlisten<CharacterLimitLevelUpEvent>(this, OnLevelUp);

    private bool OnLevelUp(CharacterLimitLevelUpEvent message)
    {
        if (Character?.Id != message.CharacterId) return false;
        onLevelUpEvent.Invoke();
        return true;
    }
}
