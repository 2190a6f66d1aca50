namespace Stellan.Beta;

/// <summary>Lets an entry of the codex shine when it has gained a level.</summary>
public sealed class CollectibleShine : Component, IPingReceiver
{
    /// <summary>The entry that shines.</summary>
    [Authored(Required = true)] public CollectibleContextHolder contextHolder;

    /// <summary>Lets the entry shine, started by "Invoke Trigger".</summary>
    [Authored(Required = true)] public Animator animator;

    protected override void OnEnable() => this.Listen<CollectibleLevelUpEvent>(OnLevelUp);

    private bool OnLevelUp(CollectibleLevelUpEvent message)
    {
        if (contextHolder.Collectible?.Id != message.CollectibleId) return false;
        animator.SetTrigger("Invoke Trigger");
        return true;
    }
}
