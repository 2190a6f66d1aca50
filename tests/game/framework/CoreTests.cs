/*
 * Checks small helpers with fixed inputs: lists and texts, saved preferences, and the main
 * direction of a point. The steps of the preference test build on each other, as each loads what
 * the one before saved or deleted.
 */
using Tests;

namespace Game.Tests.UI;

public sealed class CoreTests : WorldTest
{
    [Fact]
    public void Lists_become_texts_and_back()
    {
        // An empty piece counts as 0, while x, which is no number, is left out.
        Assert.Equal([1, 0, 4], "1||x|4".ToIntList());
        Assert.Equal([0], "".ToIntList());
        Assert.Equal([1.5f, 0], "1.5|".ToFloatList());
        Assert.Equal(["a", "", "b"], "a||b".ToStringList());
        Assert.Empty("".ToStringList());
        // The leading empty text leaves no separator, where a plain join would give "|a|".
        Assert.Equal("a|", new[] { "", "a", "" }.ToStringData());
        Assert.Equal("1.5|2", new[] { 1.5f, 2 }.ToStringData());
    }

    [Fact]
    public void Texts_are_shortened_spaced_and_counted()
    {
        // A limit of 9 leaves six characters plus three dots. A limit of 3 would leave only dots,
        // so the text stays whole.
        Assert.Equal(["0123456789", "012345...", "0123456789"], new[] { 10, 9, 3 }.Select(static max => "0123456789".CapLength(max)));
        Assert.Equal("Level Up Cost", "LevelUpCost".SpaceBeforeUppercase());
        Assert.Equal("1st 2nd 3rd 4th 11th 12th 13th 21st 101st 111th 0 -5",
            string.Join(' ', new[] { 1, 2, 3, 4, 11, 12, 13, 21, 101, 111, 0, -5 }.Select(static n => n.ToOrdinalString())));
        Assert.Equal("<b>x</b>[B]\n", "[b]x[/b][B]<br>".ReplaceBBCode());
        // A final consonant selects the first particle, a vowel the one in brackets.
        Assert.Equal("브람은 리라엘을, 나는 9를", "브람은(는) 리라엘을(를), 나은(는) 9을(를)".ConvertKoreaStringJongSung());
    }

    [Fact]
    public void Preferences_come_back_as_they_were()
    {
        Tools.PlayerPref.Save("Date", new DateTime(2026, 3, 1, 12, 30, 0, DateTimeKind.Utc));
        Assert.Equal(new DateTime(2026, 3, 1, 12, 30, 0, DateTimeKind.Utc), Tools.PlayerPref.Load("Date", DateTime.MaxValue));
        Tools.PlayerPref.Save("Date", "soon");
        // An unreadable value gives DateTime.MinValue, not the default that was passed.
        Assert.Equal(DateTime.MinValue, Tools.PlayerPref.Load("Date", DateTime.MaxValue));
        Tools.Data.Save("Flag", 5);
        Assert.True(Tools.Data.Load("Flag", false));
        Tools.Data.Delete("Flag");
        Assert.True(Tools.Data.Load("Flag", true));
    }

    /// <summary>Seen from the origin, facing along z.</summary>
    [Theory]
    [InlineData(0, 5, 0, 1)]
    [InlineData(0, -5, 0, -1)]
    [InlineData(5, 5, 1, 0)]
    [InlineData(-5, 1, -1, 0)]
    public void Tells_where_a_point_lies(float x, float z, float axisX, float axisZ) =>
        Assert.Equal(new Vector3(axisX, 0, axisZ), new SceneObject("Hero").Transform.RelevantDirection(new Vector3(x, 0, z)));
}
