using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>
/// The authored members of one class, looked up once. When a class is copied often, the code that copies it is compiled in the background,
/// because waiting for that would delay the first frame of a screen.
/// </summary>
internal sealed class AuthoredType
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private const int CopiesBeforeCompiling = 16;

    private static readonly ConcurrentDictionary<Type, AuthoredType> Known = new();

    private readonly Dictionary<string, AuthoredMember> _byName;
    private List<AuthoredMember>? _leftNull;
    private volatile Action<object, object, CopyMap>? _compiledCopy;
    private int _copies;

    private AuthoredType(Type type)
    {
        Type = type;
        Members = [.. FindMembers(type)];
        _byName = Members.ToDictionary(m => m.Name, StringComparer.OrdinalIgnoreCase);
        Required = [.. Members.Where(m => m.Rules.Required)];
        Presences = [.. from has in Members
                        where has.Type == typeof(bool) && has.Name.StartsWith("has", StringComparison.OrdinalIgnoreCase) && has.CanSet
                        let thing = _byName.GetValueOrDefault(has.Name[3..])
                        where thing != null
                        select (has, thing)];
        IsRecord = !type.IsAbstract && !AuthoredMember.IsShared(type) && type.Namespace?.StartsWith("System", StringComparison.Ordinal) != true
            && (type.IsValueType || type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes) != null);
    }

    public Type Type { get; }

    public IReadOnlyList<AuthoredMember> Members { get; }

    public IReadOnlyList<AuthoredMember> Required { get; }

    /// <summary>Pairs of members such as "hasIcon" and "icon". If a file sets only the second one, the first one follows from it.</summary>
    public IReadOnlyList<(AuthoredMember Has, AuthoredMember Thing)> Presences { get; }

    /// <summary>Whether the class is a plain record, of which each copy of a template gets its own instance.</summary>
    public bool IsRecord { get; }

    public bool IsCompiled => _compiledCopy != null;

    public static AuthoredType Of(Type type) => Known.TryGetValue(type, out var known) ? known : Known.GetOrAdd(type, new AuthoredType(type));

    /// <summary>Returns the member of that name, ignoring upper and lower case; null if there is none.</summary>
    public AuthoredMember? Find(string name) => _byName.GetValueOrDefault(name);

    /// <summary>
    /// Creates an instance with the constructor that takes no arguments. Lists and events that this leaves null are replaced by empty ones.
    /// </summary>
    public object Create()
    {
        object created = Activator.CreateInstance(Type, nonPublic: true)!;
        _leftNull ??= [.. Members.Where(m => m.IsNeverNull && m.Get(created) == null)];
        foreach (var member in _leftNull) member.Set(created, EmptyOf(member.Type));
        return created;
    }

    /// <summary>Copies all authored members to another instance. References within the copied tree lead to the copies.</summary>
    public void Copy(object from, object to, CopyMap map)
    {
        if (_compiledCopy is { } compiled)
        {
            compiled(from, to, map);
            return;
        }
        if (++_copies == CopiesBeforeCompiling) Task.Run(() => _compiledCopy = CompileCopy());
        foreach (var member in Members)
        {
            if (member.Way == CopyWay.Event) map.Event((AbstractBindableEvent?)member.Get(from), (AbstractBindableEvent?)member.Get(to));
            else if (member.CanSet) member.Set(to, member.Way == CopyWay.Share ? member.Get(from) : map.Value(member.Get(from)));
        }
    }

    private static IEnumerable<AuthoredMember> FindMembers(Type type)
    {
        var seen = new HashSet<string>();
        var levels = new List<List<AuthoredMember>>();
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
        {
            var level = new List<AuthoredMember>();
            foreach (var member in t.GetMembers(Own))
            {
                if (member is not (FieldInfo or PropertyInfo)) continue;
                // An override's own attribute counts, not that of the member it overrides.
                if (!seen.Add(member.Name)) continue;
                if (member.IsDefined(typeof(AuthoredAttribute), false)) level.Add(new AuthoredMember(member));
            }
            levels.Add(level);
        }
        levels.Reverse();
        return levels.SelectMany(l => l);
    }

    private static object EmptyOf(Type type)
    {
        if (type.IsArray) return Array.CreateInstance(type.GetElementType()!, 0);
        if (type.IsInterface) return Array.CreateInstance(type.GetGenericArguments()[0], 0);
        return Activator.CreateInstance(type, nonPublic: true)!;
    }

    private Action<object, object, CopyMap> CompileCopy()
    {
        var from = Expression.Parameter(typeof(object));
        var to = Expression.Parameter(typeof(object));
        var map = Expression.Parameter(typeof(CopyMap));
        var source = Expression.Variable(Type);
        var target = Expression.Variable(Type);
        var steps = new List<Expression> { Expression.Assign(source, Expression.Convert(from, Type)), Expression.Assign(target, Expression.Convert(to, Type)) };
        foreach (var member in Members)
        {
            var value = member.On(source);
            if (member.Way == CopyWay.Event)
            {
                steps.Add(Expression.Call(map, nameof(CopyMap.Event), null, value, member.On(target)));
                continue;
            }
            if (!member.CanSet) continue;
            Expression copied = member.Way == CopyWay.Share ? value : Expression.Convert(Expression.Call(map, nameof(CopyMap.Value), null, Expression.Convert(value, typeof(object))), member.Type);
            steps.Add(Expression.Assign(member.On(target), copied));
        }
        steps.Add(Expression.Empty());
        return Expression.Lambda<Action<object, object, CopyMap>>(Expression.Block([source, target], steps), from, to, map).Compile();
    }
}
