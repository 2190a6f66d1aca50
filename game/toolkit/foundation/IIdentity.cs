/// <summary>Anything that is told apart by an id: a text, a 32-bit int or a 128-bit identifier.</summary>
public interface IIdentity<out T>
{
    T ID { get; }
}

/// <summary>The common kind: told apart by a text.</summary>
public interface IStringIdentity : IIdentity<string>;

/// <summary>Compares by id. A missing identity on either side is never the same.</summary>
public static class IIdentityExtensions
{
    public static bool Is<T>(this IIdentity<T>? identity, IIdentity<T>? other) =>
        identity != null && other != null && EqualityComparer<T>.Default.Equals(identity.ID, other.ID);

    public static bool Is(this IIdentity<string>? identity, string? id) => identity != null && identity.ID == id;

    public static bool Is(this IIdentity<int>? identity, int id) => identity != null && identity.ID == id;
}
