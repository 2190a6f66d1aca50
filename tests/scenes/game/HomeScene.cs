using Engine;
using Stellan.Beta;

namespace Scenes.Game;

/// <summary>Home and the screens of heroes and parties, with a few heroes and two lanes.</summary>
public sealed class HomeScene : GameScene
{
    public HomeScene()
    {
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        foreach (string id in new[] { "Lirael", "Odile", "Aldous", "Nyx", "Seren", "Karrog", "Morrow", "Grunda", "Vesper", "Tamsin", "Isha" }) Own(id, id.Length, id.Length % 3);
        Send("Lane0", "WhisperMeadow", 3, "Bram", "Odile", "Lirael", "Aldous");
        Send("Lane1", "GlimmerHollow", 8, "Grunda", "Nyx", "Seren", "Morrow");
        SettingHub.I.UI.OpenToursWindow();
        AddStep("Home", () => Step(4));
        AddStep("Heroes", () => SettingHub.I.UI.OpenManagerWindow());
        AddStep("A hero", () => SettingHub.I.UI.OpenCharacterDetailPopup(Own("Lirael"), UIManagerWindow.I));
    }

    protected override bool HasHost => true;
}
