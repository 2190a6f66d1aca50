using System.Text.Json;

namespace Services;

/// <summary>Builds successful replies.</summary>
internal static class Reply
{
    /// <summary>Done, with nothing to tell.</summary>
    public static BackendReturnObject Done { get; } = new() { StatusCode = "204" };

    /// <param name="content">An object whose members become the return value's.</param>
    public static BackendReturnObject Of(object content) => new() { ReturnValue = JsonSerializer.SerializeToElement(content) };

    public static BackendReturnObject OfRows(IEnumerable<object> rows, string continuationKey = "") => new()
    {
        Rows = [.. rows.Select(row => row as JsonElement? ?? JsonSerializer.SerializeToElement(row))],
        ContinuationKey = continuationKey,
    };

    /// <summary>One page of a list that fits in memory; the key is the next row's position.</summary>
    public static BackendReturnObject Page(IReadOnlyList<object> all, int limit, string continuationKey)
    {
        int offset = 0;
        if (limit < 1 || (continuationKey.Length > 0 && (!int.TryParse(continuationKey, out offset) || offset < 0)))
            throw Refusal.BadParameter("bad page");
        int next = (int)Math.Min((long)offset + limit, all.Count);
        return OfRows(all.Skip(offset).Take(limit), next < all.Count ? next.ToString() : "");
    }
}
