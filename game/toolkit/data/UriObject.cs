namespace Corvane.EngineTools;

/// <summary>A link that is split at its first question mark. Nothing is decoded.</summary>
public readonly struct UriObject(string url, IReadOnlyDictionary<string, string>? queries)
{
    public UriObject(string uri) : this(Parse(uri).Url, Parse(uri).Queries) { }

    public string Url { get; } = url;

    /// <summary>Parameters of the link; null if there are none. If a key occurs twice, the first one counts.</summary>
    public IReadOnlyDictionary<string, string>? Queries { get; } = queries;

    public static UriObject Parse(string uri)
    {
        string[] pieces = uri.Split('?', 2);
        return new UriObject(pieces[0], pieces.Length > 1 ? ParseQueries(pieces[1]) : null);
    }

    public static IReadOnlyDictionary<string, string>? ParseQueries(string? queryString)
    {
        if (string.IsNullOrEmpty(queryString)) return null;
        var queries = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (string query in queryString.Split('&'))
        {
            string[] pair = query.Split('=', 2);
            queries.TryAdd(pair[0], pair[^1]);
        }
        return queries;
    }
}
