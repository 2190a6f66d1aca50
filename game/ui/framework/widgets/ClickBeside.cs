namespace Stellan.Beta;

/// <summary>Behind a popup's paper: a click there is one on the popup's ×. What wants an answer has no ×, and stays.</summary>
public sealed class ClickBeside : Component, IClickHandler
{
    public void OnClick(PointerEvent e)
    {
        foreach (string paper in (ReadOnlySpan<string>)["Window/Header/Close", "Window/Close"])
            Owner.Parent?.Find(paper)?.Get<Button>()?.Submit();
    }
}
