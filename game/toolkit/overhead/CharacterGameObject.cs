using Corvane.EngineTools.SceneObjectBankSystem;

namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>A simple animated view of a character. Battles have their own class for fighters.</summary>
public sealed class CharacterGameObject : AbstractGameObjectController<CharacterGameObject>
{
    /// <summary>Plays the character's animations.</summary>
    [Authored] public Animator? animator;

    public Animator? Animator => animator;

    protected override ISceneObjectPool<CharacterGameObject> GetSceneObjectPool() => CharacterGameObjectBank.Instance;
}

public sealed class CharacterGameObjectBank : AbstractSceneObjectBank<CharacterGameObjectBank, CharacterGameObject>;
