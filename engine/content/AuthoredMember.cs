using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>What copying a template does with a member.</summary>
internal enum CopyWay
{
    /// <summary>It can't lead into the tree: both use the same value.</summary>
    Share,

    /// <summary>It is, or may hold, an object of the tree.</summary>
    Remap,

    /// <summary>Wired calls move to the copy's own event.</summary>
    Event,
}

/// <summary>One field or property that content files may set.</summary>
internal sealed class AuthoredMember
{
    private readonly MemberInfo _member;
    private readonly Lazy<Func<object, object?>> _get;
    private readonly Lazy<Action<object, object?>> _set;

    public AuthoredMember(MemberInfo member)
    {
        _member = member;
        Type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
        CanSet = member is FieldInfo { IsInitOnly: false } or PropertyInfo { CanWrite: true };
        Rules = member.GetCustomAttribute<AuthoredAttribute>()!;
        Way = typeof(AbstractBindableEvent).IsAssignableFrom(Type) ? CopyWay.Event : CanLeadIntoTree(Type, []) ? CopyWay.Remap : CopyWay.Share;
        _get = new(CompileGet);
        _set = new(CompileSet);
    }

    public string Name => _member.Name;

    public Type DeclaringType => _member.DeclaringType!;

    public Type Type { get; }

    public bool CanSet { get; }

    public AuthoredAttribute Rules { get; }

    public CopyWay Way { get; }

    public object? Get(object target) => _get.Value(target);

    public void Set(object target, object? value) => _set.Value(target, value);

    public Expression On(Expression target)
    {
        if (target.Type != DeclaringType) target = Expression.Convert(target, DeclaringType);
        return _member is FieldInfo field ? Expression.Field(target, field) : Expression.Property(target, (PropertyInfo)_member);
    }

    private static bool CanLeadIntoTree(Type type, HashSet<Type> visiting)
    {
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || typeof(Asset).IsAssignableFrom(type)) return false;
        if (type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type) || typeof(Transform).IsAssignableFrom(type) || type.IsInterface || type == typeof(object)) return !type.IsGenericType || type.GetGenericArguments().Any(t => CanLeadIntoTree(t, visiting));
        if (type.IsArray) return CanLeadIntoTree(type.GetElementType()!, visiting);
        if (type.IsGenericType && type.GetGenericArguments().Any(t => CanLeadIntoTree(t, visiting))) return true;
        // Records are looked through; one that holds its own kind ends the search there.
        if (!visiting.Add(type) || type.Namespace?.StartsWith("System", StringComparison.Ordinal) == true) return false;
        return type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(m => m.IsDefined(typeof(AuthoredAttribute), false))
            .Any(m => CanLeadIntoTree(m is FieldInfo f ? f.FieldType : ((PropertyInfo)m).PropertyType, visiting));
    }

    private Func<object, object?> CompileGet()
    {
        var target = Expression.Parameter(typeof(object));
        return Expression.Lambda<Func<object, object?>>(Expression.Convert(On(Expression.Convert(target, DeclaringType)), typeof(object)), target).Compile();
    }

    private Action<object, object?> CompileSet()
    {
        // Reflection's own setter also reaches into boxed structs, which a compiled assignment would copy.
        if (DeclaringType.IsValueType) return _member is FieldInfo field ? field.SetValue : ((PropertyInfo)_member).SetValue;
        var target = Expression.Parameter(typeof(object));
        var value = Expression.Parameter(typeof(object));
        return Expression.Lambda<Action<object, object?>>(Expression.Assign(On(Expression.Convert(target, DeclaringType)), Expression.Convert(value, Type)), target, value).Compile();
    }
}
