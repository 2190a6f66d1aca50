/*
 * Four lanes run at once in stages of their own, with heroes whom Send creates at level 0. The
 * steps only let time pass, 2.2 for the march and then four times 0.7, so nothing here checks who
 * wins.
 */
namespace Scenes.Game;

/// <summary>Shows the lands behind Odile's bridge and their foes.</summary>
public sealed class FarLandsScene : GameScene
{
    public FarLandsScene()
    {
        Size = new Vector2(1016, 1340);
        var wood = Send("Lane0", "LanternWood", 5, "Bram", "Odile", "Lirael", "Aldous");
        var canyon = Send("Lane1", "EchoCanyon", 0, "Grunda", "Nyx", "Seren", "Morrow");
        var volcano = Send("Lane2", "CinderCrown", 0, "Ossus", "Karrog", "Vesper", "Mugwort");
        var moor = Send("Lane3", "MoonlitMoor", 0, "Ysolde", "Tove", "Hob", "Ilvane");
        ShowLanes(wood, canyon, volcano, moor);
        AddStep("March", () => { }, 2.2);
        for (int i = 1; i <= 4; i++) AddStep($"Fight {i}", () => { }, 0.7);
    }
}
