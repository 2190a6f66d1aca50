using Scenes.Game;

namespace Tests.Game.Battle;

public sealed class PassiveTests : GameTest
{
    private const int PartySize = 4;

    /// <summary>Against a land's boss, which leaves nobody whole.</summary>
    [Fact]
    public void Every_heros_passive_works_in_play()
    {
        var heroes = CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).OrderBy(static d => d.Id, StringComparer.Ordinal).ToArray();
        var silent = heroes.Select(static h => h.skills.First(static s => s.IsPassive).Id).ToHashSet();
        PingSystem.Listen<CharacterSkillCastedEvent>(this, e => silent.Remove(e.Skill.Id));
        Game.TimeScale = 8;
        foreach (var party in heroes.Chunk(PartySize))
        {
            foreach (var hero in party) GameScene.Own(hero.Id).SetLevel(20);
            GameScene.Send("Lane0", "AmberOrchard", 5, [.. party.Select(static h => h.Id)]);
            Game.Step(60);
        }
        Assert.Empty(silent);
    }
}
