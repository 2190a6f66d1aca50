namespace Stellan.Beta;

/// <summary>Raises the levels up to which characters can grow.</summary>
public sealed class UICharacterUpgradeDisplayLimitPanel : UICharacterUpgradeDisplayAbstractPanel, IPingReceiver
{
    /// <summary>The chosen character's limit rose.</summary>
    [Authored] public BindableEvent onLevelUpEvent { get; } = new();

    public override CharacterUpgradeType UpgradeType => CharacterUpgradeType.LimitLevel;

    public void Invoke() => Try(CharacterLimitLevelUpTools.TryLimitLevelUp);

    public override bool IsInvokeAllPossible(List<Character> characters) => characters.Exists(static c => CharacterLimitLevelUpTools.CanLimitLevelUp(c));

    public override void InvokeAll(List<Character> characters)
    {
        foreach (var character in characters)
            while (CharacterLimitLevelUpTools.CanLimitLevelUp(character) && CharacterLimitLevelUpTools.TryLimitLevelUp(character, out _)) { }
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
