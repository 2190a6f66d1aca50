namespace Stellan;

/// <summary>A part of something larger, owned by it for its whole life.</summary>
public abstract class AbstractModule<T>(T owner)
{
    protected T Owner => owner;

    public abstract void Initialize();

    /// <summary>Undoes what <see cref="Initialize"/> did.</summary>
    public abstract void Deinitialize();
}
