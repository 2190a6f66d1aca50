using System.Text.Json;

namespace Services;

/// <summary>Builds successful replies.</summary>
internal static class Reply
{
    /// <summary>A successful reply without content.</summary>
    public static BackendReturnObject Done { get; } = new() { StatusCode = "204" };

    /// <param name="content">Object whose members become those of the return value.</param>
    public static BackendReturnObject Of(object content) => new() { ReturnValue = JsonSerializer.SerializeToElement(content) };

    public static BackendReturnObject OfRows(IEnumerable<object> rows, string continuationKey = "") => new()
    {
        Rows = [.. rows.Select(row => row as JsonElement? ?? JsonSerializer.SerializeToElement(row))],
        ContinuationKey = continuationKey,
    };

    /// <summary>Returns one page of a list. The continuation key is the index of the next row.</summary>
    public static BackendReturnObject Page(IReadOnlyList<object> all, int limit, string continuationKey)
    {
        int offset = 0;
        if (limit < 1 || (continuationKey.Length > 0 && (!int.TryParse(continuationKey, out offset) || offset < 0)))
            throw Refusal.BadParameter("bad page");
        int next = (int)Math.Min((long)offset + limit, all.Count);
        return OfRows(all.Skip(offset).Take(limit), next < all.Count ? next.ToString() : "");
    }
}
