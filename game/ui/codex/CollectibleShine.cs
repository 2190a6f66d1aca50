namespace Stellan.Beta;

/// <summary>Lets an entry shine when it has risen.</summary>
public sealed class CollectibleShine : Component, IPingReceiver
{
    /// <summary>The entry whose rise it follows.</summary>
    [Authored(Required = true)] public CollectibleContextHolder contextHolder;

    /// <summary>Shines with "Invoke Trigger".</summary>
    [Authored(Required = true)] public Animator animator;

    protected override void OnEnable() => this.Listen<CollectibleLevelUpEvent>(OnLevelUp);

    private bool OnLevelUp(CollectibleLevelUpEvent message)
    {
        if (contextHolder.Collectible?.Id != message.CollectibleId) return false;
        animator.SetTrigger("Invoke Trigger");
        return true;
    }
}
