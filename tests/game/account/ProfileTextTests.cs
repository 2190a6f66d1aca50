/*
 * Checks how AccountProfileData is read from text and written back, without starting a game.
 * Sections are separated by tabs, by <> or by backslashes, and their fields by semicolons; writing
 * uses tabs only.
 */
using Wendmoor.Fablewick.Types;

namespace Tests.Account;

public sealed class ProfileTextTests
{
    /// <summary>
    /// The tab form starts with the date, the other two with the portrait. Missing parts become
    /// null or 0, surplus fields are dropped, and "many" is read as 0.
    /// </summary>
    [Theory]
    [InlineData("2026\tMira;Brave;\tBram;;Gold\t12;7\ta;b", "2026", "Mira", "Brave", "Bram", 12, 7, "a|b")]
    [InlineData("Bram;;Gold<>Mira;Brave;<>a;b", null, "Mira", "Brave", "Bram", 0, 0, "a|b")]
    [InlineData("Bram;;Gold\\Mira;Brave;\\a;b", null, "Mira", "Brave", "Bram", 0, 0, "a|b")]
    [InlineData("2026", "2026", null, null, null, 0, 0, null)]
    [InlineData("2026\tMira;Brave;x;y\tBram\t12;many\t", "2026", "Mira", "Brave", "Bram", 12, 0, "")]
    public void All_three_forms_are_read(string text, string? inDate, string? name, string? prefix, string? icon, long tour, long arena, string? extra)
    {
        var profile = AccountProfileData.Parse(text);
        Assert.Equal((inDate, name, prefix, icon), (profile.InDate, profile.Nickname.Nickname, profile.Nickname.PrefixAssetName, profile.Portrait.PortraitAssetName));
        Assert.Equal(new AccountAchievementsData(tour, arena), profile.Achievements);
        // Keeps a missing last section (null) apart from an empty one.
        Assert.Equal(extra, profile.Extra == null ? null : string.Join("|", profile.Extra));
    }

    [Fact]
    public void The_newest_form_is_written()
    {
        var profile = new AccountProfileData("2026", new("Mira", null, "Fox"), new("Bram", null, null), new(12, 7), ["a", "b"]);
        // Null fields still get their semicolon, so that the later ones keep their position.
        Assert.Equal("2026\tMira;;Fox\tBram;;\t12;7\ta;b", profile.ToString());
        Assert.Equal("\t--;;\t;;\t0;0\t", AccountProfileData.Default.ToString());
    }
}
