/*
 * Announces a fighter's return to the pool, then clears its state machine, effects and battle
 * data.
 */
using Corvane.EngineTools.SceneObjectBankSystem;
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>The pool of fighters.</summary>
public sealed class CharacterGameObjectBank : AbstractSceneObjectBank<CharacterGameObjectBank, CharacterGameObject>, IPingSender
{
    protected override void OnReleaseInstance(CharacterGameObject instance)
    {
        PingSystem.Ping(this, new CharacterGameObjectReleasedEvent(instance));
        // Does nothing after CharacterGameObject.Release, which has already set CharacterAI to
        // null.
        instance.DisposeAI();
        if (instance.HasEffects) instance.InitializeEffects();
        instance.ForgetBattle();
        base.OnReleaseInstance(instance);
    }
}
