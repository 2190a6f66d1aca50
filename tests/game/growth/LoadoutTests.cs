/*
 * Checks how a Loadout is filled automatically, how it is applied to a lane, and how a broken one
 * is mended. Make builds a loadout with a given applier and number of places; GameScene.Own and
 * GameScene.Send supply the heroes and the lanes where they already fight. Places count
 * throughout: an empty one is an empty string and keeps its position. Because a hero can be in one
 * lane only, applying a loadout may change other lanes as well.
 */
using Scenes.Game;

namespace Tests.Game.Growth;

public sealed class LoadoutTests : PlaygroundTest
{
    private static readonly string[] Party = ["Bram", "Odile", "Lirael", "Aldous", "Grunda", "Nyx"];

    [Fact]
    public void A_tour_party_is_filled_with_the_strongest_who_are_free()
    {
        var loadout = Make(new FablewickTourLoadoutApplier(), 4);
        // Different levels, from 0 to 50, spread the heroes' strength. The order is then read from
        // BattleScore, since the level alone doesn't decide it.
        for (int i = 0; i < Party.Length; i++) GameScene.Own(Party[i], 10 * i);
        var byStrength = CharacterFactory.Instance.Instances.Values.OrderByDescending(static c => c.BattleScore).Select(static c => c.Id).ToList();
        loadout.SetCharacterId(0, byStrength[0]);
        loadout.SetCharacterId(2, byStrength[5]);
        loadout.Definition.Applier.AutoFillLoadout(loadout, c => c.Id != byStrength[1]);
        // The chosen heroes keep places 0 and 2, even the weakest one. The filter bars the second
        // strongest, so the third and fourth take the free places in order.
        Assert.Equal([byStrength[0], byStrength[2], byStrength[5], byStrength[3]], loadout.CharacterIds);
    }

    /// <summary>
    /// The places are filled in turn with a hero who protects, two who deal damage, and one who supports. If a role has no hero left,
    /// another hero takes the place.
    /// </summary>
    [Fact]
    public void A_trial_party_is_filled_by_roles()
    {
        // Each list gives the order in which a role looks for a free place, so the first protector
        // goes to 0, the first dealer to 2 and the first supporter to 4.
        var loadout = Make(new FablewickTrialLoadoutApplier { tankerIndex = [0, 1, 2, 3, 4], dealerIndex = [2, 3, 4, 0, 1], supporterIndex = [4, 3, 2, 1, 0] }, 5);
        string[][] roles = [Pick(2, "Fighter", "Paladin"), Pick(1, "Rogue", "Archer", "Mage"), Pick(2, "Cleric", "Shaman")];
        loadout.Definition.Applier.AutoFillLoadout(loadout, null);
        // The second dealer's turn finds none left, so the other protector takes place 3. The
        // round then begins again, and with no protector left the other supporter gets place 1.
        Assert.Equal([roles[0][0], roles[2][1], roles[1][0], roles[0][1], roles[2][0]], loadout.CharacterIds);

        // The only hero who deals damage is also chosen if five others are stronger.
        loadout.ClearAllCharacters();
        foreach (string id in Pick(3, "Fighter", "Paladin").Concat(Pick(3, "Cleric", "Shaman"))) GameScene.Own(id).SetLevel(90);
        loadout.Definition.Applier.AutoFillLoadout(loadout, null);
        Assert.Equal(roles[1][0], loadout.CharacterIds[2]);
        Assert.DoesNotContain(loadout.CharacterIds, string.IsNullOrEmpty);

        // Returns the player's heroes with these jobs, the strongest first.
        static string[] Pick(int count, params string[] jobs)
        {
            // The query is lazy: the heroes become owned only when the sorting below runs through
            // it.
            var found = CharacterFactory.Instance.Definitions.Values.Where(d => d.isPlayer && jobs.Contains(d.job!.Id)).Take(count).Select(static d => GameScene.Own(d.Id));
            return [.. found.OrderByDescending(static c => c.BattleScore).Select(static c => c.Id)];
        }
    }

    [Fact]
    public void Who_is_called_to_a_tour_leaves_the_lane_where_it_fights()
    {
        var (first, second) = (GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile"), GameScene.Send("Lane1", "GlimmerHollow", 0, "Lirael"));
        var loadout = Make(new FablewickTourLoadoutApplier(), 4);
        loadout.SaveFromTargetSlot(first);
        // A party shorter than the loadout is padded with empty places.
        Assert.Equal(["Bram", "Odile", "", ""], loadout.CharacterIds);
        loadout.SaveFromTargetList(["", "Bram"]);
        Assert.True(loadout.LoadToTargetSlot(second));
        // Odile doesn't move up when Bram leaves place 0.
        Assert.Equal(["", "Odile", "", ""], first.CharacterIds);
        Assert.Equal(["", "Bram", "", ""], second.CharacterIds);
        // Bram now belongs to the second lane, and Lirael, whom he replaced, belongs to none. Both
        // lanes still have a manager.
        Assert.Equal((true, true, second, null), (first.HasManager, second.HasManager, CharacterFactory.Instance.Instances["Bram"].Slot, CharacterFactory.Instance.Instances["Lirael"].Slot));

        // The two heroes exchange their lanes, so that no lane becomes empty.
        loadout.SaveFromTargetList(["", "Odile"]);
        Assert.True(loadout.LoadToTargetSlot(second));
        Assert.Equal(["", "Bram", "", "", "", "Odile", "", ""], first.CharacterIds.Concat(second.CharacterIds));
        loadout.SaveFromTargetList(["", "Bram"]);
        Assert.True(loadout.LoadToTargetSlot(second));

        // Leaves an id that no owned hero answers to, so that the loadout can't be applied as it
        // stands.
        CharacterFactory.Instance.DisposeInstance(GameScene.Own("Nyx"));
        loadout.SetCharacterIds(new Dictionary<int, string> { [2] = "Nyx" });
        Assert.False(loadout.LoadToTargetSlot(first));
        Assert.Equal(["", "Bram", "", ""], loadout.CharacterIds);
        // The failed call leaves the lane as it was.
        Assert.Equal(["", "Odile", "", ""], first.CharacterIds);
    }

    [Fact]
    public void Those_who_make_room_take_over_every_lane_that_would_be_empty()
    {
        var first = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile", "Lirael");
        GameSlot[] others = [GameScene.Send("Lane1", "GlimmerHollow", 0, "Nyx"), GameScene.Send("Lane2", "HushedPass", 0, "Grunda")];
        var loadout = Make(new FablewickTourLoadoutApplier(), 4);
        // Calls the only hero away from each of two lanes, which three displaced heroes can fill
        // again. Which of them goes where is left open.
        loadout.SaveFromTargetList(["Nyx", "Grunda"]);
        Assert.True(loadout.LoadToTargetSlot(first));
        Assert.Equal(["Nyx", "Grunda", "", ""], first.CharacterIds);
        Assert.All(others, static lane => Assert.True(lane is { HasCharacters: true, HasManager: true }));
    }

    [Fact]
    public void A_saved_party_that_has_a_hero_twice_is_mended()
    {
        var loadout = Make(new FablewickTrialLoadoutApplier(), 4);
        loadout.SetCharacterIds(new Dictionary<int, string> { [0] = "Bram", [1] = "Odile", [2] = "Bram" });
        loadout.InitializeStandaloneProperties();
        // The first place with Bram is kept and the later one is emptied, without moving anyone.
        Assert.Equal(["Bram", "Odile", "", ""], loadout.CharacterIds);
    }

    private static Loadout Make(LoadoutApplierAsset applier, int places)
    {
        var factory = LoadoutFactory.Instance;
        factory.definitions = [new LoadoutDefinition { Id = "Kept", applier = applier, rosterLimit = places, isUnlocked = true }];
        // A single MoveNext is enough for the definition to be found by its id in the next line.
        factory.LoadDefinitions_Pass01().MoveNext();
        factory.CreateInstance(factory.Definitions["Kept"].CreateSaveData(), out var loadout);
        return loadout!;
    }
}
