namespace Stellan.Beta;

// Runs from room to room with one party.
public sealed partial class UISettings
{
    public void OpenRoguelikeLobbyDisplay() => ShowUnderConstruction();
}
