namespace Corvane.EngineTools;

/// <summary>Two integers, such as a position on a grid.</summary>
public readonly record struct Vector2Int(int X, int Y)
{
    public static Vector2Int operator +(Vector2Int a, Vector2Int b) => new(a.X + b.X, a.Y + b.Y);

    public static implicit operator Vector2(Vector2Int value) => new(value.X, value.Y);
}

/// <summary>Three integers, such as a position in a grid.</summary>
public readonly record struct Vector3Int(int X, int Y, int Z)
{
    public static Vector3Int operator +(Vector3Int a, Vector3Int b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);

    public static implicit operator Vector3(Vector3Int value) => new(value.X, value.Y, value.Z);
}
