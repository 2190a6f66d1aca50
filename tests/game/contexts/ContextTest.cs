namespace Tests.Game.Contexts;

/// <summary>Base of tests that read the game's data as screens do, by the names of a context's entries.</summary>
public abstract class ContextTest : PlaygroundTest
{
    protected static object? Read(AbstractContext context, string key)
    {
        Assert.True(context.TryGetValue(key, out object? entry), $"{context.GetType().Name} has no {key}");
        return entry is IProperty property ? property.Value : entry;
    }

    /// <summary>Reads several entries. Their names are separated by spaces.</summary>
    protected static object?[] ReadAll(AbstractContext context, string keys) => [.. keys.Split(' ').Select(k => Read(context, k))];

    protected static void Do(AbstractContext context, string action) => ((Action)context[action]!)();
}
