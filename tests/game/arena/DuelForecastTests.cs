using Scenes.Game;
using Tests.Start;
using Wendmoor.Fablewick.Types;

namespace Tests.Arena;

public sealed class DuelForecastTests : GameTest
{
    [Fact]
    public void More_than_two_scores_decides_a_duel()
    {
        Play();
        const string plain = "Hob Tamsin Morrow Pip", alike = "Tamsin Pip";
        Assert.Equal([1, 0, 0, -1], new[] { 900, 950, 1050, 1300 }.Select(score => Foretell(plain, alike, score)));
        // One hero of each element make a formation, and Water is strong against Fire.
        Assert.Equal((1, -1), (Foretell("Bram Odile Nyx Brannoch", alike, 950), Foretell("Hob Tamsin Aldous Karrog", "Pip Seren", 1050)));
        // The same formation helps a rival.
        Assert.Equal([1, 0], new[] { plain, "Bram Odile Nyx Brannoch" }.Select(rival => Foretell(plain, rival, 900)));
        // The rival has no party.
        Assert.Equal(1, DuelForecast.Of(Party(plain, 1000), null));
    }

    private static int Foretell(string own, string rival, int rivalScore) => DuelForecast.Of(Party(own, 1000), Party(rival, rivalScore));

    private static ArenaSlotData Party(string ids, int score)
    {
        foreach (string id in ids.Split(' ')) GameScene.Own(id);
        return new ArenaSlotData { BattleScore = score, Characters = [.. ids.Split(' ').Select(static id => new ArenaCharacterData { Id = id })] };
    }
}
