using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>Turns the text of an attribute into a plain value: everything but references and records.</summary>
internal static class ValueText
{
    private static readonly ConcurrentDictionary<Type, Func<string, object?>?> Parsers = new();

    public static bool CanRead(Type type) => ParserOf(type) != null;

    /// <exception cref="FormatException">Says what was expected.</exception>
    public static object? Read(string text, Type type)
    {
        try
        {
            return ParserOf(type)!(text);
        }
        catch (TargetInvocationException e) when (e.InnerException != null)
        {
            throw new FormatException(e.InnerException.Message);
        }
    }

    private static Func<string, object?>? ParserOf(Type type) => Parsers.GetOrAdd(type, static t => Make(Nullable.GetUnderlyingType(t) ?? t));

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
        // Other types bring their own reader: Parse for values, Find for things that are known by name.
        foreach (string name in (string[])["Parse", "Find"])
        {
            var method = type.GetMethod(name, BindingFlags.Public | BindingFlags.Static, [typeof(string)]);
            if (method != null && type.IsAssignableFrom(method.ReturnType)) return s => method.Invoke(null, [s]);
        }
        return null;
    }

    private static object ReadEnum(string text, Type type)
    {
        object value = Enum.TryParse(type, text.Replace(' ', ','), false, out object? parsed) && !char.IsDigit(text[0])
            ? parsed
            : throw new FormatException($"\"{text}\" is no {type.Name}.{NearestName.Hint(text, Enum.GetNames(type))}");
        return value;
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
