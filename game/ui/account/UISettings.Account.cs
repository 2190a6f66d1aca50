namespace Stellan.Beta;

// Who the player is.
public sealed partial class UISettings
{
    /// <summary>The page about the player: name, portrait, scores.</summary>
    [Authored] public Lazy<UIAccountPopup?>? accountPopup;

    /// <summary>The choice among the portraits that the player has earned.</summary>
    [Authored] public Lazy<UIPortraitPopup?>? portraitPopup;

    /// <summary>The choice of a group, which a new player has to make.</summary>
    [Authored] public Lazy<UIGroupsPopup?>? groupsPopup;

    /// <summary>Changes the name; the second one leaves no way out.</summary>
    [Authored] public Lazy<UINicknamePopup?>? nicknamePopup, nicknameTutorialPopup;

    public void OpenAccountPopup() => UIAccountPopup.Open(new UIAccountRegistry(Template(accountPopup)));

    /// <summary>Lets the player choose a group.</summary>
    public UIGroupsPopup OpenGroupsPopup() => UIGroupsPopup.Open(new UIGroupsRegistry(Template(groupsPopup)));

    /// <summary>Lets the player choose a name.</summary>
    public UINicknamePopup OpenNicknamePopup(string message) => UINicknamePopup.Open(new UINicknamePopupRegistry(Template(nicknamePopup), message));

    /// <summary>As above, without a way out.</summary>
    public UINicknamePopup OpenNicknameTutorialPopup(string message) => UINicknamePopup.Open(new UINicknamePopupRegistry(Template(nicknameTutorialPopup), message));

    public UIPortraitPopup OpenPortraitPopup() => UIPortraitPopup.Open(new UIPortraitPopupRegistry(Template(portraitPopup)));
}
