namespace Stellan.Beta;

/// <summary>Shows the child that is named after a state, and hides all others.</summary>
public sealed class StateSigns : Component
{
    private string? _shown;

    public void Show(string state)
    {
        if (_shown == state) return;
        _shown = state;
        foreach (var child in Owner.Children) child.ActiveSelf = child.Name == state;
    }
}
