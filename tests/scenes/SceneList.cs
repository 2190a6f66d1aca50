/*
 * Finds by reflection, once, the concrete test scenes of this assembly with a public constructor
 * without arguments, and creates a new one on request.
 */
namespace Scenes;

/// <summary>All scenes of the browser, by name.</summary>
public static class SceneList
{
    public static IReadOnlyList<Type> All { get; } = typeof(SceneList).Assembly.GetTypes()
        .Where(t => t.IsSubclassOf(typeof(TestScene)) && !t.IsAbstract && t.GetConstructor(Type.EmptyTypes) != null)
        .OrderBy(t => t.Name, StringComparer.Ordinal)
        .ToList();

    public static TestScene Open(Type type) => (TestScene)Activator.CreateInstance(type)!;
}
