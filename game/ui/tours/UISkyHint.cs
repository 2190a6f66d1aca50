namespace Stellan.Beta;

/// <summary>Hides a hint in the sky of a lane's picture while a text or a balloon is shown there.</summary>
public sealed class UISkyHint : Component
{
    /// <summary>Provides the lane whose battle the picture shows.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>Shown while the sky contains neither text nor a balloon.</summary>
    [Authored(Required = true)] public SceneObject hint;

    protected override void OnLateFrame() => hint.ActiveSelf = contextHolder.GameSlot?.Manager?.Numbers.IsSkyFree != false;
}
