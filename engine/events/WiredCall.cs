using System.Collections.Concurrent;
using System.Globalization;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>
/// A call that a content file has wired to an event. Each copy of a template has its own calls, aimed at its own objects. If a class is
/// given, the call goes to the nearest component of that class, on the target object or above it, at the time of the call.
/// </summary>
internal sealed class WiredCall(object target, Type? above, WiredMethod method, object?[] arguments)
{
    public object Target => target;

    public WiredCall For(CopyMap copies) =>
        new(copies.Value(target)!, above, method, Array.ConvertAll(arguments, a => a is SceneObject or Component or Transform ? copies.Value(a) : a));

    public void Invoke(object? value) => method.Invoke(above == null ? target : FindAbove((SceneObject)target, above), value, arguments);

    private static Component FindAbove(SceneObject from, Type type)
    {
        for (var o = from; o != null; o = o.Parent)
            foreach (var component in o.Components)
                if (component.Exists && type.IsInstanceOfType(component)) return component;
        throw new InvalidOperationException($"No {type.Name} on this object or above it");
    }
}

/// <summary>
/// A method that events call, and which of its parameters take the event's value. The call is compiled at its first use, once for all
/// content files.
/// </summary>
internal sealed class WiredMethod
{
    /// <summary>Placeholder for the event's value among the arguments.</summary>
    public static readonly object EventValue = new();

    private static readonly ConcurrentDictionary<(MethodInfo, Type?, int), WiredMethod> Known = new();

    private readonly MethodInfo _method;
    private readonly Type? _valueType;
    private readonly int _takesValue;
    private Action<object, object?, object?[]>? _call;

    private WiredMethod(MethodInfo method, Type? valueType, int takesValue) => (_method, _valueType, _takesValue) = (method, valueType, takesValue);

    public static WiredMethod Of(MethodInfo method, Type? valueType, object?[] arguments)
    {
        int takesValue = 0;
        for (int i = 0; i < arguments.Length; i++)
            if (arguments[i] == EventValue) takesValue |= 1 << i;
        return Known.GetOrAdd((method, takesValue == 0 ? null : valueType, takesValue), static key => new WiredMethod(key.Item1, key.Item2, key.Item3));
    }

    public void Invoke(object target, object? value, object?[] arguments) => (_call ??= Compile())(target, value, arguments);

    private Action<object, object?, object?[]> Compile()
    {
        var target = Expression.Parameter(typeof(object));
        var value = Expression.Parameter(typeof(object));
        var arguments = Expression.Parameter(typeof(object[]));
        var passed = _method.GetParameters().Select((parameter, i) => (_takesValue & (1 << i)) != 0
            ? Converted(value, _valueType!, parameter.ParameterType)
            : Expression.Convert(Expression.ArrayIndex(arguments, Expression.Constant(i)), parameter.ParameterType));
        var call = Expression.Call(Expression.Convert(target, _method.DeclaringType!), _method, passed);
        return Expression.Lambda<Action<object, object?, object?[]>>(Expression.Block(typeof(void), call), target, value, arguments).Compile();
    }

    private static Expression Converted(Expression value, Type from, Type to)
    {
        if (to == typeof(string) && from != typeof(string))
            return Expression.Call(typeof(Convert), nameof(Convert.ToString), null, value, Expression.Constant(CultureInfo.InvariantCulture, typeof(IFormatProvider)));
        Expression typed = Expression.Convert(value, from);
        return to == from ? typed : Expression.Convert(typed, to);
    }
}
