using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Reads and writes one property of one type as up to four numbers or a text, without reflection at each call.</summary>
internal abstract class AnimatedMember
{
    private static readonly ConcurrentDictionary<(Type, string), AnimatedMember?> Known = new();

    /// <summary>Whether relative key values are multiplied with the resting value instead of added to it.</summary>
    public bool Multiplies { get; private init; }

    /// <summary>Whether the value jumps at each key instead of moving smoothly, as flags, sprites and texts do.</summary>
    public abstract bool IsStepped { get; }

    /// <summary>
    /// Finds the property on the object, its transform or a component; <paramref name="holder"/> is the one that has it. Returns null when
    /// none has it.
    /// </summary>
    public static AnimatedMember? Find(SceneObject target, string name, out object holder)
    {
        int dot = name.IndexOf('.');
        holder = target;
        if (dot < 0 && Of(target.GetType(), name) is { } ofObject) return ofObject;
        holder = target.Transform;
        if ((dot < 0 || name.StartsWith("Transform.", StringComparison.Ordinal)) && Of(holder.GetType(), name[(dot + 1)..]) is { } ofTransform) return ofTransform;
        foreach (var component in target.Components)
        {
            var type = component.GetType();
            if (dot >= 0 && !IsNamed(type, name.AsSpan(0, dot))) continue;
            if (Of(type, name[(dot + 1)..]) is not { } member) continue;
            holder = component;
            return member;
        }
        return null;
    }

    public abstract Vector4 Read(object holder);

    public abstract void Write(object holder, Vector4 value);

    /// <summary>Whether the value can't be expressed in numbers: a sprite or a text.</summary>
    public abstract bool IsWhole { get; }

    public abstract object? Save(object holder);

    public abstract void Restore(object holder, object? saved);

    public abstract void WriteText(object holder, string text);

    /// <summary>
    /// Returns the key's value with a number for each axis of the property. A single number applies to all axes (of a rotation: to the Z
    /// axis); axes that a longer value leaves out get <paramref name="open"/>.
    /// </summary>
    public abstract Vector4 Complete(in AnimationKey key, float open);

    private static AnimatedMember? Of(Type type, string name) => Known.GetOrAdd((type, name), static key =>
    {
        var property = key.Item1.GetProperty(key.Item2, BindingFlags.Instance | BindingFlags.Public);
        if (property is not { CanRead: true, SetMethod.IsPublic: true } || !AnimatedValue.IsKnown(property.PropertyType)) return null;
        var type = typeof(Property<,>).MakeGenericType(key.Item1, property.PropertyType);
        return (AnimatedMember)Activator.CreateInstance(type, property)!;
    });

    private static bool IsNamed(Type? type, ReadOnlySpan<char> name)
    {
        for (; type != null && type != typeof(Component); type = type.BaseType)
            if (name.SequenceEqual(type.Name)) return true;
        return false;
    }

    private sealed class Property<THolder, T> : AnimatedMember where THolder : class
    {
        private readonly Func<THolder, T> _get;
        private readonly Action<THolder, T> _set;
        private readonly AnimatedValue<T> _value = AnimatedValue.Of<T>();
        private readonly Func<Vector4, T> _fromNumbers = AnimatedValue.Of<T>().FromNumbers;

        public Property(PropertyInfo property)
        {
            _get = property.GetMethod!.CreateDelegate<Func<THolder, T>>();
            _set = property.SetMethod!.CreateDelegate<Action<THolder, T>>();
            Multiplies = typeof(T) == typeof(Colour) || property.Name is "Scale" or "Alpha";
        }

        public override bool IsStepped => _value.IsStepped;

        public override bool IsWhole => _value.Numbers == 0;

        public override Vector4 Read(object holder) => _value.ToNumbers(_get((THolder)holder));

        // Runs thousands of times per frame. The unchecked cast is safe, because the member was chosen by the holder's type.
        public override void Write(object holder, Vector4 value) => _set(Unsafe.As<THolder>(holder), _fromNumbers(value));

        public override object? Save(object holder) => _get((THolder)holder);

        public override void Restore(object holder, object? saved) => _set((THolder)holder, (T)saved!);

        public override void WriteText(object holder, string text) => _set((THolder)holder, _value.FromText(text));

        public override Vector4 Complete(in AnimationKey key, float open)
        {
            if (key.Numbers == 1 && _value.Numbers > 1)
                return typeof(T) == typeof(Quaternion) ? new Vector4(0, 0, key.Value.X, 0) : new Vector4(key.Value.X);
            var value = key.Value;
            for (int i = key.Numbers; i < _value.Numbers; i++) value[i] = open;
            return value;
        }
    }
}
