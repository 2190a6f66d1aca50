using System.Text;

namespace Stellan;

/// <summary>Converts lists of numbers and texts into one text, with "|" between the items, and back.</summary>
public static class DataExtensions
{
    private const char Separator = '|';

    /// <summary>Reads a list of numbers. An empty item is read as 0, and an item that isn't a number is skipped.</summary>
    public static List<int> ToIntList(this string text) => ToNumbers(text, static (string s, out int n) => int.TryParse(s, NumberStyles.Integer, CultureInfo.InvariantCulture, out n));

    /// <summary>Reads a list of numbers. An empty item is read as 0, and an item that isn't a number is skipped.</summary>
    public static List<float> ToFloatList(this string text) => ToNumbers(text, static (string s, out float n) => float.TryParse(s, NumberStyles.Float, CultureInfo.InvariantCulture, out n));

    public static List<string> ToStringList(this string? text) => string.IsNullOrEmpty(text) ? [] : [.. text.Split(Separator)];

    public static string ToStringData(this IEnumerable<int> items) => Join(items);

    public static string ToStringData(this IEnumerable<float> items) => Join(items);

    /// <summary>Joins the texts. Empty texts at the beginning are lost.</summary>
    public static string ToStringData(this IEnumerable<string> items) => Join(items);

    private delegate bool Parser<T>(string text, out T number);

    private static List<T> ToNumbers<T>(string text, Parser<T> parse) where T : struct
    {
        var numbers = new List<T>();
        foreach (string piece in text.Split(Separator))
        {
            if (piece.Length == 0) numbers.Add(default);
            else if (parse(piece, out var number)) numbers.Add(number);
        }
        return numbers;
    }

    private static string Join<T>(IEnumerable<T> items)
    {
        var text = new StringBuilder();
        foreach (var item in items)
        {
            if (text.Length > 0) text.Append(Separator);
            text.Append(CultureInfo.InvariantCulture, $"{item}");
        }
        return text.ToString();
    }
}
