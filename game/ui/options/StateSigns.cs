namespace Stellan.Beta;

/// <summary>Shows the child that bears a state's name, and none of the others.</summary>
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
