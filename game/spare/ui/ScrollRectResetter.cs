namespace Stellan.Beta;

/// <summary>Scrolls a list to the same position each time it is shown.</summary>
public sealed class ScrollRectResetter : Component
{
    /// <summary>The list. If it is left out, the one on the same object is used.</summary>
    [Authored] public ScrollView? scrollRect;

    /// <summary>Horizontal position: 0 is the left end, 1 the right one.</summary>
    [Authored] public float horizontalNormalizedPosition;

    /// <summary>Vertical position: 0 is the lower end, 1 the upper one.</summary>
    [Authored] public float verticalNormalizedPosition = 1;

    protected override void OnReset() => scrollRect ??= Get<ScrollView>();

    protected override void OnEnable()
    {
        if (scrollRect!.IsVertical) scrollRect.NormalisedPosition = scrollRect.NormalisedPosition with { Y = verticalNormalizedPosition };
        if (scrollRect.IsHorizontal) scrollRect.NormalisedPosition = scrollRect.NormalisedPosition with { X = horizontalNormalizedPosition };
    }
}
