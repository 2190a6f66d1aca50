namespace Stellan;

/// <summary>Something that can be read as a list. <see cref="ListBackedExtensions"/> contains further list operations for it.</summary>
public interface IListBacked<T> : IReadOnlyList<T>
{
    internal List<T> Items { get; }
}
