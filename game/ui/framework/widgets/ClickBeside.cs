namespace Stellan.Beta;

/// <summary>
/// Lies behind a popup's paper and closes the popup when it is clicked, by pressing the ×. Popups that need an answer have no ×, so they
/// stay open.
/// </summary>
public sealed class ClickBeside : Component, IClickHandler
{
    public void OnClick(PointerEvent e)
    {
        foreach (string paper in (ReadOnlySpan<string>)["Window/Header/Close", "Window/Close"])
            Owner.Parent?.Find(paper)?.Get<Button>()?.Submit();
    }
}
