namespace Services;

/// <summary>Texts of a mail or a piece of news.</summary>
internal sealed record Wording(string Title, string Content, string Author, string LinkName)
{
    /// <summary>Reads the texts by language: English from the record itself, Korean from its element with that name.</summary>
    public static Dictionary<string, Wording> ReadAll(XmlRecord record)
    {
        var words = new Dictionary<string, Wording> { ["en"] = Read(record) };
        foreach (var korean in record.Children("Korean"))
        {
            words["ko"] = Read(korean);
            korean.Finish();
        }
        return words;
    }

    private static Wording Read(XmlRecord record) => new(record.Text("title"), record.Body, record.Text("author", ""), record.Text("linkName", ""));
}
