using Corvane.EngineTools.SceneObjectBankSystem;

namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>A plain animated view of a character; battles have their own.</summary>
public sealed class CharacterGameObject : AbstractGameObjectController<CharacterGameObject>
{
    /// <summary>Moves it.</summary>
    [Authored] public Animator? animator;

    public Animator? Animator => animator;

    protected override ISceneObjectPool<CharacterGameObject> GetSceneObjectPool() => CharacterGameObjectBank.Instance;
}

public sealed class CharacterGameObjectBank : AbstractSceneObjectBank<CharacterGameObjectBank, CharacterGameObject>;
