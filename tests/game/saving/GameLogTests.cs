/*
 * Sends log entries to a server in a temporary folder and gathers the answers in one list. Insert
 * adds the entry's name on success and the text of the failure otherwise, so one comparison shows
 * what got through.
 */
using Services;
using Stellan.Server;

namespace Tests.Saving;

public sealed class GameLogTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("logs-").FullName;
    private readonly SaveRoad _road;
    private readonly List<string> _answers = [];

    public GameLogTests() => _road = new SaveRoad(_folder);

    [Fact]
    public void One_entry_in_ten_seconds_gets_through()
    {
        Insert("first");
        Run(3);
        Insert("too soon");
        Run(7.1);
        Insert("third", BackendFunctionMethod.Sync);
        // The entries come at 0, 3 and about 10.1 seconds. The second is dropped without any
        // answer and doesn't restart the wait, since the third comes only 7.1 seconds after it.
        Assert.Equal(["first", "third"], _answers);
    }

    [Theory]
    [InlineData("MethodNotAllowedParameterException", "characters that are not allowed")]
    [InlineData("BadParameterException", "is empty")]
    [InlineData("Precondition Required", "too large")]
    [InlineData("", "did not reach")]
    public void A_failure_comes_with_a_text(string errorCode, string text)
    {
        _road.Services.Faults.FailNext(nameof(IBackendServer.InsertGameLog), "400", errorCode);
        Insert("entry");
        Run(0.1);
        Assert.Contains(text, Assert.Single(_answers));
    }

    protected override void Dispose(bool disposing)
    {
        _road.Dispose();
        Directory.Delete(_folder, true);
    }

    private void Insert(string name, BackendFunctionMethod? method = null) =>
        GameLog.InsertLogV2("test", new BackendParam().Add("name", name), _ => _answers.Add(name), (text, _) => _answers.Add(text), method);
}
