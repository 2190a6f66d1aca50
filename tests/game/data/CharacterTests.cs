/*
 * Checks how a character announces, saves and restores its progress, and how weapons feed into its
 * stats. The constructor takes Bram and steps the game once, so each test starts from a hero who
 * is already in play. Tests that look at messages register the types with Note, make a change and
 * compare Told as an ordered list. Where saving matters, Restart begins a new run, after which the
 * heroes are fetched again instead of using _bram.
 */
using Scenes.Game;

namespace Tests.Game.Data;

public sealed class CharacterTests : MessageTest
{
    private readonly Character _bram;

    public CharacterTests()
    {
        _bram = GameScene.Own("Bram");
        // No type has been passed to Note yet, so nothing sent during this step ends up in Told.
        Game.Step();
    }

    [Fact]
    public void Each_value_tells_its_own_change_and_elements_and_skills_change_stats()
    {
        Note<CharacterFavedEvent>();
        Note<CharacterCollectibleStackChangedEvent>();
        Note<CharacterCollectibleLevelUpEvent>();
        Note<CharacterCollectibleLevelUpSideEffectEvent>();
        Note<CharacterLimitLevelUpEvent>();
        Note<CharacterElementLevelUpEvent>();
        Note<CharacterElementLevelUpTryCountChangedEvent>();
        Note<CharacterSkillLevelUpEvent>();
        Note<CharacterSpecChangedEvent>();
        Note<CharacterSaveDataChangedEvent>();
        var saved = new CharacterSaveDataChangedEvent("Bram");
        // The rows run in order on the same hero and build on each other. Events with two numbers
        // carry the new value and then the difference: SetLimitLevel(3) first gives 3 and 3, and
        // the same call again gives 3 and 0 but still saves.
        foreach (var (change, told) in new (Action, object[])[]
        {
            (() => _bram.SetFaved(true), [new CharacterFavedEvent("Bram", true), saved]),
            (() => _bram.SetCollectibleStack(4), [new CharacterCollectibleStackChangedEvent("Bram", 4), saved]),
            (() => _bram.CollectibleLevelUp(2), [new CharacterCollectibleLevelUpEvent("Bram", 2, 2), saved, new CharacterCollectibleLevelUpSideEffectEvent("Bram")]),
            (() => _bram.SetLimitLevel(3), [new CharacterLimitLevelUpEvent("Bram", 3, 3), saved]),
            (() => _bram.SetLimitLevel(3), [new CharacterLimitLevelUpEvent("Bram", 3, 0), saved]),
            (() => _bram.ElementLevelUp(), [new CharacterSpecChangedEvent("Bram"), new CharacterElementLevelUpEvent("Bram", 1, 1), saved]),
            (() => _bram.AddElementLevelUpTryCount(5), [new CharacterElementLevelUpTryCountChangedEvent("Bram", 5, 5), saved]),
            (() => _bram.SkillLevelUp(1, 2), [new CharacterSpecChangedEvent("Bram"), new CharacterSkillLevelUpEvent("Bram", 1, "WarmHands", 2), saved]),
        })
        {
            Told.Clear();
            change();
            Assert.Equal(told, Told);
        }
        Told.Clear();
        // Bram has two skills, so index 2 is just past the end. The refusal must come before any
        // message is sent.
        Assert.Throws<ArgumentOutOfRangeException>(() => _bram.SetSkillLevel(2, 1));
        Assert.Empty(Told);
        Restart();
        var bram = GameScene.Own("Bram");
        Assert.Equal((true, 4, 2, 3, 1, 5), (bram.IsFaved, bram.CollectibleStack, bram.CollectibleLevel, bram.LimitLevel, bram.ElementLevel, bram.ElementLevelUpTryCount));
        // SkillLevelUp(1, 2) raised the second skill from 0 to 2, and the refused call left no
        // trace in the save.
        Assert.Equal([0, 2], bram.SkillLevels);
    }

    [Fact]
    public void Own_equipment_changes_stats_once_a_frame()
    {
        GameScene.Own("Odile");
        Game.Step();
        // Listening starts only after Odile has joined and a step has passed, so the changes
        // caused by her arrival are not counted.
        Note<CharacterSpecChangedEvent>();
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["FirstBlade"].CreateSaveData(0, 0), out var blade);
        blade!.LevelUp();
        // Neither gaining the weapon nor levelling it up sends the message at once. Both causes
        // end in one message during the next steps, and it names Bram but not Odile.
        Assert.Empty(Told);
        Game.Step();
        Game.Step();
        Assert.Equal([new CharacterSpecChangedEvent("Bram")], Told);
    }

    [Fact]
    public void A_grade_makes_a_weapon_stronger_and_its_options_wait_for_the_heros_first()
    {
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["FirstBlade"].CreateSaveData(0, 0), out var blade);
        int before = blade!.Specs["Power"];
        blade.GradeUp(2);
        // Grade 2 is worth half as much again, so a power of 10 would become 15.
        Assert.Equal(before * 1.5, blade.Specs["Power"]);
        int plain = PowerWith(null);
        // Before Bram has a grade of his own, the option adds nothing to his power. The same
        // option counts after his GradeUp below.
        Assert.Equal(plain, PowerWith("Power10"));
        _bram.GradeUp();
        Assert.True(PowerWith("Power10") > PowerWith(null));

        // Puts one option, or none for null, on the shared blade and reads Bram's power. The two
        // steps are needed because stats are recalculated with the frames, not inside SetOptions.
        int PowerWith(string? option)
        {
            blade.SetOptions([option]);
            Game.Step();
            Game.Step();
            return _bram.Specs["Power"];
        }
    }

    /// <summary>The hero's object still exists until the frame ends.</summary>
    [Fact]
    public void Whoever_has_left_says_nothing_more_and_stays_away()
    {
        _bram.SetLevel(5);
        // Leaves work pending on purpose, so that the hero is disposed while a stat change is
        // still waiting to be announced.
        _bram.SetSpecDirty();
        CharacterFactory.Instance.DisposeInstance(_bram);
        Note<CharacterSpecChangedEvent>();
        // A new weapon is another reason for a stat change, and it too must not reach the hero who
        // has left.
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["FirstBlade"].CreateSaveData(0, 0), out _);
        // A collectible saves itself late in the frame.
        var collectible = CollectibleFactory.Instance.Instances.Values.First();
        // The stack is added before the disposal so that a save is already due. If that save still
        // ran, it would write the item back into the storage.
        collectible.AddStack();
        CollectibleFactory.Instance.DisposeInstance(collectible);
        Assert.True(_bram.Exists);
        Game.Step();
        Assert.Empty(Told);
        Assert.False(collectible.Storage.HasItem(collectible.Id));
        Restart();
        Assert.False(CharacterFactory.Instance.Instances.ContainsKey("Bram"));
    }

    [Fact]
    public void Saved_skill_levels_are_filled_up_and_never_cut()
    {
        var factory = CharacterFactory.Instance;
        // Both heroes have two skills. Odile's single saved level is padded with 0, while Lirael's
        // third level is kept although no skill uses it.
        foreach (var (id, saved, levels) in new (string, int[], int[])[] { ("Odile", [3], [3, 0]), ("Lirael", [1, 2, 3], [1, 2, 3]) })
        {
            var data = factory.Definitions[id].CreateSaveData(1, 3);
            // Fresh save data already holds a 0 for each skill, so the list has to be cleared
            // before the saved levels go in.
            Assert.Equal([0, 0], data.li);
            data.li.Clear();
            data.li.AddRange(saved);
            factory.CreateInstance(data, out var character);
            Assert.Equal(levels, character!.SkillLevels);
        }
    }
}
