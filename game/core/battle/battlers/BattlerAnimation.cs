using Corvane.EngineTools.VisualDirectionSystem;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>Animations and particles of a fighter.</summary>
public sealed partial class CharacterGameObject
{
    /// <summary>Index of the animator's layer that plays actions.</summary>
    private const int ActionLayer = 1;

    private static readonly int HitHash = Animator.HashOf("Hit"), VictoryHash = Animator.HashOf("Victory");

    public Animator Animator => animator;

    public bool IsVisible
    {
        get => animator.GetBool(CharacterAnimatorHash.GetHashId(CharacterAnimatorHash.SpecialNames.IsVisible));
        set => animator.SetBool(CharacterAnimatorHash.GetHashId(CharacterAnimatorHash.SpecialNames.IsVisible), value);
    }

    /// <summary>Time scale of the fighter's lane; 1 outside a battle.</summary>
    public float SlotTimeScale => isLive && HasAI && genericMode?.Slot is { } slot ? slot.TimeScale : 1;

    /// <summary>Speed of the fighter's animations and cooldowns. The setter multiplies its value by the lane's time scale.</summary>
    public float SpeedFactor
    {
        get => animator.GetFloat(CharacterAnimatorHash.GetHashId(CharacterAnimatorHash.SpecialNames.Speed));
        set => animator.SetFloat(CharacterAnimatorHash.GetHashId(CharacterAnimatorHash.SpecialNames.Speed), SlotTimeScale * value);
    }

    public void ResetSpeedFactor() => SpeedFactor = isPlayerCharacter && HasAI && genericMode?.StageLevel is { } stageLevel ? stageLevel.PlayerSpeedFactor : 1;

    public void ResetAnimation() => ResetSpeedFactor();

    public void PlayAnimation(string stateName, float normalizedTime) => PlayAnimation(Animator.HashOf(stateName), normalizedTime);

    public void PlayAnimation(int stateId, float normalizedTime)
    {
        if (Go.IsActive) animator.Play(stateId, ActionLayer, normalizedTime);
    }

    public void PlayAnimation(int stateId)
    {
        if (Go.IsActive) animator.Play(stateId);
    }

    public void PlayAnimation(CharacterAnimatorHash.SpecialNames name) => PlayAnimation(CharacterAnimatorHash.GetHashId(name));

    public void Flinch() => animator.SetTrigger(HitHash);

    /// <summary>Plays the victory animation until another one is started.</summary>
    public void Cheer() => PlayAnimation(VictoryHash);

    /// <summary>Returns the current action's animation and how far it has played.</summary>
    public AnimationStateInfo GetStateInfo() => animator.GetState(ActionLayer);

    public void PlayParticleAtCenter(IParticleGameObject prefab, Vector3 scaleBase, float scaleFactor) => prefab.Spawn(ParticlePosition, !isPlayerCharacter, scaleBase, scaleFactor);

    public void PlayParticleAtPivot(IParticleGameObject prefab, Vector3 scaleBase, float scaleFactor) => prefab.Spawn(Pivot.WorldPosition, !isPlayerCharacter, scaleBase, scaleFactor);
}
