using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Connects events to what content files name: "Shrine.Summon(10)", "Header/Close:Button.Press()", several with
/// semicolons between. Without arguments a method gets the event's value if it takes one; $value stands for it too.
/// </summary>
internal static partial class Wiring
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;
    private const string ValueWord = "$value";

    private static readonly ConcurrentDictionary<(MemberInfo, string), Action<object, object?>> Compiled = new();

    public static void Connect(AbstractBindableEvent e, string text, SceneObject? at, XObject source, ReadContext context)
    {
        foreach (string part in Split(text, ';'))
            if (ReadCall(part, ValueTypeOf(e), at, source, context) is { } call) e.Wired.Add(call);
    }

    [GeneratedRegex(@"^(?:(?<path>[^:()]+):)?(?<type>\w+)\.(?<member>\w+)(?:\((?<arguments>.*)\))?$", RegexOptions.Singleline)]
    private static partial Regex Call();

    private static Type? ValueTypeOf(AbstractBindableEvent e) => e.GetType().IsGenericType ? e.GetType().GetGenericArguments()[0] : null;

    private static WiredCall? ReadCall(string text, Type? valueType, SceneObject? at, XObject source, ReadContext context)
    {
        var match = Call().Match(text);
        if (!match.Success)
        {
            context.Fault(source, $"\"{text}\" is no call: Type.Method(arguments) expected");
            return null;
        }
        string path = match.Groups["path"].Value, typeName = match.Groups["type"].Value, name = match.Groups["member"].Value;
        if (FindTarget(path, typeName, at) is not { } target)
        {
            context.Fault(source, $"No {typeName} {(path.Length > 0 ? $"on {path}" : "on this object or above it")}");
            return null;
        }
        var words = match.Groups["arguments"].Success ? Split(match.Groups["arguments"].Value, ',') : null;
        var type = target.GetType();
        var methods = MethodsOf(type, name);
        foreach (var method in methods)
            if (Bind(method, words, valueType, context) is { } arguments) return new WiredCall(target, Compile(method, words, arguments, valueType));
        if (type.GetProperty(name, Members) is { CanWrite: true } property && Bind(property.SetMethod!, words, valueType, context) is { } value)
            return new WiredCall(target, Compile(property.SetMethod!, words, value, valueType));
        context.Fault(source, methods.Count == 0
            ? $"{typeName} has no method {name}.{NearestName.Hint(name, type.GetMethods(Members).Select(m => m.Name).Distinct())}"
            : $"{typeName}.{name} can't be called with ({match.Groups["arguments"].Value}){(valueType == null ? "" : $" and a {valueType.Name}")}");
        return null;
    }

    private static object? FindTarget(string path, string typeName, SceneObject? at)
    {
        if (path.Length > 0 && (at == null ? null : References.InTree(path, at)) is { } found) return Pick(found);
        if (path.Length > 0) return ContentTypes.Find(typeName, typeof(Asset)) is { } assetType ? Content.Find(path, assetType) : null;
        for (var o = at; o != null; o = o.Parent)
            if (Pick(o) is { } target) return target;
        return null;

        object? Pick(SceneObject o) => typeName == TemplateReader.ObjectElement ? o : o.Components.FirstOrDefault(c => IsNamed(c.GetType(), typeName));
    }

    private static bool IsNamed(Type? type, string name)
    {
        for (; type != null; type = type.BaseType)
            if (type.Name == name || type.Name.StartsWith(name + "`", StringComparison.Ordinal)) return true;
        return false;
    }

    private static List<MethodInfo> MethodsOf(Type type, string name)
    {
        var methods = new List<MethodInfo>();
        for (var t = type; t != null; t = t.BaseType)
            methods.AddRange(t.GetMethods(Members | BindingFlags.DeclaredOnly).Where(m => m.Name == name && !m.IsGenericMethod && (m.IsPublic || m.IsAssembly)));
        return methods;
    }

    /// <summary>The fixed arguments, with <see cref="ValueWord"/> for the event's value; null when they don't fit.</summary>
    private static object?[]? Bind(MethodInfo method, List<string>? words, Type? valueType, ReadContext context)
    {
        var parameters = method.GetParameters();
        bool takesValue = words is null or { Count: 0 } && parameters.Length == 1 && valueType != null && !parameters[0].IsOptional;
        if (takesValue) return CanTake(parameters[0].ParameterType, valueType!) ? [ValueWord] : null;
        words ??= [];
        if (words.Count > parameters.Length || parameters.Skip(words.Count).Any(p => !p.IsOptional)) return null;
        var arguments = new object?[parameters.Length];
        for (int i = 0; i < parameters.Length; i++)
        {
            var type = parameters[i].ParameterType;
            if (i >= words.Count) arguments[i] = parameters[i].DefaultValue;
            else if (words[i] == ValueWord)
            {
                if (valueType == null || !CanTake(type, valueType)) return null;
                arguments[i] = ValueWord;
            }
            else if (!TryRead(words[i], type, out arguments[i])) return null;
        }
        return arguments;
    }

    private static bool CanTake(Type parameter, Type value) =>
        parameter.IsAssignableFrom(value) || parameter == typeof(string) || (IsNumber(parameter) && IsNumber(value));

    private static bool IsNumber(Type type) => type == typeof(int) || type == typeof(long) || type == typeof(float) || type == typeof(double);

    private static bool TryRead(string word, Type type, out object? value)
    {
        if (word.Length >= 2 && word[0] == '\'' && word[^1] == '\'') word = word[1..^1];
        value = null;
        if (word == "null") return !type.IsValueType;
        if (!ValueText.CanRead(type)) return (value = Content.Find(word, type)) != null;
        try
        {
            value = ValueText.Read(word, type);
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    private static Action<object, object?> Compile(MethodInfo method, List<string>? words, object?[] arguments, Type? valueType) =>
        Compiled.GetOrAdd((method, $"{(words == null ? "-" : string.Join(',', words))}|{valueType}"), _ =>
        {
            var target = Expression.Parameter(typeof(object));
            var value = Expression.Parameter(typeof(object));
            var passed = method.GetParameters().Zip(arguments, (parameter, argument) => Equals(argument, ValueWord)
                ? Converted(value, valueType!, parameter.ParameterType)
                : Expression.Constant(argument, parameter.ParameterType));
            var call = Expression.Call(Expression.Convert(target, method.DeclaringType!), method, passed);
            return Expression.Lambda<Action<object, object?>>(Expression.Block(typeof(void), call), target, value).Compile();
        });

    private static Expression Converted(Expression value, Type from, Type to)
    {
        if (to == typeof(string) && from != typeof(string))
            return Expression.Call(typeof(Convert), nameof(Convert.ToString), null, value, Expression.Constant(System.Globalization.CultureInfo.InvariantCulture, typeof(IFormatProvider)));
        Expression typed = Expression.Convert(value, from);
        return to == from ? typed : Expression.Convert(typed, to);
    }

    /// <summary>Splits outside of quotes and brackets.</summary>
    private static List<string> Split(string text, char separator)
    {
        var parts = new List<string>();
        int depth = 0, start = 0;
        bool isQuoted = false;
        for (int i = 0; i <= text.Length; i++)
        {
            char c = i == text.Length ? separator : text[i];
            if (c == '\'') isQuoted = !isQuoted;
            else if (!isQuoted && c == '(') depth++;
            else if (!isQuoted && c == ')') depth--;
            if (i < text.Length && (c != separator || depth > 0 || isQuoted)) continue;
            string part = text[start..i].Trim();
            if (part.Length > 0) parts.Add(part);
            start = i + 1;
        }
        return parts;
    }
}
