namespace Bench;

/// <summary>Marks a static method without arguments as a bench. It prints its figures by <see cref="Figures"/>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BenchAttribute(string name) : Attribute
{
    public string Name => name;
}
