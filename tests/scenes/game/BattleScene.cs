/*
 * Sixteen different heroes fight in four lanes at once, without a check: the steps do nothing
 * themselves and only let time pass between pictures. Nobody is owned beforehand, so Send creates
 * the heroes at level 0.
 */
namespace Scenes.Game;

/// <summary>Shows four lanes that fight by themselves.</summary>
public sealed class BattleScene : GameScene
{
    public BattleScene()
    {
        // Four pictures of 324 and three gaps of 12 take 1332 of this height.
        Size = new Vector2(1016, 1340);
        var meadow = Send("Lane0", "WhisperMeadow", 5, "Bram", "Odile", "Lirael", "Aldous");
        var hollow = Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx", "Seren", "Morrow");
        var pass = Send("Lane2", "HushedPass", 0, "Ossus", "Karrog", "Vesper", "Mugwort");
        var orchard = Send("Lane3", "AmberOrchard", 0, "Ysolde", "Tove", "Hob", "Ilvane");
        ShowLanes(meadow, hollow, pass, orchard);
        AddStep("March", () => { }, 2.2);
        for (int i = 1; i <= 6; i++) AddStep($"Fight {i}", () => { }, 0.9);
        AddStep("Later", () => { }, 12);
        AddStep("Much later", () => { }, 30);
    }
}
