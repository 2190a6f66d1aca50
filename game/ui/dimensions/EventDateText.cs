namespace Stellan.Beta;

/// <summary>Shows how long an event's world stays open.</summary>
public sealed class EventDateText : Component
{
    /// <summary>Shows the remaining time.</summary>
    [Authored(Required = true)] public UntilChip label;

    /// <summary>Whether the special world is meant, instead of the running event's.</summary>
    [Authored] public bool isSpecial;

    protected override void OnEnable()
    {
        var module = ProjectManager.I.Dimension;
        label.Show(isSpecial ? module.SpecialDescription : module.ActiveEventDescription);
    }
}
