namespace Stellan.Beta;

/// <summary>Handles the button that levels up a character: once for a tap, and repeatedly while it is held.</summary>
/// <param name="host">The screen with the button.</param>
/// <param name="target">Returns the character to level up, or null if there is none.</param>
/// <param name="step">The screen's own method for one step, which calls <see cref="LevelUp"/>.</param>
public sealed class CharacterLevelUpHold(Component host, Func<Character?> target, Action step)
{
    private readonly HoldRepeater _repeater = new(host, step);
    private long _purse;
    private bool _hasRested;

    public void Press(bool isPress)
    {
        if (!isPress && _repeater.Count == 0) Tap();
        Repeat(isPress);
    }

    public void Repeat(bool isOn)
    {
        if (!isOn)
        {
            _repeater.Stop();
            return;
        }
        (_purse, _hasRested) = (CharacterLevelUpTools.GetLevelUpCurrency(null, out var gold) ? gold.Amount : 0, false);
        _repeater.Start();
    }

    public void LevelUp()
    {
        _repeater.CountStep();
        if (target() is not { } character)
        {
            _repeater.Stop();
            return;
        }
        if (!CharacterLevelUpTools.CanLevelUp(character, out string key))
        {
            if (CharacterLimitLevelUpTools.IsHeldByGrade(character))
                key = CharacterGradeTable.Instance.GetGradeTooLowMessageKey(character, CharacterLimitLevelUpTools.LimitLevelMostMessageKey(character));
            UIMessageOverlay.ShowRefusal(key);
            _repeater.Stop();
            return;
        }
        _repeater.SpeedUp();
        int before = character.Level;
        CharacterLevelUpTools.GetLevelUpCurrency(character, out var currency);
        _repeater.Pay(currency, CharacterLevelUpTools.GetLevelUpCost(character));
        CharacterLevelUpTools.TryLevelUp(character, out _);
        _repeater.Earn(character.Level - before);
        string outcome = _repeater.Bill;
        // The button pauses, so that the player has time to release it, like the one at home. In a fight, a new level heals, and there is
        // no pause.
        if (!_hasRested && _repeater.Count > 1 && currency?.Amount <= _purse / 2 && !HardFight.IsOn(character.Slot))
        {
            _hasRested = true;
            _repeater.Rest(StellanManager.AutomationModule.SecondsToLetGo);
            outcome = $"{outcome}\n{Localization.Get("Workshop.HalfSpent")}".Trim();
        }
        string format = character.Definition.LevelUpMessageFormatKey;
        if (format.Length == 0) return;
        string name = Localization.Get(character.Definition.NameKey);
        UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(format, name, _repeater.Gain), outcome);
    }

    private void Tap()
    {
        if (target() is not { } character) return;
        if (CharacterLevelUpTools.IsLevelMax(character)) UIMessageOverlay.ShowRefusal(CharacterLevelUpTools.LevelMaxMessageKey(character));
        else if (!CharacterLevelUpTools.IsLevelMost(character)) step();
        else if (CharacterLimitLevelUpTools.IsHeldByGrade(character)) OpenGrade(character);
        // The upgrade page says what is missing, and leads to it.
        else if (ProjectManager.I.UI.IsLimitLevelUpUnlocked) SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel, character);
        else ProjectManager.I.UI.Context.ShowLimitLevelUpLockedMessage();
    }

    // Opens the upgrade of grades. If a currency is missing, opens its page at once, which leads to where the player can get it.
    private static void OpenGrade(Character character)
    {
        if (CharacterGradeUpTools.IsRaisedByStory(character))
        {
            UIMessageOverlay.ShowRefusal(CharacterGradeTable.Instance.storyGradeMessageKey);
            return;
        }
        if (!ProjectManager.I.UI.IsGradeLevelUpUnlocked)
        {
            ProjectManager.I.UI.Context.ShowUpgradeLockedMessage();
            return;
        }
        SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel, character);
        if (!CharacterGradeUpTools.CheckUpgradeContextualCost(character) && CharacterGradeUpTools.GetContextualUpgradeCurrency(character, out var echoes))
            SettingHub.I.UI.OpenCurrencyDetailPopup(echoes);
        else if (!CharacterGradeUpTools.CheckUpgradeStaticCost(character) && CharacterGradeUpTools.GetStaticUpgradeCurrency(character, out var essence))
            SettingHub.I.UI.OpenCurrencyDetailPopup(essence);
    }
}
