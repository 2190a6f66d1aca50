namespace Stellan.Beta;

// Screens about the player's account.
public sealed partial class UISettings
{
    /// <summary>The page about the player: name, portrait, scores.</summary>
    [Authored] public Lazy<UIAccountPopup?>? accountPopup;

    /// <summary>Lets the player choose one of the portraits that they have earned.</summary>
    [Authored] public Lazy<UIPortraitPopup?>? portraitPopup;

    /// <summary>Lets a new player choose a group.</summary>
    [Authored] public Lazy<UIGroupsPopup?>? groupsPopup;

    /// <summary>Change the player's name. The second one can't be skipped.</summary>
    [Authored] public Lazy<UINicknamePopup?>? nicknamePopup, nicknameTutorialPopup;

    public void OpenAccountPopup()
    {
        // The rankings, which this page opens above itself, lead here again.
        ProjectManager.I.UI.FindOpen<UIAccountPopup>()?.Dispose();
        UIAccountPopup.Open(new UIAccountRegistry(Template(accountPopup)));
    }

    /// <summary>Lets the player choose a group.</summary>
    public UIGroupsPopup OpenGroupsPopup() => UIGroupsPopup.Open(new UIGroupsRegistry(Template(groupsPopup)));

    /// <summary>Lets the player choose a name.</summary>
    public UINicknamePopup OpenNicknamePopup(string message) => UINicknamePopup.Open(new UINicknamePopupRegistry(Template(nicknamePopup), message));

    /// <summary>Lets the player choose a name. This can't be skipped.</summary>
    public UINicknamePopup OpenNicknameTutorialPopup(string message) => UINicknamePopup.Open(new UINicknamePopupRegistry(Template(nicknameTutorialPopup), message));

    public UIPortraitPopup OpenPortraitPopup() => UIPortraitPopup.Open(new UIPortraitPopupRegistry(Template(portraitPopup)));
}
