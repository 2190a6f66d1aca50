/*
 * Gives a test a process to kill in the middle of writing, and prints each round once it is
 * stored.
 */
namespace Services.Tests;

/// <summary>Writes one transaction after another until the process is killed. Each puts the same number into ten rows.</summary>
internal static class EndlessWriter
{
    public const string Command = "write-until-killed";
    public const int Rows = 10;

    public static void Run(string folder)
    {
        using var server = new TestServer(folder);
        server.SignIn();
        // A folder from an earlier run already has the rows, so they are updated, not inserted
        // again.
        bool isNew = server.Ask(server.Tables.Query("Kill")).Rows.Count == 0;
        for (int round = 1; ; round++)
        {
            var writes = Enumerable.Range(0, Rows).Select(i => WriteOf(i, round, isNew));
            if (!server.Ask(server.Tables.WriteTransaction([.. writes])).IsSuccess)
                return;
            isNew = false;
            // Printed only after the transaction succeeded, so the last number read is a round
            // that the server has confirmed.
            Console.WriteLine(round);
        }
    }

    private static RowWrite WriteOf(int index, int round, bool isNew)
    {
        // Ten rows of 20000 characters make 200000 per transaction.
        var row = new BackendParam().Add("id", $"row{index}").Add("round", round).Add("filling", new string('x', 20_000));
        return isNew ? RowWrite.Insert("Kill", row) : RowWrite.Update("Kill", RowFilter.Id($"row{index}"), row);
    }
}
