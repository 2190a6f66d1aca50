/// <summary>Something with an id: a text, a 32-bit integer or a 128-bit identifier.</summary>
public interface IIdentity<out T>
{
    T ID { get; }
}

/// <summary>Something with a text as its id.</summary>
public interface IStringIdentity : IIdentity<string>;

/// <summary>Compares identities by their ids. A missing identity never equals another one.</summary>
public static class IIdentityExtensions
{
    public static bool Is<T>(this IIdentity<T>? identity, IIdentity<T>? other) =>
        identity != null && other != null && EqualityComparer<T>.Default.Equals(identity.ID, other.ID);

    public static bool Is(this IIdentity<string>? identity, string? id) => identity != null && identity.ID == id;

    public static bool Is(this IIdentity<int>? identity, int id) => identity != null && identity.ID == id;
}
