namespace Stellan.Beta;

public readonly record struct UICollectiblesRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The codex of all heroes, with a page for each race.</summary>
public sealed class UICollectiblesDisplay : AbstractUIDisplayCanvas<UICollectiblesDisplay, UICollectiblesRegistry>
{
    /// <summary>Contains the page. Scrolls back to the top whenever a tab is chosen.</summary>
    [Authored(Required = true)] public ScrollView scrollRect;

    /// <summary>The tabs, one for each race, in the order of the settings.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>Provides the page's race to everything below it.</summary>
    [Authored(Required = true)] public CollectibleCollectionContextHolder raceCollectibleCollectionContextHolder;

    public void OnTabClick(Race race)
    {
        raceCollectibleCollectionContextHolder.SetContext(race);
        scrollRect.StopMovement();
        scrollRect.NormalisedPosition = scrollRect.NormalisedPosition with { Y = 1 };
    }

    protected override void ConstructDisplay() => launchAction += () =>
    {
        // A tab that is already chosen reports nothing, so the page would stay as the player left it.
        tabGroup.OnTabSelected(null);
        tabGroup.Select(0);
    };
}
