/*
 * Plays the game until it has an account, closes it, changes the saved rows as JSON, and starts it
 * again. Break does this through Restart: it rewrites the chosen rows between the two games and
 * removes the kept copies, so that the next Play has to load the changed rows. The tests then
 * check what was repaired, what was kept, and that the game can still be used. Instances belong to
 * one game, so they are looked up again after a restart. Some tests change other stored values
 * instead of rows.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Scenes.Game;
using Services;
using Tests.Start;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Saving;

/// <summary>Checks that the player reaches home, whatever is damaged or outdated in the saved rows.</summary>
public sealed class SavedAccountTests : GameTest
{
    private static readonly DateTimeOffset NextDay = FirstDay.AddDays(1);

    /// <summary>
    /// Each case pairs a label with a change to one row, which leaves valid JSON with wrong types,
    /// ranges, lengths or ids. The number 1e99 lies far beyond decimal, whose greatest value is
    /// about 7.9e28, and the long run of nines does not fit a 64-bit integer. The doubled lists are
    /// built from clones, because a JsonNode can have only one parent.
    /// </summary>
    public static TheoryData<string, Action<JsonObject>> Damages => new()
    {
        { "single values", static row => (row["mb"], row["mi"], row["mf"], row["ms"]) = ("yes", "many", JsonValue.Create("x"), 5) },
        { "keyed values", static row => BreakMaps(row) },
        { "no maps", static row => (row["xb"], row["xi"], row["xf"], row["xs"]) = (1, null, "x", new JsonArray()) },
        { "decimals that are too large", static row => EachItem(row, static item => item["xf"]!["x"] = 1e99) },
        { "keyed values of things", static row => EachItem(row, BreakMaps) },
        { "texts", static row => BreakTexts(row) },
        { "texts of things", static row => EachItem(row, static item => BreakTexts(item)) },
        { "numbers of things that are too long", static row => EachItem(row, static item => BreakTexts(item, "99999999999999999999")) },
        { "numbers of things below zero", static row => EachItem(row, static item => BreakTexts(item, "-1")) },
        { "numbers of things that are empty", static row => EachItem(row, static item => BreakTexts(item, "")) },
        { "lists of things", static row => EachItem(row, static item => (item["lb"], item["li"], item["ls"]) = (0, new JsonArray("x"), "x")) },
        { "short lists", static row => EachItem(row, static item => (item["li"], item["ls"]) = (new JsonArray(), new JsonArray())) },
        { "long lists", static row => EachItem(row, static item => item["ls"] = new JsonArray([.. item["ls"]!.AsArray().Concat(item["ls"]!.AsArray()).Select(static id => id?.DeepClone())])) },
        { "things", static row => row["xd"] = new JsonObject(row["xd"]!.AsObject().Select(static i => KeyValuePair.Create(i.Key, (JsonNode?)3))) },
        { "unknown things", static row => row["xd"]!.AsObject()["Nobody"] = new JsonObject { ["id"] = "Nobody" } },
        { "all things", static row => row["xd"] = "x" },
    };

    [Theory, MemberData(nameof(Damages))]
    public void Damaged_rows_still_load(string _, Action<JsonObject> damage)
    {
        Play();
        Break(damage, static _ => true);
        Play();
        Run(5);
        // Only references to things that no longer exist are reported.
        Assert.All(TakeErrors(), static e => Assert.Matches("(model|characters|stage) not found", e.Message));

        // Screens have as many places as the definition says.
        Assert.All(LoadoutFactory.Instance.Instances.Values, static l => Assert.Equal(l.RosterLimit, l.CharacterIds.Count));
        Assert.All(NodeFactory.Instance.Instances.Values, static n => Assert.Equal(n.Definition.rosterLimit, n.CharacterIds.Count));

        // Loading alone is not enough: the repaired slot must take a hero, a skill-up must go
        // through, and a flush must be answered.
        var slot = GameSlotFactory.Instance.Instances["Lane0"];
        var hero = CharacterFactory.Instance.Instances.Values.First();
        slot.SetCharacter(0, hero);
        Assert.Equal(hero.Id, slot.CharacterIds[0]);
        hero.SkillLevelUp(0);
        bool isSaved = false;
        BackEndTransactionManager.Instance.FlushAll(_ => isSaved = true);
        Until(() => isSaved);
    }

    /// <summary>An update can add a race, a job or the like, whose heroes have levels in the codex already.</summary>
    [Fact]
    public void What_is_new_in_the_codex_begins_with_the_levels_of_its_heroes()
    {
        Play();
        CollectibleExtensions.TryFindCollectible("Lirael", out var hero);
        hero!.AddStack(1000);
        Assert.True(CollectibleExtensions.TryCollectiblesLevelUp([hero], out _));
        int level = hero.Level;
        CollectibleExtensions.TryFindCollectible(CharacterFactory.Instance.Definitions["Lirael"].race!.Id, out var race);
        string id = race!.Id;
        // Without its entry the race looks like one that an update has just added, while Lirael's
        // own entry stays in the row.
        Break(row => row["xd"]!.AsObject().Remove(id), static id => id == "Collectibles");
        Play();
        Assert.Equal(level, CollectibleFactory.Instance.Instances[id].Level);
    }

    [Fact]
    public void The_first_hero_comes_back_without_taking_anybodys_place()
    {
        Play();
        string first = SettingHub.I.Character.defaultCharacter.Id;
        Slot("Lane0").SetCharacter(0, GameScene.Own("Odile"));
        // Only the row of characters loses the hero. The other rows stay as they are, so the hero
        // who returns must not push Odile out of place 0.
        Break(row => row["xd"]!.AsObject().Remove(first), static id => id == "Characters");
        Play();
        Assert.Contains(first, CharacterFactory.Instance.Instances.Keys);
        Assert.Equal("Odile", Slot("Lane0").CharacterIds[0]);
    }

    [Theory]
    [InlineData(int.MaxValue)]
    [InlineData(100_000)]
    [InlineData(-7)]
    public void Values_beyond_todays_tables_become_the_last_ones_there(int value)
    {
        Play();
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["AcornHood"].CreateSaveData(0, 0), out _);
        Break(row => EachItem(row, item =>
        {
            foreach (string key in item["xi"]!.AsObject().Select(static v => v.Key).ToArray()) item["xi"]![key] = value;
            for (int i = 0; i < item["li"]!.AsArray().Count; i++) item["li"]![i] = value;
            if (item["id"]!.GetValue<string>() == "MineStage") item["xb"]!["u"] = false;
        }), static _ => true);
        Play();
        Run(20);

        Assert.All(CurrencyFactory.Instance.Instances.Values, static c => Assert.InRange(c.Amount, 0, Currency.AmountMax));
        var hero = CharacterFactory.Instance.Instances.Values.First();
        // Both 100,000 and int.MaxValue end at the last level of the table, and -7 ends at 0.
        Assert.Equal(value < 0 ? 0 : CharacterLevelTable.Instance.GetLevelMax(), hero.Level);
        Assert.Equal(value < 0 ? 0 : CharacterElementLevelTable.Instance.GetTryCountMax(), hero.ElementLevelUpTryCount);
        Assert.Equal(value < 0 ? 0 : ItemLevelTable.Instance.GetLevelMax(), ItemFactory.Instance.Instances["AcornHood"].Level);
        Assert.All(CollectibleFactory.Instance.Instances.Values, static c => Assert.InRange(c.Stack, 0, Currency.AmountMax));
        // The definition is the lower bound: a saved lock may not fall below it, and a stage that
        // it unlocks stays open whatever the row says.
        Assert.All(GameStageFactory.Instance.Instances.Values, static s => Assert.True(s.LevelLock >= s.Definition.levelLock && (s.IsUnlocked || !s.Definition.isUnlocked)));
        var lane = GameSlotFactory.Instance.Instances["Lane0"];
        Assert.Equal(value < 0 ? 0 : lane.GetStage()!.Definition.LevelLimit, lane.StageLevelIndex);
        Assert.True(lane.HasManager);
        SettingHub.I.UI.OpenManagerWindow();
        Run(1);
        SettingHub.I.UI.OpenWorldWindow();
        Run(1);
    }

    [Fact]
    public void One_damaged_value_costs_nothing_else_and_the_row_is_kept_as_it_was()
    {
        Play();
        var currencies = CurrencyFactory.Instance.Instances;
        currencies["Gold"].SetAmount(5_000);
        currencies["Gem"].SetAmount(77);
        // With its comma the text is no whole number. Gold then loses its 5,000, but Gem in the
        // same row keeps its 77.
        Break(static row => row["xd"]!["Gold"]!["xi"]!["a"] = "12,5", static id => id == "Currencies");
        Play();

        currencies = CurrencyFactory.Instance.Instances;
        Assert.Equal(77, currencies["Gem"].Amount);
        Assert.NotEqual(5_000, currencies["Gold"].Amount);
        // Exactly one file is expected, since one row was damaged, and it holds the text as it was
        // found, before any repair.
        string kept = File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(Folder, SavedRows.DamagedFolder))));
        Assert.Equal("12,5", JsonNode.Parse(kept)!["xd"]!["Gold"]!["xi"]!["a"]!.GetValue<string>());
        Assert.Contains(Lines, static l => l.Level == Engine.LogLevel.Warning && l.Message.Contains("Gold: a can't be read"));
    }

    [Fact]
    public void An_account_of_the_first_format_comes_back()
    {
        Play();
        string saved = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "saves", "account-1.json"));
        var rows = JsonNode.Parse(saved)!.AsArray().ToDictionary(static r => r!["id"]!.GetValue<string>(), static r => r!.AsObject());
        // Lays the columns of the old account over the rows that the first Play made, since Break
        // can only change rows that exist. Rows that the old account lacks stay as they are. A
        // node has one parent, so each value is cloned.
        Break(row =>
        {
            foreach (var (column, value) in rows[row["id"]!.GetValue<string>()]) row[column] = value?.DeepClone();
        }, rows.ContainsKey);
        Play();

        var hero = CharacterFactory.Instance.Instances["Lirael"];
        Assert.Equal((17, 2), (hero.Level, hero.Grade));
        Assert.InRange(CurrencyFactory.Instance.Instances["Gold"].Amount, 123_456, 200_000);
        Assert.Contains(ItemFactory.Instance.Instances.Values, static i => i.Definition.owner?.Id == "Lirael" && i.Level == 5 && i.Grade == 3);
        Assert.True(GameSlotFactory.Instance.Instances["Lane0"].HasCharacters);
        Assert.Equal(1, CurrencyFactory.Instance.Instances["ExpeditionKey"].Amount);
    }

    /// <summary>Each change is made alone, because any other change would save the row along with it.</summary>
    [Fact]
    public void Whatever_a_hero_has_learned_holds_though_nothing_else_changes()
    {
        (Action<Character> Learn, Func<Character, int> Read)[] ways =
        [
            (static c => c.LevelUp(), static c => c.Level), (static c => c.GradeUp(), static c => c.Grade), (static c => c.LimitLevelUp(), static c => c.LimitLevel),
            (static c => c.ElementLevelUp(), static c => c.ElementLevel), (static c => c.AddElementLevelUpTryCount(), static c => c.ElementLevelUpTryCount),
            (static c => c.SkillLevelUp(0), static c => c.SkillLevels[0]),
        ];
        Play();
        GameScene.Own("Odile");
        // Takes one round more than there are ways, so that the last change is read too. Round i
        // expects 1 for the first i ways and 0 for the rest, then makes change i alone. In round
        // 2, for example, the values are 1, 1, 0, 0, 0, 0.
        for (int i = 0; i <= ways.Length; i++)
        {
            Restart(FirstDay.AddMinutes(i + 1));
            Play();
            var odile = CharacterFactory.Instance.Instances["Odile"];
            Assert.Equal(ways.Select((_, way) => way < i ? 1 : 0), ways.Select(w => w.Read(odile)));
            if (i < ways.Length) ways[i].Learn(odile);
        }
    }

    /// <summary>This device remembers the locks, apart from the account, which is saved less often.</summary>
    [Fact]
    public void A_kept_place_still_keeps_the_hero_for_whom_it_was_locked_after_a_kill()
    {
        Play();
        Run(12);
        Slot("Lane0").SetCharacter(0, GameScene.Own("Odile"));
        Screens.OpenTourDetailPopup(Slot("Lane0"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Popup<UITourDetailDisplay>().slots[0].SetLock();
        Run(0.5);
        // Kill takes the place of Restart here, so hero and lock must hold without the usual
        // closing of the game.
        Kill(NextDay);
        Play();
        Assert.Equal(("Odile", true), (Slot("Lane0").CharacterIds[0], KeptPlaces.IsKept(Slot("Lane0"), 0)));
    }

    [Theory]
    [InlineData("1o")]
    [InlineData("-9223372036854775808")]
    public void A_damaged_count_or_score_begins_anew(string damaged)
    {
        Play();
        var (arena, ranking) = (ProjectManager.I.Arena, SettingHub.I.Leaderboard.progressBasedLeaderboard!);
        // The first text is no number; the second is the least 64-bit integer, which can be read
        // but lies far below zero. The values are read back in the same game, so reading them has
        // to cope without the help of a new start.
        foreach (string key in (string[])["PlayCount", "VictoryCount", "DrawCount", "DefeatCount", "SeasonScore"]) arena.Storage.SetItemString(arena.Id, key, damaged);
        arena.Storage.SetItemString(ranking.Id, "s", damaged);
        Preferences.SetString("SaveNowCooldown", damaged);
        ProjectManager.I.Product.BackendData.SetItemInt("DailyGems", "PurchaseCount", -5);
        Assert.Equal((0, 0, 0, 0), (arena.PlayCount, arena.VictoryCount, arena.DrawCount, arena.DefeatCount));
        Assert.Equal((0, 0), (arena.SeasonScore, ranking.ScoreCache));
        Assert.True(ProjectManager.I.Preferences.SaveNowCooldown >= 0);
        Assert.Equal(0, new ProductAssetInstanceData("DailyGems").PurchaseCount);
    }

    [Theory]
    [InlineData(int.MinValue, 60)]
    [InlineData(int.MaxValue, 1)]
    public void Damaged_minutes_away_neither_make_rich_nor_cost_the_next_pay(int minutes, int passed)
    {
        Play();
        GameScene.Give("AccountLevel", 14);
        var away = ProjectManager.I.OfflineReward;
        // int.MinValue must not eat up the 60 minutes that follow, and int.MaxValue plus one
        // minute must not overflow. Both have to end between 55 minutes and the greatest payable
        // time.
        away.Storage.SetItemInt(away.Id, "UnpaidMinutes", minutes);
        Restart(FirstDay.AddMinutes(passed));
        Play();
        UntilOpen<UIOfflineRewardPopup>();
        Assert.InRange(Popup<UIOfflineRewardPopup>().Registry.Minutes, 55, SettingHub.I.OfflineReward.minutesMax);
    }

    /// <summary>
    /// Expects an object under each key of the map. The change may alter an item, but not add or
    /// remove one during the loop.
    /// </summary>
    private static void EachItem(JsonObject row, Action<JsonObject> change)
    {
        foreach (var (_, item) in row["xd"]!.AsObject()) change(item!.AsObject());
    }

    /// <summary>
    /// Puts an array in place of each value and keeps the keys, so the loader finds the names it
    /// looks for but can't read what is there. An empty map stays empty. Rows and things both have
    /// these four maps, so it serves both.
    /// </summary>
    private static void BreakMaps(JsonObject values)
    {
        foreach (string map in (string[])["xb", "xi", "xf", "xs"])
            foreach (string key in values[map]!.AsObject().Select(static v => v.Key).ToArray()) values[map]![key] = new JsonArray(1);
    }

    /// <summary>
    /// The default text begins a JSON list that never ends. The key o is written even where it was
    /// missing, so a thing without texts also gets one damaged value.
    /// </summary>
    private static void BreakTexts(JsonObject values, string text = "[{")
    {
        var texts = values["xs"]!.AsObject();
        // Some of these texts contain numbers, dates and lists. The game always looks for the options of an item.
        foreach (string key in texts.Select(static v => v.Key).Append("o").ToArray()) texts[key] = text;
    }

    /// <summary>Closes the game, changes its saved rows, and starts it again.</summary>
    private void Break(Action<JsonObject> damage, Func<string, bool> isMeant) => Restart(NextDay, () =>
    {
        var tables = Services.Backend.Tables;
        foreach (var stored in tables.Query(UserDataFactory.StaticTableName).SendNow().Rows)
        {
            string id = stored.GetText("id");
            if (!isMeant(id)) continue;
            var row = JsonNode.Parse(stored.GetRawText())!.AsObject();
            damage(row);
            var param = new BackendParam();
            // Only these columns are sent, so a change to the id is not saved. A column that is
            // null or was removed is written as JSON null.
            foreach (string column in (string[])["mb", "mi", "mf", "ms", "xb", "xi", "xf", "xs", "xd"]) param.Add(column, JsonSerializer.SerializeToElement(row[column]));
            // Fails the test if the damage was not stored, because it could otherwise pass with a
            // healthy row.
            Assert.True(tables.Update(UserDataFactory.StaticTableName, RowFilter.Id(id), param).SendNow().IsSuccess);
        }
        // The copies are deleted, so that the game can't use them.
    }, () => Directory.Delete(Path.Combine(Folder, "copies"), true));
}
