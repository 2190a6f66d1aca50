using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>
/// Converts the text of an attribute to a plain value: everything but references and records. A type can have its own conversion: a static
/// Parse(string) for values, or a static Find(string) for objects that are known by name. Such a type can also have a property "IsMissing",
/// and a static property "Names" that lists all known names.
/// </summary>
internal static class ValueText
{
    private static readonly ConcurrentDictionary<Type, Func<string, object?>?> Parsers = new();

    public static bool CanRead(Type type) => ParserOf(type) != null;

    /// <exception cref="FormatException">The text doesn't fit the type. The message says what was expected.</exception>
    public static object? Read(string text, Type type)
    {
        try
        {
            return ParserOf(type)!(text);
        }
        catch (Exception e) when (e is not FormatException)
        {
            throw new FormatException(e.Message, e);
        }
    }

    /// <summary>
    /// Returns the error message for an object that only replaces a missing one, such as a sprite without a file; null for all other
    /// values.
    /// </summary>
    public static string? MissingText(object? value, string name)
    {
        if (value?.GetType() is not { IsClass: true } type || type == typeof(string)) return null;
        if (type.GetProperty("IsMissing")?.GetValue(value) is not true) return null;
        var names = type.GetProperty("Names", BindingFlags.Public | BindingFlags.Static)?.GetValue(null) as IEnumerable<string>;
        return $"There is no {type.Name} named {name}.{NearestName.Hint(name, names ?? [])}";
    }

    private static Func<string, object?>? ParserOf(Type type) => Parsers.TryGetValue(type, out var known) ? known : Parsers.GetOrAdd(type, Make(Nullable.GetUnderlyingType(type) ?? type));

    private static Func<string, object?>? Make(Type type)
    {
        if (type == typeof(string)) return static s => s;
        if (type == typeof(bool)) return static s => s switch { "true" => true, "false" => false, _ => throw Expected(s, "true or false") };
        if (type == typeof(int)) return static s => int.TryParse(s, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int n) ? n : throw Expected(s, "a whole number");
        if (type == typeof(long)) return static s => long.TryParse(s, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long n) ? n : throw Expected(s, "a whole number");
        if (type == typeof(float)) return static s => float.TryParse(s, NumberStyles.Float, CultureInfo.InvariantCulture, out float n) ? n : throw Expected(s, "a number");
        if (type == typeof(double)) return static s => double.TryParse(s, NumberStyles.Float, CultureInfo.InvariantCulture, out double n) ? n : throw Expected(s, "a number");
        if (type == typeof(Vector2)) return static s => Numbers(s, 2) is var n ? new Vector2(n[0], n[1]) : default;
        if (type == typeof(Vector3)) return static s => Numbers(s, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default;
        if (type == typeof(Vector4)) return static s => Numbers(s, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default;
        if (type == typeof(Quaternion)) return static s => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Numbers(s, 1)[0] * MathF.PI / 180);
        if (type.IsEnum) return s => ReadEnum(s, type);
        foreach (string name in (string[])["Parse", "Find"])
        {
            var method = type.GetMethod(name, BindingFlags.Public | BindingFlags.Static, [typeof(string)]);
            if (method != null && type.IsAssignableFrom(method.ReturnType)) return s => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [s], null);
        }
        return null;
    }

    private static object ReadEnum(string text, Type type)
    {
        string[] names = Enum.GetNames(type);
        string[] words = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (words.Length != 1 && !type.IsDefined(typeof(FlagsAttribute), false)) throw Expected(text, $"one {type.Name}");
        foreach (string word in words)
            if (!names.Contains(word)) throw new FormatException($"\"{word}\" is no {type.Name}.{NearestName.Hint(word, names)}");
        return words.Length == 0 ? Enum.ToObject(type, 0) : Enum.Parse(type, string.Join(',', words));
    }

    private static float[] Numbers(string text, int count)
    {
        string[] words = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        if (words.Length != count) throw Expected(text, count == 1 ? "a number" : $"{count} numbers");
        for (int i = 0; i < count; i++)
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) throw Expected(words[i], "a number");
        return numbers;
    }

    private static FormatException Expected(string text, string what) => new($"\"{text}\" is not {what}");
}
