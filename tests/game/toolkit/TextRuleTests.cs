/*
 * Runs Content.Check over a small folder of made-up texts and one layout, and compares the
 * findings with their file and row. Content.Root is static, so the test points it at its own
 * temporary folder, and Dispose puts the former root back before it deletes that folder.
 */
namespace Tests.Toolkit;

public sealed class TextRuleTests : WorldTest
{
    private readonly string _former = Content.Root, _folder = Directory.CreateTempSubdirectory("texts").FullName;

    [Fact]
    public void The_check_names_what_is_wrong_with_texts()
    {
        // Rows count from the header as 1, so Half is 4. Fine may swap its places, and Silent,
        // empty in both languages, gives no finding.
        Write("texts/a.tsv", "Key\tNote\tEnglish\tKorean\nFine\t\t{0} of {1}\t{1}의 {0}\nSilent\t\t\t\nHalf\t\tHalf\t\nPlaces\t\t{0}\t{1}\nBrace\t\t{0} {\t{0}\n");
        Write("texts/b.tsv", "Key\tEnglish\nFine\tagain\n");
        Write("texts/c.tsv", "Key\tEnglish\nShort\n");
        Write("Card.xml", "<Object size=\"1 1\"><Label/><LocalizeTextLabel key=\"Fine\"/><LocalizeTextLabel key=\"Fin\"/></Object>");
        Content.Root = _folder;
        Assert.Equal(
        [
            "Card.xml(1): No text has the key Fin.",
            "texts/a.tsv(4): Half has no text in Korean",
            "texts/a.tsv(5): Places fills in other places in Korean than in the first language",
            "texts/a.tsv(6): Brace has a stray brace in English",
            "texts/b.tsv(2): Fine stands in texts/a too",
        ], Content.Check().Select(static f => f.ToString()).Where(static f => !f.StartsWith("texts/c", StringComparison.Ordinal)));
        // Short lacks the cell for English; only the number of findings is checked here.
        Assert.Single(Content.Check(), static f => f.File == "texts/c.tsv");
    }

    protected override void Dispose(bool disposing)
    {
        Content.Root = _former;
        Directory.Delete(_folder, true);
    }

    private void Write(string path, string text)
    {
        string file = Path.Combine(_folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
