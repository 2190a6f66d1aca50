namespace Stellan.Beta;

public readonly record struct UICollectiblesRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The book of all heroes, a page for each race.</summary>
public sealed class UICollectiblesDisplay : AbstractUIDisplayCanvas<UICollectiblesDisplay, UICollectiblesRegistry>
{
    /// <summary>Time to see what has risen, before the next people's page.</summary>
    private const float SecondsToLook = 0.7f;

    /// <summary>Holds the page, and returns to its top with each tab.</summary>
    [Authored(Required = true)] public ScrollView scrollRect;

    /// <summary>One tab for each people, in the order of the settings.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>Shows the page's race to everything below it.</summary>
    [Authored(Required = true)] public CollectibleCollectionContextHolder raceCollectibleCollectionContextHolder;

    private bool _isRaising;

    public void OnTabClick(Race race)
    {
        raceCollectibleCollectionContextHolder.SetContext(race);
        scrollRect.StopMovement();
        scrollRect.NormalisedPosition = scrollRect.NormalisedPosition with { Y = 1 };
    }

    /// <summary>Raises all that can rise: first on the open page, then people after people, each before the player's eyes.</summary>
    public void RaiseAll()
    {
        if (IsActive && !_isRaising) StartRoutine(RaisePeoples());
    }

    private IEnumerator<Wait?> RaisePeoples()
    {
        _isRaising = true;
        foreach (var tab in tabGroup.Buttons.OrderBy(static t => t.state != TabButton.State.Selected))
        {
            if (!IsActive || tab.Owner.Get<CollectibleCollectionContextHolder>()?.Collection is not { CanLevelUp: true } people) continue;
            tabGroup.OnTabSelected(tab);
            people.LeveUpAll();
            while (people.IsRising) yield return null;
            yield return Wait.RealSeconds(SecondsToLook);
            // It was told why.
            if (people.CanLevelUp) break;
        }
        _isRaising = false;
    }

    protected override void ConstructDisplay() => launchAction += () =>
    {
        _isRaising = false;
        // A tab that is chosen already says nothing, and the page would stay as it was left.
        tabGroup.OnTabSelected(null);
        tabGroup.Select(0);
    };
}
