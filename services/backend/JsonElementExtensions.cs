using System.Text.Json;

namespace Services;

public static class JsonElementExtensions
{
    /// <summary>Returns a member as text, whatever its type; empty if it is missing or null.</summary>
    public static string GetText(this JsonElement row, string key) =>
        row.ValueKind == JsonValueKind.Object && row.TryGetProperty(key, out var value) ? value.ToString() : "";
}
