using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>How a member is treated when its template is copied.</summary>
internal enum CopyWay
{
    /// <summary>The copy uses the same value: a plain value, or an object that all copies share, such as an asset or a picture.</summary>
    Share,

    /// <summary>The copy gets its own value: the matching object of the copied tree, or a copy of the list or record.</summary>
    Remap,

    /// <summary>The copy's event gets the same wired calls, aimed at the copy's own objects.</summary>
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
        // The code expects lists and events to exist, even if a file leaves them out.
        IsNeverNull = CanSet && (Way == CopyWay.Event || Type.IsArray || Type.Namespace == typeof(List<>).Namespace);
    }

    public string Name => _member.Name;

    public Type DeclaringType => _member.DeclaringType!;

    public Type Type { get; }

    public bool CanSet { get; }

    public AuthoredAttribute Rules { get; }

    public CopyWay Way { get; }

    /// <summary>Whether the member is a list or event, which is empty instead of null when the file leaves it out.</summary>
    public bool IsNeverNull { get; }

    // Reflection is used because compiling an accessor costs a hundred times as much, and most fields are read from only one or two files.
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

    /// <summary>
    /// Returns whether all copies of a template can share a value of this type, because it neither belongs to the template's tree nor
    /// changes during play.
    /// </summary>
    public static bool IsShared(Type type) =>
        type.IsPrimitive || type.IsEnum || typeof(Asset).IsAssignableFrom(type) || typeof(Delegate).IsAssignableFrom(type) || ValueText.CanRead(type)
        || (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Lazy<>));

    /// <summary>
    /// Returns the backing field of a property with automatic accessors, because direct access is much faster; null for other properties.
    /// </summary>
    private static FieldInfo? FieldBehind(PropertyInfo property) =>
        property.GetMethod?.IsDefined(typeof(CompilerGeneratedAttribute)) == true && property.SetMethod?.IsDefined(typeof(CompilerGeneratedAttribute)) != false
            ? property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic)
            : null;
}
