/*
 * Pairs a string key with a typed value, so that code can read different types alike through
 * IKeyValue. The pairs are structs with writable fields: converting one to the interface boxes a
 * copy, which doesn't follow later changes to the variable. Value also boxes booleans and numbers
 * on each read.
 */
namespace Corvane.EngineTools;

public interface IKeyValue
{
    string Key { get; }

    object? Value { get; }
}

public struct KeyedBoolean(string key, bool value) : IKeyValue
{
    public string key = key;
    public bool value = value;

    readonly string IKeyValue.Key => key;
    readonly object? IKeyValue.Value => value;
}

public struct KeyedFloat(string key, float value) : IKeyValue
{
    public string key = key;
    public float value = value;

    readonly string IKeyValue.Key => key;
    readonly object? IKeyValue.Value => value;
}

public struct KeyedInteger(string key, int value) : IKeyValue
{
    public string key = key;
    public int value = value;

    readonly string IKeyValue.Key => key;
    readonly object? IKeyValue.Value => value;
}

public struct KeyedString(string key, string? value) : IKeyValue
{
    public string key = key;
    public string? value = value;

    readonly string IKeyValue.Key => key;
    readonly object? IKeyValue.Value => value;
}
