namespace Stellan.Beta;

// Who the player is.
public sealed partial class UISettings
{
    public void OpenAccountPopup() => ShowUnderConstruction();

    /// <summary>Lets the player choose a group.</summary>
    public AbstractUICanvas? OpenGroupsPopup() => null;

    /// <summary>Lets the player choose a name.</summary>
    public AbstractUICanvas? OpenNicknamePopup(string message) => null;

    /// <summary>As above, without a way out.</summary>
    public AbstractUICanvas? OpenNicknameTutorialPopup(string message) => null;

    public AbstractUICanvas? OpenPortraitPopup() => null;
}
