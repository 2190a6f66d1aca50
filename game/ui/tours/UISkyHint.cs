namespace Stellan.Beta;

/// <summary>A hint in the sky of a lane's picture gives way to what is said there.</summary>
public sealed class UISkyHint : Component
{
    /// <summary>The lane whose battle the picture shows.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>It shows while nothing is said in the sky.</summary>
    [Authored(Required = true)] public SceneObject hint;

    protected override void OnLateFrame() => hint.ActiveSelf = contextHolder.GameSlot?.Manager?.Numbers.IsSkyFree != false;
}
