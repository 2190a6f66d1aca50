using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>
/// The authored members of one class, found once. Getting, setting and copying them is compiled, so that nothing is
/// looked up when templates are copied.
/// </summary>
internal sealed class AuthoredType
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, AuthoredType> Known = new();

    private readonly Dictionary<string, AuthoredMember> _byName;
    private readonly Lazy<Action<object, object, CopyMap>> _copy;
    private readonly Lazy<Func<object>> _create;

    private AuthoredType(Type type)
    {
        Type = type;
        Members = [.. FindMembers(type)];
        _byName = Members.ToDictionary(m => m.Name, StringComparer.OrdinalIgnoreCase);
        _copy = new(CompileCopy);
        _create = new(CompileCreate);
        CanHoldReferences = Members.Any(m => m.Way != CopyWay.Share);
    }

    public Type Type { get; }

    public IReadOnlyList<AuthoredMember> Members { get; }

    /// <summary>Some member can lead to an object of a template's tree, so that copies need their own instance.</summary>
    public bool CanHoldReferences { get; }

    public static AuthoredType Of(Type type) => Known.TryGetValue(type, out var known) ? known : Known.GetOrAdd(type, new AuthoredType(type));

    /// <summary>By the field's own name; the first letter's case is free.</summary>
    public AuthoredMember? Find(string name) => _byName.GetValueOrDefault(name);

    public object Create() => _create.Value();

    /// <summary>Carries all authored members over; references within the copied tree lead to the copies.</summary>
    public void Copy(object from, object to, CopyMap map) => _copy.Value(from, to, map);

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
                // An override decides for the member that it replaces.
                if (!seen.Add(member.Name)) continue;
                if (member.IsDefined(typeof(AuthoredAttribute), false)) level.Add(new AuthoredMember(member));
            }
            levels.Add(level);
        }
        levels.Reverse();
        return levels.SelectMany(l => l);
    }

    private Func<object> CompileCreate()
    {
        var constructor = Type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes);
        if (constructor == null && !Type.IsValueType) return () => throw new InvalidOperationException($"{Type.Name} has no constructor without arguments");
        Expression created = constructor == null ? Expression.Default(Type) : Expression.New(constructor);
        return Expression.Lambda<Func<object>>(Expression.Convert(created, typeof(object))).Compile();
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
