/*
 * Send looks up the method for each component's type through Find, which searches by reflection
 * once and leaves the result in Known, then invokes it with or without the text. Reaches uses the
 * same lookup to tell whether a call would find a method.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Calls a method by name on the components of an object.</summary>
internal static class AnimationCall
{
    /// <summary>
    /// Null is stored too, so a type without the method isn't searched again.
    /// </summary>
    private static readonly ConcurrentDictionary<(Type, string), (MethodInvoker Invoker, bool TakesText)?> Known = new();

    /// <summary>
    /// Calls the method on every component that has it, enabled or not. When one component throws, the others are still called.
    /// </summary>
    public static void Send(SceneObject owner, string method, string text)
    {
        // Counts by index, because a called method may change the component list during the loop.
        for (int i = 0; i < owner.Components.Count; i++)
        {
            var component = owner.Components[i];
            if (!component.Exists || Known.GetOrAdd((component.GetType(), method), Find) is not var (invoker, takesText)) continue;
            try
            {
                if (takesText) invoker.Invoke(component, text);
                else invoker.Invoke(component);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"{component}.{method}");
            }
        }
    }

    public static bool Reaches(SceneObject owner, string method) =>
        owner.Components.Any(component => Known.GetOrAdd((component.GetType(), method), Find) != null);

    /// <summary>
    /// Walks from the component's own type up to, but not including, Component. DeclaredOnly at
    /// each level also finds private methods of base classes. The nearest type wins, and within one
    /// type the overload with a text: a derived Hit() is chosen before a base Hit(string).
    /// </summary>
    private static (MethodInvoker, bool)? Find((Type Type, string Method) key)
    {
        const BindingFlags flags = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var type = key.Type; type != null && type != typeof(Component); type = type.BaseType)
        {
            if (type.GetMethod(key.Method, flags, [typeof(string)]) is { } withText) return (MethodInvoker.Create(withText), true);
            if (type.GetMethod(key.Method, flags, Type.EmptyTypes) is { } bare) return (MethodInvoker.Create(bare), false);
        }
        return null;
    }
}
