namespace Stellan.Beta;

// Battles against other players.
public sealed partial class UISettings
{
    public void OpenArenaLobbyPopup() => ShowUnderConstruction();
}
