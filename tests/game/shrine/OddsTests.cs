/*
 * Draws many times from the drop tables and compares the outcome with the definitions and with the
 * percentages kept for display. Every test gets its sample from Draw, which returns how often each
 * id came up. The first test checks that the ids exist and belong in their table, the others turn
 * the counts into shares or ratios. The results are random but repeatable, since the server of the
 * base class draws the same way in each run.
 */
using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.BackEndTypes;

namespace Tests.Shrine;

/// <summary>Checks that the chances that the shrine displays are those of its server.</summary>
public sealed class OddsTests : ShrineTest
{
    /// <summary>
    /// Sets how narrow the check is: for a displayed 3% the deviation is about 0.054%, so shares
    /// from about 2.73% to 3.27% pass.
    /// </summary>
    private const int Draws = 100_000;

    [Fact]
    public void Every_summon_has_a_table_of_things_that_exist()
    {
        foreach (var definition in BackEndDropTableManager.Instance.dropTables)
        {
            // The server knows tables by an id made from the key, as Drop_Weapon_Normal becomes
            // weapon-normal.
            Assert.True(BackEndDropTableManager.TryConvertTitleDateKeyToDropTableId(definition.TitleDataKey, out string? id), definition.TitleDataKey);
            foreach (string drawn in Draw(id, 500).Keys)
            {
                // The two categories are different enums, so they are compared by name.
                if (definition.Type == DropTableType.Item) Assert.Equal(definition.itemCategory.ToString(), ItemFactory.Instance.Definitions[drawn].category.ToString());
                else Assert.True(Fits(definition, CharacterFactory.Instance.Definitions[drawn]), $"{drawn} in {id}");
            }
        }
    }

    [Theory]
    [InlineData("character-normal", "Normal")]
    [InlineData("featured-ilvane", "PickUp")]
    [InlineData("weapon-normal", "NormalArms")]
    [InlineData("armor-normal", "NormalArms")]
    public void Shares_are_those_that_the_screen_shows(string table, string odds)
    {
        var shares = Draw(table, Draws).GroupBy(static d => TierOf(d.Key)).ToDictionary(static g => g.Key, static g => g.Sum(static d => d.Value) / (double)Draws);
        // A tier that was never drawn has no group and would be passed over by the loop, so the
        // number of groups is checked first.
        Assert.Equal(TierFactory.Instance.Definitions.Count, shares.Count);
        foreach (var (tier, share) in shares)
        {
            double said = double.Parse(FablewickTitleDatabase.Instance.GetString($"Odds_{odds}_{tier}", "").TrimEnd('%')) / 100;
            // A difference of more than five standard deviations happens once in two million cases.
            Assert.InRange(share, said - 5 * Deviation(said), said + 5 * Deviation(said));
        }
    }

    [Theory]
    [InlineData("Lirael", "Ysolde")]
    [InlineData("Ysolde", "Ossus")]
    [InlineData("Ossus", "Ilvane")]
    [InlineData("Ilvane", "Lirael")]
    public void The_featured_hero_comes_five_times_as_often_as_others_of_its_tier(string featured, string other)
    {
        var drawn = Draw($"featured-{featured.ToLowerInvariant()}", Draws);
        // Both counts vary by chance, so the ratio of 5 gets some room on either side.
        Assert.InRange(drawn[featured] / (double)drawn[other], 4.2, 5.9);
    }

    private static double Deviation(double share) => Math.Sqrt(share * (1 - share) / Draws);

    /// <summary>
    /// An id that is no hero is taken for an item, whose tier is that of the hero who owns it.
    /// </summary>
    private static string TierOf(string id) =>
        (CharacterFactory.Instance.Definitions.GetValueOrDefault(id) ?? ItemFactory.Instance.Definitions[id].owner)!.tier!.Id;

    private static bool Fits(BackEndDropTableDefinition definition, CharacterDefinition hero) => definition.Category switch
    {
        DropTableCategory.Tier => hero.tier == definition.tier,
        DropTableCategory.Element => hero.element == definition.element,
        DropTableCategory.Race => hero.race == definition.race,
        DropTableCategory.Job => hero.job == definition.job,
        _ => hero.isPlayer,
    };

    /// <summary>
    /// Ids that never came up have no entry, so looking one up by index throws and fails the test.
    /// </summary>
    private static Dictionary<string, int> Draw(string table, int count) =>
        BackEndDropTableManager.Instance.PickUp(table, count).Contents!.CountBy(static c => c.Content!).ToDictionary();
}
