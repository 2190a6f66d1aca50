/*
 * Checks the arena's rules and data without playing a duel: how a session moves the score, which
 * rivals the server offers, and how their rows are read. Each test starts the game with Play,
 * since the tiers, heroes and settings come from its loaded content. The matchmaking test talks to
 * the embedded server directly, and the test of the heroes compares the server's table with values
 * that the game calculates itself. The last test feeds hand-made JSON to the parser that the game
 * uses for rivals.
 */
using System.Text.Json;
using Services;
using Tests.Start;
using Wendmoor.Fablewick.Types;

namespace Tests.Arena;

public sealed class ArenaDataTests : GameTest
{
    /// <summary>
    /// The strength of new players isn't known. Those who win all duels therefore have to rise quickly, away from the other beginners.
    /// </summary>
    [Theory]
    [InlineData(100, 80, 5, true, 200)]
    [InlineData(100, 80, 4, true, 121)]
    [InlineData(1000, 1200, 4, true, 1037)]
    [InlineData(1000, 5000, 5, true, 1060)]
    [InlineData(1000, 0, 3, true, 1010)]
    [InlineData(1000, 1000, 2, false, 976)]
    [InlineData(10, 0, 1, false, 0)]
    public void A_session_moves_the_score_within_the_tiers_range(long player, long rival, int won, bool isVictory, long expected)
    {
        Play();
        // The tier follows from the player's score before the session, and the rival's score
        // enters only the calculation. With 100 points against 80, five wins lead to 200, but four
        // to just 121. In the last case, 10 points fall to 0 and not below.
        var tier = ArenaTier.GetTier(player)!;
        long score;
        if (isVictory) tier.GetVictoryScore(player, rival, won, 5 - won, out score);
        else tier.GetDefeatScore(player, rival, won, 5 - won, out score);
        Assert.Equal(expected, score);
    }

    /// <summary>
    /// All players begin a season with few points, including the strong ones and those who join late. About half of their duels must still
    /// be open.
    /// </summary>
    [Theory]
    // The scores of parties of accounts that are an hour, a week and a month old, and the points with which they begin.
    [InlineData(30_000, 0, 1)]
    [InlineData(60_000, 0, 1)]
    [InlineData(160_000, 900, 1)]
    [InlineData(30_000, 0, 27)]
    [InlineData(60_000, 0, 27)]
    [InlineData(160_000, 900, 27)]
    public void A_season_begins_among_equals(int strength, long score, int day)
    {
        // The day decides whether the season has just begun or is nearly over. It has to be set
        // before Play.
        Restart(new DateTimeOffset(2026, 2, day, 8, 0, 0, TimeSpan.Zero));
        Play();
        var (arena, backend) = (SettingHub.I.arena, Services.Backend);
        // Find passes on nothing but the score, so this row is what tells the server how strong
        // the account is.
        Assert.True(backend.Tables.Insert(arena.rivalTableName, new BackendParam().Add("Roster", $$"""{"Data":[{"BattleScore":{{strength}}}]}""")).SendNow().IsSuccess);
        // Thirty searches are put in order, so that an index gives a quartile. For a strength of
        // 30,000, the lower one has to lie between 15,000 and 30,000, and the upper one between
        // 21,000 and 45,000.
        double[] found = [.. Enumerable.Range(0, 30).SelectMany(_ => Find()).Order()];
        Assert.InRange(found[found.Length / 4], strength * 0.5, strength);
        Assert.InRange(found[found.Length * 3 / 4], strength * 0.7, strength * 1.5);

        IEnumerable<double> Find()
        {
            // The first request yields the owners near the score, the second one their stored
            // parties. A rival's strength is the sum over all parties.
            var near = RandomInformation.ParseDictionary(backend.Rankings.GetRandomInformation(arena.GetMatchmakingTableUuid(), score, arena.matchmakingRange, arena.matchmakingCount).SendNow());
            Assert.True(ArenaRivalData.TryParseDictionary(backend.Tables.ReadLatest(arena.rivalTableName, [.. near.Keys]).SendNow(), out var rivals));
            return rivals.Values.Select(static r => (double)r.Roster.Sum(static p => p!.BattleScore));
        }
    }

    [Fact]
    public void Every_score_has_a_tier()
    {
        Play();
        // Scores beyond both ends still get the first or the last tier. Torch begins at exactly
        // 200.
        Assert.Equal(["Candle", "Candle", "Torch", "Dawn"], new long[] { -5, 199, 200, 99999999 }.Select(static s => ArenaTier.GetTier(s)!.Id));
        Assert.Equal(0.5f, ArenaTier.GetScoreNormal(350), 0.01f);
    }

    /// <summary>The server can't calculate the heroes' values. If heroes change, their rows on the server have to be updated.</summary>
    [Fact]
    public void The_servers_fighters_are_the_games_own_heroes()
    {
        Play();
        var calculator = CharacterFactory.Instance.playerCharacterSpecCalculator!;
        string[][] rows = [.. File.ReadLines(Path.Combine(Content.Root, "server", "fighters.tsv")).Select(static l => l.Split('\t'))];
        var heroes = CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).OrderBy(static d => d.Id, StringComparer.Ordinal).ToArray();
        // The expected lines are sorted by id, the file's by whole line. Both orders agree,
        // because the tab after an id sorts before any letter that would make another id longer.
        Assert.Equal(heroes.Select(hero =>
        {
            var fresh = new EnemyCharacterSpawnData { asset = hero, element = hero.element };
            var stats = calculator.GetCharacterSpec(fresh);
            stats.Add("BattleScore", calculator.GetBattleScore(fresh));
            // The file's own headings choose the values and their order. A heading may end in an
            // asterisk, which isn't part of the value's name.
            return string.Join('\t', rows[0].Skip(1).Select(column => $"{stats[column.TrimEnd('*')]}").Prepend(hero.Id));
        }), rows.Skip(1).Select(static r => string.Join('\t', r)).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void One_bad_row_of_a_rival_never_hides_the_others()
    {
        Play();
        // The level is a number written as text, and the second skill level is no number at all.
        // The first has to be read as 12, the second as 0.
        const string character = """{"Id":"Bram","Grade":1,"Level":"12","LimitLevel":0,"ElementLevel":0,"SkillLevels":[3,"x"],"Properties":[{"PropertyId":"Power","Value":7}]}""";
        // Serializing the text once more turns the roster into a JSON string inside the row, which
        // is how the server stores it.
        string Roster(int slots, string member) => JsonSerializer.Serialize($$"""{"Data":[{{string.Join(',', Enumerable.Repeat($$"""{"Characters":[{{member}}]}""", slots))}}]}""");
        string Row(string owner, string roster, string extra = "\"{}\"") =>
            $$"""{"owner_inDate":"{{owner}}","User":"{\"Nickname\":\"{{owner}}\",\"PortraitName\":\"\"}","Roster":{{roster}},"Extra":{{extra}}}""";
        // Only the first of the nine rows may yield a rival. The last one has the same owner but
        // empty places, and mustn't replace it. In the row that is too strong, five times
        // 2,000,000,000 is more than an int can hold.
        string[] rows =
        [
            Row("good", Roster(5, character)), Row("four", Roster(4, character)), Row("empty", Roster(5, "null")), Row("noGrade", Roster(5, "{}")),
            Row("tooStrong", Roster(5, character.Replace("\"Value\":7", "\"Value\":2000000000"))), Row("noExtra", Roster(5, character), "null"),
            Row("", Roster(5, character)), "7", Row("good", Roster(5, "null")),
        ];

        var rivals = ArenaRivalData.ParseDictionary(JsonDocument.Parse($"[{string.Join(',', rows)}]").RootElement);

        var party = Assert.Single(rivals).Value.Roster[4]!;
        Assert.Equal(("Bram", 12, 0), (party.Characters![0]!.Id, party.Characters[0]!.Level, party.BattleScore));
        Assert.Equal([3, 0], party.Characters[0]!.SkillLevels);
        // Eight rows yield nothing, but only three of them may be reported.
        Assert.Equal(7, party.Characters[0]!.Properties[0].value);
        // The empty places of a new player's party are no error.
        Assert.Equal(3, Lines.Count(static l => l.Message.Contains("row left out")));
    }
}
