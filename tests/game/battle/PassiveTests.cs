/*
 * Checks passive skills and healing in running battles. Meet sends a party to a stage, waits until
 * the battle plays and hands back two heroes and the first foe, whose stats a test then sets to
 * round numbers. Strike sends one pooled hit through the caster's DamageApplier, so whatever
 * reacts to damage takes part. The first test instead lets whole fights run and listens for the
 * skills that are cast.
 */
using Scenes.Game;

namespace Tests.Game.Battle;

public sealed class PassiveTests : PlaygroundTest
{
    private const int PartySize = 4;

    /// <summary>
    /// The parties fight the boss of a land, who hurts every hero. Some passives react to rare events, so there are many fights.
    /// </summary>
    [Fact]
    public void Every_heros_passive_works_in_play()
    {
        // Ordinal order keeps the parties the same on each run, whatever order the dictionary has.
        var heroes = CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).OrderBy(static d => d.Id, StringComparer.Ordinal).ToArray();
        // Starts with the first passive of each hero. The listener strikes out what is cast, so
        // whatever is left at the end never worked.
        var silent = heroes.Select(static h => h.skills.First(static s => s.IsPassive).Id).ToHashSet();
        PingSystem.Listen<CharacterSkillCastedEvent>(this, e => silent.Remove(e.Skill.Id));
        Game.TimeScale = 8;
        foreach (var party in heroes.Chunk(PartySize))
        {
            // Ends early once no skill of this party is silent, or else after 60 rounds, so a
            // broken passive fails the test instead of hanging it.
            for (int i = 0; i < 60 && party.Any(h => h.skills.Any(s => silent.Contains(s.Id))); i++)
            {
                // Some passives need a fight that goes badly, some a victory.
                if (i % 10 == 0)
                {
                    // A new fight starts each tenth round at a higher level: 15, 20, 25 and so on
                    // up to 40.
                    foreach (var hero in party) GameScene.Own(hero.Id).SetLevel(15 + i / 2);
                    GameScene.Send("Lane0", "AmberOrchard", 5, [.. party.Select(static h => h.Id)]);
                }
                Game.Step(10);
            }
        }
        Assert.Empty(silent);
    }

    [Fact]
    public void A_guardian_takes_a_part_of_each_hit_on_a_friend()
    {
        var (friend, guardian, foe) = Meet("Bram", "Odile");
        (guardian.Shield, guardian.Spec["Defence"], friend.Spec["Defence"]) = (0, 0, 0);
        // With shield and defence at 0 and plenty of health, the losses below show directly how
        // the hit was shared.
        foreach (var hero in new[] { friend, guardian }) hero.HealthMax = hero.Health = 10_000;
        Strike(foe, friend, 1000);
        // The friend loses 800 of 1000. The guardian has to lose something too, between 100 and
        // 1000.
        Assert.Equal(9200, friend.Health);
        Assert.InRange(guardian.Health, 9000, 9900);
    }

    [Fact]
    public void A_healers_song_washes_off_what_harms()
    {
        var (friend, healer, foe) = Meet("Bram", "Seren");
        var wildfire = SkillFactory.Instance.Definitions["Wildfire"];
        wildfire.activeFlows[0].Invoke(foe, wildfire, 0, friend);
        // Both heroes must carry a harmful effect first, or the last assertion would hold even if
        // the song did nothing.
        Assert.True(friend.HasEffectNuff() && healer.HasEffectNuff());
        var song = SkillFactory.Instance.Definitions["RainSong"];
        song.activeFlows[0].Invoke(healer, song, 0, friend);
        Assert.Equal((false, true), (friend.HasEffectNuff() || healer.HasEffectNuff(), friend.HasEffectBuff()));
    }

    /// <summary>The healer must also react if much else happens at the same time.</summary>
    [Theory]
    [InlineData("Anselm")]
    [InlineData("Seren")]
    public void A_healer_answers_each_hit_on_a_friend_in_need(string healerId)
    {
        var (friend, healer, foe) = Meet("Bram", healerId);
        (friend.HealthMax, friend.Health, healer.Spec["Power"], healer.Spec["CritChance"]) = (100_000, 30_000, 1000, 0);
        Strike(healer, foe, 1);
        Strike(foe, friend, 1);
        Strike(foe, friend, 1);
        // The two hits cost 2 points, so the healing must come to between 502 and 602. Zero crit
        // chance keeps it from being raised by luck.
        Assert.InRange(friend.Health, 30_500, 30_600);
    }

    /// <summary>Expeditions carry wounds from one battle into the next.</summary>
    [Theory]
    [InlineData("DeepRoots")]
    [InlineData("SecondHelping")]
    public void More_health_heals_no_wounds(string skillId)
    {
        var (hero, _, _) = Meet("Bram", "Wren");
        (hero.HealthMax, hero.Health) = (1000, 500);
        SkillFactory.Instance.Definitions[skillId].OnBattleStarted(hero, 4);
        Assert.True(hero.HealthMax > 1000);
        // The hero starts at half health and must stay there as the maximum grows: a maximum of
        // 1200 calls for 600.
        Assert.Equal(hero.HealthMax, 2 * hero.Health);
    }

    private static void Strike(CharacterGameObject caster, CharacterGameObject target, int amount)
    {
        var hit = Damage.Pool.Get(caster, target, amount, null, null, 0, false, false, false);
        caster.DamageApplier!.Invoke(hit);
        // The hit goes back to the pool at once, so nothing may hold on to it after the call.
        Damage.Pool.Release(hit);
    }

    private (CharacterGameObject First, CharacterGameObject Second, CharacterGameObject Foe) Meet(params string[] party)
    {
        var lane = GameScene.Send("Lane0", "AmberOrchard", 0, party);
        Game.StepUntil(() => lane.Manager!.IsPlaying);
        // Needs a party of at least two, in the order in which the ids were given.
        return (lane.Manager!.PlayerCharacters[0]!, lane.Manager.PlayerCharacters[1]!, lane.Manager.Wave[0]);
    }
}
