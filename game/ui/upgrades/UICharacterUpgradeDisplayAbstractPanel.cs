namespace Stellan.Beta;

/// <summary>One way to upgrade characters.</summary>
public abstract class UICharacterUpgradeDisplayAbstractPanel : AbstractUpgradePanel<Character, CharacterUpgradeType>
{
    /// <summary>Shows the chosen character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    public Character? Character => Chosen;

    protected override string NotSelectedKey => SettingHub.I.Character.notSelectedMsgKey;

    public override void Show(Character? thing)
    {
        if (thing != null) contextHolder.SetContext(thing);
        else contextHolder.RemoveContext();
    }

    /// <summary>Says who has risen with all others.</summary>
    protected static void TellRisen(List<Character> risen)
    {
        if (risen.Count > 0) UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Upgrade.Risen", HeroNames.Join([.. risen.Select(static c => c.Id)])), "");
    }
}
