namespace Stellan.Beta;

public readonly record struct UICollectiblesRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The codex of all heroes, with a page for each race.</summary>
public sealed class UICollectiblesDisplay : AbstractUIDisplayCanvas<UICollectiblesDisplay, UICollectiblesRegistry>
{
    /// <summary>Time, in real seconds, for which the raised entries are shown before the next race's page opens.</summary>
    private const float SecondsToLook = 0.7f;

    /// <summary>Contains the page. Scrolls back to the top whenever a tab is chosen.</summary>
    [Authored(Required = true)] public ScrollView scrollRect;

    /// <summary>The tabs, one for each race, in the order of the settings.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>Provides the page's race to everything below it.</summary>
    [Authored(Required = true)] public CollectibleCollectionContextHolder raceCollectibleCollectionContextHolder;

    private bool _isRaising;

    public void OnTabClick(Race race)
    {
        raceCollectibleCollectionContextHolder.SetContext(race);
        scrollRect.StopMovement();
        scrollRect.NormalisedPosition = scrollRect.NormalisedPosition with { Y = 1 };
    }

    /// <summary>Raises all entries that can rise, first on the open page and then race by race. Each page is shown meanwhile.</summary>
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
            // The player has been told why the remaining entries can't rise.
            if (people.CanLevelUp) break;
        }
        _isRaising = false;
    }

    protected override void ConstructDisplay() => launchAction += () =>
    {
        _isRaising = false;
        // A tab that is already chosen reports nothing, so the page would stay as the player left it.
        tabGroup.OnTabSelected(null);
        tabGroup.Select(0);
    };
}
