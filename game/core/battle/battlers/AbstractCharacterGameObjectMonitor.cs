using Corvane.EngineTools.Components;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>What a monitor keeps for one fighter.</summary>
public interface ICharacterGameObjectMonitorData : IDisposable
{
    void Update();
}

/// <summary>Keeps something on the screen for each registered fighter and moves it along with the fighter.</summary>
public abstract class AbstractCharacterGameObjectMonitor<T, TData, TRequest> : AbstractSingleton<T>
    where T : AbstractCharacterGameObjectMonitor<T, TData, TRequest>
    where TData : struct, ICharacterGameObjectMonitorData
{
    private readonly Dictionary<CharacterGameObject, TData> _registry = [];

    public IReadOnlyDictionary<CharacterGameObject, TData> Registry => _registry;

    /// <summary>Starts to monitor a fighter. A second request for the same fighter is ignored.</summary>
    public void Register(CharacterGameObject character, TRequest request)
    {
        if (!_registry.ContainsKey(character) && Validate(request)) _registry.Add(character, CreateData(character, request));
    }

    public void Unregister(CharacterGameObject character)
    {
        if (!_registry.Remove(character, out var data)) return;
        data.Dispose();
    }

    public void Clear()
    {
        foreach (var character in _registry.Keys.ToArray()) Unregister(character);
    }

    protected abstract bool Validate(TRequest request);

    protected abstract TData CreateData(CharacterGameObject character, TRequest request);

    protected override void OnAwakeRoutine()
    {
        Listen<CharacterGameObjectDestroyedEvent>(OnDestroyed);
        OnLateUpdateDelegate += () =>
        {
            foreach (var data in _registry.Values) data.Update();
        };
    }

    private bool OnDestroyed(CharacterGameObjectDestroyedEvent e)
    {
        Unregister(e.GameObject);
        return true;
    }
}
