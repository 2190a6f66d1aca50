namespace Stellan.Beta;

public readonly record struct UICollectiblesRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The book of all heroes, a page for each race.</summary>
public sealed class UICollectiblesDisplay : AbstractUIDisplayCanvas<UICollectiblesDisplay, UICollectiblesRegistry>
{
    /// <summary>Scrolls the page.</summary>
    [Authored(Required = true)] public ScrollView scrollRect;

    /// <summary>One tab a race.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>Shows the page's race to everything below it.</summary>
    [Authored(Required = true)] public CollectibleCollectionContextHolder raceCollectibleCollectionContextHolder;

    public void OnTabClick(Race race)
    {
        raceCollectibleCollectionContextHolder.SetContext(race);
        scrollRect.StopMovement();
        scrollRect.NormalisedPosition = scrollRect.NormalisedPosition with { Y = 1 };
    }

    protected override void ConstructDisplay() => launchAction += () =>
    {
        // A tab that is chosen already says nothing, and the page would stay as it was left.
        tabGroup.OnTabSelected(null);
        tabGroup.Select(0);
    };
}
