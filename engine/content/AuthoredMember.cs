using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>What copying a template does with a member.</summary>
internal enum CopyWay
{
    /// <summary>A plain value, or something that all use together: an asset, a picture.</summary>
    Share,

    /// <summary>An object of the tree, or a list or record of the copy's own.</summary>
    Remap,

    /// <summary>Wired calls move to the copy's own event.</summary>
    Event,
}

/// <summary>One field or property that content files may set.</summary>
internal sealed class AuthoredMember
{
    private readonly MemberInfo _member;
    private readonly FieldInfo? _field;

    public AuthoredMember(MemberInfo member)
    {
        _member = member;
        _field = member as FieldInfo ?? FieldBehind((PropertyInfo)member);
        Type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
        CanSet = member is FieldInfo { IsInitOnly: false } or PropertyInfo { CanWrite: true };
        Rules = member.GetCustomAttribute<AuthoredAttribute>()!;
        Way = typeof(AbstractBindableEvent).IsAssignableFrom(Type) ? CopyWay.Event : IsShared(Type) ? CopyWay.Share : CopyWay.Remap;
        // Files may leave out what is never missing in the code.
        IsNeverNull = CanSet && (Way == CopyWay.Event || Type.IsArray || Type.Namespace == typeof(List<>).Namespace);
    }

    public string Name => _member.Name;

    public Type DeclaringType => _member.DeclaringType!;

    public Type Type { get; }

    public bool CanSet { get; }

    public AuthoredAttribute Rules { get; }

    public CopyWay Way { get; }

    /// <summary>Lists and events: empty when the file says nothing.</summary>
    public bool IsNeverNull { get; }

    // Reflection costs a hundredth of what compiling an access does, and most fields are read from one or two files.
    public object? Get(object target) => _field != null ? _field.GetValue(target) : ((PropertyInfo)_member).GetValue(target);

    public void Set(object target, object? value)
    {
        if (_field != null) _field.SetValue(target, value);
        else ((PropertyInfo)_member).SetValue(target, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    public T? Mark<T>() where T : Attribute => _member.GetCustomAttribute<T>();

    public Expression On(Expression target)
    {
        if (target.Type != DeclaringType) target = Expression.Convert(target, DeclaringType);
        return _member is FieldInfo field ? Expression.Field(target, field) : Expression.Property(target, (PropertyInfo)_member);
    }

    /// <summary>All copies can use the same value: it holds nothing that belongs to one tree, and nothing that changes in play.</summary>
    public static bool IsShared(Type type) =>
        type.IsPrimitive || type.IsEnum || typeof(Asset).IsAssignableFrom(type) || typeof(Delegate).IsAssignableFrom(type) || ValueText.CanRead(type)
        || (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Lazy<>));

    /// <summary>The field of a property whose accessors do nothing else; going there directly is much cheaper.</summary>
    private static FieldInfo? FieldBehind(PropertyInfo property) =>
        property.GetMethod?.IsDefined(typeof(CompilerGeneratedAttribute)) == true && property.SetMethod?.IsDefined(typeof(CompilerGeneratedAttribute)) != false
            ? property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic)
            : null;
}
