using System.Reflection;

namespace Game.Tests.Contents;

public class ContentTests : global::Tests.WorldTest
{
    public ContentTests() => Assembly.Load("Game");

    [Fact]
    public void All_content_is_sound()
    {
        var faults = Content.Check();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Fact]
    public void Authors_find_a_sentence_for_every_field() => Assert.Empty(new Manual().WithoutSentence);
}
