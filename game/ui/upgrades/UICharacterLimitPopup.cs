namespace Stellan.Beta;

public readonly record struct UICharacterLimitRegistry(SceneObject Prefab, Character Character) : IUICanvasRegistry;

/// <summary>Raises the level up to which a character can grow.</summary>
public sealed class UICharacterLimitPopup : AbstractCharacterRaisePopup<UICharacterLimitPopup, UICharacterLimitRegistry, CharacterLimitLevelUpEvent>
{
    private const string LevelFormat = "Lv {0}";

    /// <summary>Shows the highest level that the character can reach now.</summary>
    [Authored(Required = true)] public Label currentLevelMax;

    /// <summary>Shows the highest level that the character can reach after the upgrade.</summary>
    [Authored(Required = true)] public Label nextLevelMax;

    /// <summary>Raised when the limit has risen.</summary>
    [Authored] public BindableEvent onLimitUpEvent { get; } = new();

    public override Character Character => Registry.Character;

    protected override Currency? Price => CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(Character, out var currency) ? currency : null;

    public void Refresh()
    {
        currentLevelMax.Text = LevelAt(Character.LimitLevel);
        nextLevelMax.Text = CharacterLimitLevelUpTools.IsLimitLevelMax(Character) ? "MAX" : LevelAt(Character.LimitLevel + 1);
    }

    protected override string IdOf(CharacterLimitLevelUpEvent message) => message.CharacterId;

    protected override void OnShown() => Refresh();

    protected override void OnRaised()
    {
        Refresh();
        onLimitUpEvent.Invoke();
    }

    private static string LevelAt(int limitLevel) => string.Format(LevelFormat, CharacterLevelUpTools.LevelMost(null, limitLevel) + 1);
}
