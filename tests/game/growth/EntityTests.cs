/*
 * Uses characters and items to check messages, writes and reloading. Tell subscribes to one
 * message type and appends its shortened name to _told, so the list shows the order across all
 * subscribed types. Changes reach the data when Game.Step runs, which is why the tests step before
 * they count writes or restart.
 */
using Scenes.Game;

namespace Tests.Game.Growth;

/// <summary>
/// Tests what is common to everything that the player owns: changes are reported in order, saved once per frame, and still there after a
/// restart.
/// </summary>
public sealed class EntityTests : PlaygroundTest
{
    private readonly List<string> _told = [];

    [Fact]
    public void Changes_are_told_in_order_and_saved_once_a_frame()
    {
        var hero = GameScene.Own("Bram");
        // This step writes what obtaining the hero left pending, so the count taken below starts
        // clean. The listeners come after it and don't record the hero's arrival.
        Game.Step();
        Tell<CharacterLevelResetEvent>();
        Tell<CharacterLevelChangedEvent>();
        Tell<CharacterSaveDataChangedEvent>();
        Tell<CharacterLevelUpSideEffectEvent>();
        Tell<CharacterUpgradeEvent>();
        Tell<CharacterSpecChangedEvent>();
        int before = Game.Data.Writes;
        hero.LevelUp(3);
        hero.SetLevel(0);
        hero.GradeUp();
        // The rows belong to LevelUp, SetLevel and GradeUp. Specs are told first, so later
        // listeners already find the new values, and going to level 0 adds LevelReset before
        // LevelChanged.
        Assert.Equal(
        [
            "SpecChanged", "LevelChanged", "SaveDataChanged", "LevelUpSideEffect",
            "SpecChanged", "LevelReset", "LevelChanged", "SaveDataChanged", "LevelUpSideEffect",
            "SpecChanged", "Upgrade", "SaveDataChanged", "LevelUpSideEffect",
        ], _told);
        Assert.Equal(before, Game.Data.Writes);
        Game.Step();
        Assert.Equal(before + 1, Game.Data.Writes);
        Game.Step();
        Assert.Equal(before + 1, Game.Data.Writes);
    }

    [Fact]
    public void Options_that_the_game_no_longer_has_are_passed_over()
    {
        var definitions = ItemFactory.Instance.Definitions;
        ItemFactory.Instance.CreateInstance(definitions["FirstBlade"].CreateSaveData(2, 3), out var item);
        var torn = definitions["LeatherApron"].CreateSaveData(1, 0);
        // The text breaks off in the middle of its JSON. Loading must keep the item with no
        // options and must not stop the other item from loading.
        torn.SetStringInternally(ItemSaveData.OptionKey, "[{\"id\":");
        ItemFactory.Instance.CreateInstance(torn, out _);
        item!.SetOptions(["Power3", "MoonDust", "Health6"]);
        Game.Step();
        Restart();
        Assert.Equal(["Power3", "Health6"], ItemFactory.Instance.Instances["FirstBlade"].Options.Select(static o => o.Id));
        Assert.Equal(2, ItemFactory.Instance.Instances["FirstBlade"].Level);
        Assert.Empty(ItemFactory.Instance.Instances["LeatherApron"].Options);
    }

    private void Tell<T>() => PingSystem.Listen<T>(this, _ =>
    {
        // Cuts "CharacterLevelChangedEvent" down to "LevelChanged". It works by length alone, so
        // T's name must start with "Character" and end with "Event".
        _told.Add(typeof(T).Name["Character".Length..^"Event".Length]);
        return false;
    });
}
