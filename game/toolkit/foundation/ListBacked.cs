namespace Stellan;

/// <summary>Something that shows a list for reading. Its list operations stand in <see cref="ListBackedExtensions"/>.</summary>
public interface IListBacked<T> : IReadOnlyList<T>
{
    internal List<T> Items { get; }
}
