using Corvane.EngineTools.VisualDirectionSystem;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>What it looks like while it fights.</summary>
public sealed partial class CharacterGameObject
{
    /// <summary>The animator's layer of actions.</summary>
    private const int ActionLayer = 1;

    private static readonly int HitHash = Animator.HashOf("Hit"), VictoryHash = Animator.HashOf("Victory");

    public Animator Animator => animator;

    public bool IsVisible
    {
        get => animator.GetBool(CharacterAnimatorHash.GetHashId(CharacterAnimatorHash.SpecialNames.IsVisible));
        set => animator.SetBool(CharacterAnimatorHash.GetHashId(CharacterAnimatorHash.SpecialNames.IsVisible), value);
    }

    /// <summary>The speed of its lane; 1 outside a battle.</summary>
    public float SlotTimeScale => isLive && HasAI && genericMode?.Slot is { } slot ? slot.TimeScale : 1;

    /// <summary>How fast it moves and recovers. What is set is multiplied by the lane's speed.</summary>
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

    /// <summary>Until it is told to do something else.</summary>
    public void Cheer() => PlayAnimation(VictoryHash);

    /// <summary>What it is doing now, and how far it is.</summary>
    public AnimationStateInfo GetStateInfo() => animator.GetState(ActionLayer);

    public void PlayParticleAtCenter(IParticleGameObject prefab, Vector3 scaleBase, float scaleFactor) => prefab.Spawn(ParticlePosition, !isPlayerCharacter, scaleBase, scaleFactor);

    public void PlayParticleAtPivot(IParticleGameObject prefab, Vector3 scaleBase, float scaleFactor) => prefab.Spawn(Pivot.WorldPosition, !isPlayerCharacter, scaleBase, scaleFactor);
}
