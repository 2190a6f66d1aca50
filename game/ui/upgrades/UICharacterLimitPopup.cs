namespace Stellan.Beta;

public readonly record struct UICharacterLimitRegistry(SceneObject Prefab, Character Character) : IUICanvasRegistry;

/// <summary>Raises the level up to which a character can grow.</summary>
public sealed class UICharacterLimitPopup : AbstractUIPopupCanvas<UICharacterLimitPopup, UICharacterLimitRegistry>
{
    private const string LevelFormat = "Lv {0}";

    /// <summary>Shows the character to everything below it.</summary>
    [Authored] public CharacterContextHolder? characterContextHolder;

    /// <summary>Shows what the player has of the currency.</summary>
    [Authored] public CurrencyContextHolder? currencyContextHolder;

    /// <summary>The highest level now.</summary>
    [Authored] public Label? currentLevelMax;

    /// <summary>The highest level afterwards.</summary>
    [Authored] public Label? nextLevelMax;

    /// <summary>The limit rose.</summary>
    [Authored] public BindableEvent onLimitUpEvent { get; } = new();

    public Character Character => Registry.Character;

    public void Refresh()
    {
        currentLevelMax!.Text = LevelAt(Character.LimitLevel);
        nextLevelMax!.Text = CharacterLimitLevelUpTools.IsLimitLevelMax(Character) ? "MAX" : LevelAt(Character.LimitLevel + 1);
    }

    protected override void ConstructPopup()
    {
        activateAction += () => PingSystem.Listen<CharacterLimitLevelUpEvent>(this, OnLevelUp);
        deactivateAction += () => PingSystem.Unlisten<CharacterLimitLevelUpEvent>(this, OnLevelUp);
        launchAction += Launch;
    }

    private static string LevelAt(int limitLevel) => string.Format(LevelFormat, CharacterLevelUpTools.LevelMost(null, limitLevel) + 1);

    private void Launch()
    {
        characterContextHolder!.SetContext(Character);
        if (CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(Character, out var currency)) currencyContextHolder!.SetContext(currency);
        Refresh();
    }

    private bool OnLevelUp(CharacterLimitLevelUpEvent message)
    {
        if (!IsActive || message.CharacterId != Character.Id) return false;
        Refresh();
        onLimitUpEvent.Invoke();
        return true;
    }
}
