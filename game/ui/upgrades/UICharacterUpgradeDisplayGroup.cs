namespace Stellan.Beta;

/// <summary>Four characters of the upgrade screen's list.</summary>
public sealed class UICharacterUpgradeDisplayGroup : InfiniteScrollViewItem
{
    /// <summary>The row's cells.</summary>
    [Authored] public UICharacterUpgradeDisplayGroupItem[] candidates = [];

    protected override void OnSetItem() => CharacterRows.Fill(this, candidates, static (cell, index) =>
    {
        var display = UICharacterUpgradeDisplay.I!;
        if (index < display.Count) cell.SetCharacter(index, display.GetCharacter(index));
        else cell.UnsetCharacter();
    });
}

/// <summary>One character; shines when it was upgraded, after those before it.</summary>
public sealed class UICharacterUpgradeDisplayGroupItem : Component, IPingReceiver
{
    private const float EffectPause = 0.1f;

    /// <summary>Shows the character to everything below it.</summary>
    [Authored] public CharacterContextHolder? contextHolder;

    /// <summary>Marks the chosen one.</summary>
    [Authored] public SceneObject? selectRect;

    /// <summary>Shines with "Invoke Trigger".</summary>
    [Authored] public Animator? effectAnimator;

    /// <summary>What counts for each upgrade, in their order.</summary>
    [Authored] public SceneObject[] marks = [];

    private int _index;
    private Character? _character;
    private float _timer = -1;

    public void SetCharacter(int index, Character character)
    {
        _index = index;
        _character = character;
        contextHolder!.SetContext(character);
        SetSelect(UICharacterUpgradeDisplay.I!.Character);
        SelectMark();
    }

    public void UnsetCharacter()
    {
        contextHolder!.RemoveContext();
        _character = null;
        selectRect!.ActiveSelf = false;
    }

    public void SetSelect(Character? selected) => selectRect!.ActiveSelf = _character != null && _character == selected;

    public void SelectMark()
    {
        int shown = (int)UICharacterUpgradeDisplay.I!.UpgradeType;
        if (shown < 0 || shown >= marks.Length) shown = 0;
        for (int i = 0; i < marks.Length; i++) marks[i].ActiveSelf = i == shown;
    }

    public void OnClick()
    {
        if (_character != null) UICharacterUpgradeDisplay.I!.OnCharacterSelect(_character);
    }

    protected override void OnEnable()
    {
        PingSystem.Listen<UICharacterUpgradeDisplaySelect>(this, OnSelect);
        PingSystem.Listen<CharacterSkillLevelUpEvent>(this, OnSkillLevelUp);
        PingSystem.Listen<CharacterLimitLevelUpEvent>(this, OnLimitLevelUp);
        PingSystem.Listen<CharacterElementLevelUpEvent>(this, OnElementLevelUp);
    }

    protected override void OnDisable()
    {
        PingSystem.Unlisten<UICharacterUpgradeDisplaySelect>(this, OnSelect);
        PingSystem.Unlisten<CharacterSkillLevelUpEvent>(this, OnSkillLevelUp);
        PingSystem.Unlisten<CharacterLimitLevelUpEvent>(this, OnLimitLevelUp);
        PingSystem.Unlisten<CharacterElementLevelUpEvent>(this, OnElementLevelUp);
    }

    protected override void OnFrame()
    {
        if (_timer == -1) return;
        _timer -= Clock.Delta;
        if (_timer > 0) return;
        _timer = -1;
        effectAnimator?.SetTrigger("Invoke Trigger");
    }

    private bool OnSelect(UICharacterUpgradeDisplaySelect message)
    {
        if (_character == null) return false;
        SetSelect(message.character);
        return true;
    }

    private bool OnSkillLevelUp(CharacterSkillLevelUpEvent message) => Shine(message.CharacterId);

    private bool OnLimitLevelUp(CharacterLimitLevelUpEvent message) => Shine(message.CharacterId);

    private bool OnElementLevelUp(CharacterElementLevelUpEvent message) => Shine(message.CharacterId);

    private bool Shine(string characterId)
    {
        if (_character?.Id != characterId) return false;
        _timer = _index * EffectPause;
        return true;
    }
}
