using Services;
using Tests.Game;

namespace Tests.Shrine;

/// <summary>
/// Base of tests that summon heroes. Runs the game with its screens and its server, whose random results are always the same.
/// </summary>
public abstract class ShrineTest() : PlaygroundTest(hasScreens: true, isSignedIn: true)
{
    protected static EmbeddedServices Server => (EmbeddedServices)GameServices.Current;

    protected static UISettings Screens => SettingHub.I.UI;

    protected static CharacterSummonWrapper Hero(string id, bool isDuplicate = false) => new(id, 0) { isDuplicate = isDuplicate };

    protected void OpenShrine(int tab)
    {
        Screens.OpenShrineWindow(tab);
        Game.Step();
    }
}
