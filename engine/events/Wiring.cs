using System.Collections.Concurrent;
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Connects events to the calls that content files name, such as "Shrine.Summon(10)" or "Header/Close:Button.Press()". Several calls are
/// separated by semicolons. Without brackets, a method gets the event's value if it takes one. Among the arguments, $value stands for the
/// event's value.
/// </summary>
internal static partial class Wiring
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private const string ValueWord = "$value";

    private static readonly ConcurrentDictionary<Type, MethodInfo[]> Callable = new();

    public static void Connect(AbstractBindableEvent e, string text, SceneObject? at, XObject source, ReadContext context)
    {
        var valueType = e.GetType().IsGenericType ? e.GetType().GetGenericArguments()[0] : null;
        foreach (string part in Split(text, ';'))
            if (ReadCall(part, valueType, at, source, context) is { } call) e.Wired.Add(call);
    }

    [GeneratedRegex(@"^(?:(?<path>[^:()]+):)?(?<type>[\w.]+)\.(?<member>\w+)\s*(?:\((?<arguments>.*)\))?$", RegexOptions.Singleline)]
    private static partial Regex Call();

    private static WiredCall? ReadCall(string text, Type? valueType, SceneObject? at, XObject source, ReadContext context)
    {
        var match = Call().Match(text);
        if (!match.Success)
        {
            context.Fault(source, $"\"{text}\" is no call: Type.Method(arguments) expected");
            return null;
        }
        string typeName = match.Groups["type"].Value, name = match.Groups["member"].Value;
        if (FindTarget(match.Groups["path"].Value, typeName, at, source, context) is not { } target) return null;
        // A class stands for a component that will be above this object only when the template has its place.
        var type = target as Type ?? target.GetType();
        var words = match.Groups["arguments"].Success ? Split(match.Groups["arguments"].Value, ',') : null;
        string setter = "set_" + name;
        var methods = Array.FindAll(MethodsOf(type), m => m.Name == name || m.Name == setter);
        // Without arguments, a method that takes the event's value is preferred.
        foreach (var method in methods.OrderByDescending(m => words == null ? m.GetParameters().Length : 0))
            if (Bind(method, words, valueType, at) is { } arguments) return new WiredCall(target is Type ? at! : target, target as Type, WiredMethod.Of(method, valueType, arguments), arguments);
        context.Fault(source, methods.Length == 0
            ? $"{typeName} has no method {name}.{NearestName.Hint(name, MethodsOf(type).Select(m => m.Name.Replace("set_", "")))}"
            : $"{typeName}.{name} can't be called with ({match.Groups["arguments"].Value}){(valueType == null ? "" : $" and a {valueType.Name}")}");
        return null;
    }

    /// <summary>
    /// Returns the target of a call: the nearest component of that class on this object or above it. With a path, it is a component of
    /// another object, or the asset with that id. The class itself is returned if the component may only be found above the place that the
    /// template gets.
    /// </summary>
    private static object? FindTarget(string path, string typeName, SceneObject? at, XObject source, ReadContext context)
    {
        if (path.Length == 0)
        {
            for (var o = at; o != null; o = o.Parent)
                if (Pick(o, typeName) is { } target) return target;
            if (ContentTypes.FindTarget(typeName, out string why) is not { } type) context.Fault(source, why);
            else if (at == null || at.Root.Get<Canvas>() != null) context.Fault(source, $"No {typeName} on this object or above it");
            else return type;
            return null;
        }
        if (at != null && References.InTree(path, at) is { } other)
        {
            if (Pick(other, typeName) is { } target) return target;
            context.Fault(source, $"{other.Path} has no {typeName}.{NearestName.Hint(typeName, other.Components.Select(c => c.GetType().Name))}");
            return null;
        }
        if (ContentTypes.Find(typeName, typeof(Asset)) is { } kind) return References.InContent(path, kind, source, context);
        context.Fault(source, $"There is no object {path}");
        return null;
    }

    private static object? Pick(SceneObject o, string typeName) =>
        typeName == TemplateReader.ObjectElement ? o : o.Components.FirstOrDefault(c => IsNamed(c.GetType(), typeName));

    private static bool IsNamed(Type type, string name)
    {
        for (var t = type; t != null; t = t.BaseType)
            if (Matches(t)) return true;
        return type.GetInterfaces().Any(Matches);

        bool Matches(Type t) => t.Name == name || t.Name.StartsWith(name + "`", StringComparison.Ordinal) || (name.Contains('.') && $".{t.FullName}".EndsWith("." + name, StringComparison.Ordinal));
    }

    /// <summary>Returns the methods that events can call: methods and setters that are public, internal, or marked as authored.</summary>
    private static MethodInfo[] MethodsOf(Type type) => Callable.GetOrAdd(type, static t => [.. FindMethods(t)]);

    private static IEnumerable<MethodInfo> FindMethods(Type type)
    {
        foreach (var method in type.IsInterface ? type.GetInterfaces().SelectMany(t => t.GetMethods()) : []) yield return method;
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
        {
            foreach (var method in t.GetMethods(Own))
                if (!method.IsGenericMethod && (method.IsPublic || method.IsAssembly || method.IsFamilyOrAssembly || method.IsDefined(typeof(AuthoredAttribute)))) yield return method;
            foreach (var property in t.GetProperties(Own))
                if (property.SetMethod is { IsPublic: false, IsAssembly: false } setter && property.IsDefined(typeof(AuthoredAttribute))) yield return setter;
        }
    }

    /// <summary>
    /// Returns the arguments for the method, with <see cref="WiredMethod.EventValue"/> in place of the event's value; null if they don't
    /// fit.
    /// </summary>
    private static object?[]? Bind(MethodInfo method, List<string>? words, Type? valueType, SceneObject? at)
    {
        var parameters = method.GetParameters();
        if (words == null && parameters.Length == 1 && valueType != null && CanTake(parameters[0].ParameterType, valueType)) return [WiredMethod.EventValue];
        words ??= [];
        // A method with one required parameter gets the event's value even if its brackets are empty.
        if (words.Count == 0 && parameters is [{ IsOptional: false } only] && valueType != null && CanTake(only.ParameterType, valueType)) return [WiredMethod.EventValue];
        if (words.Count > parameters.Length || parameters.Skip(words.Count).Any(p => !p.IsOptional)) return null;
        var arguments = new object?[parameters.Length];
        for (int i = 0; i < parameters.Length; i++)
        {
            var type = parameters[i].ParameterType;
            if (i >= words.Count) arguments[i] = parameters[i].DefaultValue ?? (type.IsValueType ? Activator.CreateInstance(type) : null);
            else if (words[i] == ValueWord)
            {
                if (valueType == null || !CanTake(type, valueType)) return null;
                arguments[i] = WiredMethod.EventValue;
            }
            else if (!TryRead(words[i], type, at, out arguments[i])) return null;
        }
        return arguments;
    }

    private static bool CanTake(Type parameter, Type value) =>
        parameter.IsAssignableFrom(value) || parameter == typeof(string) || (IsNumber(parameter) && IsNumber(value));

    private static bool IsNumber(Type type) => type == typeof(int) || type == typeof(long) || type == typeof(float) || type == typeof(double);

    private static bool TryRead(string word, Type type, SceneObject? at, out object? value)
    {
        if (word.Length >= 2 && word[0] == '\'' && word[^1] == '\'') word = word[1..^1];
        else if (word == References.None)
        {
            value = null;
            return !type.IsValueType;
        }
        value = null;
        if (!ValueText.CanRead(type))
        {
            if (at != null && References.CanBeInTree(type) && References.InTree(word, at) is { } found) value = References.On(found, type);
            return (value ??= Content.Refer(word, type)) != null;
        }
        try
        {
            value = ValueText.Read(word, type);
            return !ContentLoader.IsChecking || ValueText.MissingText(value, word) == null;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    /// <summary>Splits the text at each separator outside of quotes and brackets.</summary>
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
