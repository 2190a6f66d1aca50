/*
 * Checks how a server reads its content folder: the faults it reports, the odds of draws and the
 * answers to coupons. Each test gets a copy of the shipped top-level files, adds or replaces files
 * with Write, and then loads the folder directly or through a TestServer. The files must be
 * written before the server is created.
 */
namespace Services.Tests;

public sealed class ContentTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("server-content-").FullName;

    public ContentTests()
    {
        // GetFiles doesn't look into subfolders, so draws, mails, coupons and the like start out
        // missing. Only what a test writes is in them.
        foreach (string file in Directory.GetFiles(TestServer.ShippedContent))
            File.Copy(file, Path.Combine(_folder, Path.GetFileName(file)));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Every_fault_is_named_with_its_file_and_line()
    {
        Write("draws/normal.tsv", "Content\tWeight\nBram\t10\n\nNyx\tmany\nHob\t9000000000000000000");
        Write("mails/Never.xml", "<Mail type=\"Admin\" title=\"Never\" afterDays=\"2000000000\"/>");
        // One misspelt field makes two errors: titel is unknown, and title is missing.
        Write("mails/Hello.xml", "<Mail type=\"Admin\" titel=\"Hello\">\n  <Item type=\"Curency\" id=\"Gem\"/>\n</Mail>");
        Write("events/Broken.xml", "<Event\n  title=\"x\">\n</Evnt>");
        Write("leaderboards/Top.xml", "<Leaderboard uuid=\"top\" title=\"Top\" table=\"Top\" date=\"INFINITY\" scores=\"Fame\"/>");
        Write("server.xml", "<Server rivalTable=\"ArenaRival\">\n  <Version store=\"Corner\" value=\"1.0\"/>\n</Server>");
        Write("groups.tsv", "Uuid\tName\tMemberCount");
        // The row must become a line of its own, so the shipped file has to end with a line break.
        // The number of lines is then the row's line number, whatever the file's length.
        File.AppendAllText(Path.Combine(_folder, "chat.tsv"), "someday\tNobody\tHello\n");
        int chatLine = File.ReadAllLines(Path.Combine(_folder, "chat.tsv")).Length;

        // Loading gathers the faults of all files in one exception instead of stopping at the
        // first. The list is sorted ordinally below, so the order of reading doesn't matter.
        var errors = Assert.Throws<ServerContentException>(() => ServerContent.Load(_folder)).Errors;

        Assert.Equal(
        [
            "chat.tsv:" + chatLine + ": When is someday, no moment that the chat knows",
            "chat.tsv:" + chatLine + ": players.tsv has no player Nobody",
            "draws/normal.tsv:4: Weight is not a whole number: many",
            "draws/normal.tsv:4: Weight must be above 0 and at most 1000000000",
            "draws/normal.tsv:5: Weight must be above 0 and at most 1000000000",
            "groups.tsv:1: there must be a group to join",
            "leaderboards/Top.xml:1: players.tsv has no column Fame",
            "mails/Hello.xml:1: Mail has no field titel",
            "mails/Hello.xml:1: title is missing",
            "mails/Hello.xml:2: type is Curency, not one of Currency, Character, Item",
            "mails/Never.xml:1: afterDays is 2000000000, not between 0 and 36500",
            "server.xml:2: store is Corner, not one of PlayStore, AppStore, OneStore",
        ], errors.Where(error => !error.StartsWith("events/")).Order(StringComparer.Ordinal));
        Assert.StartsWith("events/Broken.xml:3: ", Assert.Single(errors, error => error.StartsWith("events/")));

        using var server = new TestServer(content: _folder);
        Assert.False(server.Backend.IsInitialized);
        Assert.Equal("InitializeFail", server.Ask(server.Backend.Initialize()).ErrorCode);
    }

    [Fact]
    public void Draws_follow_their_weights()
    {
        const int Draws = 20_000;
        // The weights add up to 10, so Rare has a chance of 1 in 10: about 2000 of 20000 draws,
        // with 1830 to 2170 accepted.
        Write("draws/test.tsv", "Content\tWeight\nRare\t1\nCommon\t9");
        using var server = new TestServer(content: _folder);
        server.SignIn();

        var elements = server.Ask(server.Backend.Server.Draw("test", Draws)).ReturnValue.GetProperty("elements");

        int rare = elements.EnumerateArray().Count(element => element.GetText("Content") == "Rare");
        // Four standard deviations: sqrt(20000 * 0.1 * 0.9) is 42.
        Assert.InRange(rare, Draws / 10 - 170, Draws / 10 + 170);
        // Without a count, elements is a single object and not an array.
        Assert.NotEqual("", server.Ask(server.Backend.Server.Draw("test")).ReturnValue.GetProperty("elements").GetText("Content"));
        Assert.Equal("404", server.Ask(server.Backend.Server.Draw("other")).StatusCode);
    }

    [Fact]
    public void A_refused_coupon_says_in_the_games_words_why()
    {
        Write("coupons/One.xml", "<Coupon code=\"ONE\" uses=\"1\"><Item type=\"Currency\" id=\"Gem\" count=\"5\"/></Coupon>");
        using var server = new TestServer(content: _folder);
        server.SignIn();
        BackendReturnObject Use(string code) => server.Ask(server.Backend.Posts.UseCoupon(code));

        Assert.Equal("5", Use("ONE").ReturnValue.GetProperty("itemObject")[0].GetText("itemCount"));
        // Three refusals are told apart by a word of the Korean message: this account has used the
        // code already, the code is unknown, or, for the next guest, its only use is gone.
        Assert.Contains("사용하신", Use("ONE").Message);
        Assert.Contains("틀린", Use("two").Message);
        server.ForgetGuest();
        server.SignIn();
        var usedUp = Use("ONE");
        Assert.Equal(("404", "NotFoundException"), (usedUp.StatusCode, usedUp.ErrorCode));
        Assert.Contains("전부", usedUp.Message);
    }

    /// <summary>
    /// Replaces a shipped file of the same name and creates the subfolder if it is missing.
    /// </summary>
    private void Write(string name, string text)
    {
        string file = Path.Combine(_folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
