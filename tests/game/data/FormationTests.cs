/*
 * Checks how a formation group picks a formation for a party. Races, heroes and formations are
 * built by hand here, and each letter of a party string stands for one hero, with '-' for an empty
 * place. The group tries its formations in order and uses its fallback when none fits.
 */
using Corvane.Halcyte.FormationValidators;

namespace Tests.Game.Data;

public sealed class FormationTests : WorldTest
{
    /// <summary>
    /// WoodElf has Elf as its prototype and passes wherever an Elf is asked for, which is why "ow"
    /// makes a pair.
    /// </summary>
    private static readonly Race Elf = new() { Id = "Elf" }, Orc = new() { Id = "Orc" }, WoodElf = new() { Id = "WoodElf", hasPrototype = true, prototype = Elf };

    private static readonly Dictionary<char, CharacterDefinition?> Characters = new()
    {
        ['e'] = new() { Id = "e", race = Elf }, ['o'] = new() { Id = "o", race = Orc }, ['w'] = new() { Id = "w", race = WoodElf }, ['-'] = null,
    };

    /// <summary>The validators choose their heroes one after the other, and never change a choice.</summary>
    [Theory]
    [InlineData("oe", "Pair")]
    [InlineData("eo", "Rest")]
    [InlineData("ee", "Pair")]
    [InlineData("ow", "Pair")]
    [InlineData("eoe", "Pair")]
    [InlineData("e", "Rest")]
    [InlineData("oe-", null)]
    public void A_party_gets_the_first_formation_that_fits(string party, string? found)
    {
        var group = new FormationGroup { Id = "Kin" };
        // In "eo" the first validator takes the elf, which leaves only the orc for the second, so
        // the fallback is used. In "oe" both find someone.
        AbstractFormationValidator[] pair = [new RaceFormationValidator { races = [Elf, Orc] }, new RaceFormationValidator { races = [Elf] }];
        // Stranger has fitting validators but belongs to another group, and Empty has no
        // validators. Both come before Pair and must be passed over.
        group.formations =
        [
            new Formation { Id = "Stranger", group = new FormationGroup { Id = "Other" }, validators = pair },
            new Formation { Id = "Empty", group = group },
            new Formation { Id = "Pair", group = group, validators = pair },
        ];
        group.fallback = new Formation { Id = "Rest", group = group };
        Assert.Equal(found != null, group.TryFindFormation(party.Select(static c => Characters[c]), out var formation));
        Assert.Equal(found, formation?.Id);
    }
}
