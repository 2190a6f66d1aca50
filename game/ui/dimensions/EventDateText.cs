namespace Stellan.Beta;

/// <summary>Tells how long an event's world stays open.</summary>
public sealed class EventDateText : Component
{
    /// <summary>Gets the time that is left.</summary>
    [Authored(Required = true)] public UntilChip label;

    /// <summary>Of the special world; else of the running event's.</summary>
    [Authored] public bool isSpecial;

    protected override void OnEnable()
    {
        var module = ProjectManager.I.Dimension;
        label.Show(isSpecial ? module.SpecialDescription : module.ActiveEventDescription);
    }
}
