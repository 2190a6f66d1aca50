namespace Stellan.Beta;

/// <param name="Prefab">Template of the screen.</param>
/// <param name="callback">Called with the chosen hero, or with null to free the place. Without it, the heroes can only be viewed.</param>
/// <param name="occupant">The hero who has the place now.</param>
public readonly record struct UIRoguelikeRosterRegistry(SceneObject Prefab, Action<RoguelikeCharacterSaveData?>? callback = null, RoguelikeCharacterSaveData? occupant = null) : IUICanvasRegistry;

/// <summary>Lists all heroes of a run with their remaining health. One of them can be chosen for a place of the party.</summary>
public sealed class UIRoguelikeRosterDisplay : AbstractUIDisplayCanvas<UIRoguelikeRosterDisplay, UIRoguelikeRosterRegistry>
{
    /// <summary>The titles for viewing the heroes and for choosing one.</summary>
    [Authored(Required = true)] public RectShape rosterTitle, selectTitle;

    /// <summary>Contains a row for each hero of the run.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>The rows, one for each hero that a run can have.</summary>
    [Authored] public UIRoguelikeCharacterRoster[] residents = [];

    /// <summary>Contains the button that frees the place. Shown only while the place has a hero.</summary>
    [Authored(Required = true)] public RectShape bottom;

    /// <summary>The screen's paper, which is shorter while there is nothing below the list.</summary>
    [Authored(Required = true)] public RectShape window;

    private float scrollViewBottom, height;

    /// <summary>Whether a hero is being chosen. If not, the heroes can only be viewed.</summary>
    public bool IsPicker => Registry.callback != null;

    private RectShape ScrollRect => (RectShape)scrollView.Transform;

    /// <summary>Chooses the hero, unless they have fallen.</summary>
    public void OnCharacterClick(RoguelikeCharacterSaveData data)
    {
        if (!IsActive || !IsPicker) return;
        if (!data.IsStanding())
        {
            UIMessageOverlay.ShowRefusal(SettingHub.I.roguelike.partyUnavailableMessageKey);
            return;
        }
        IsActive = false;
        Registry.callback!(data);
    }

    public void OnEmptyClick()
    {
        if (!IsActive) return;
        IsActive = false;
        Registry.callback?.Invoke(null);
    }

    protected override void ConstructDisplay()
    {
        initializeAction += () =>
        {
            scrollViewBottom = ScrollRect.LowerLeftOffset.Y;
            height = window.Size.Y;
        };
        launchAction += Launch;
    }

    /// <summary>
    /// Sorts the party's heroes first and the fallen last, and the others by tier, grade and level, beginning with the highest. Of equal
    /// heroes, the one with the lowest score comes first.
    /// </summary>
    private static int Compare(RoguelikeCharacterSaveData a, RoguelikeCharacterSaveData b)
    {
        var module = ProjectManager.I.Roguelike;
        int order = module.HasCharacterParty(b).CompareTo(module.HasCharacterParty(a));
        if (order == 0) order = b.IsStanding().CompareTo(a.IsStanding());
        if (order != 0 || a.Find() is not { } x || b.Find() is not { } y) return order;
        order = y.Tier!.level.CompareTo(x.Tier!.level);
        if (order == 0) order = y.Grade.CompareTo(x.Grade);
        if (order == 0) order = y.Level.CompareTo(x.Level);
        return order != 0 ? order : x.BattleScore.CompareTo(y.BattleScore);
    }

    private void Launch()
    {
        bool hasOccupant = IsPicker && Registry.occupant != null;
        rosterTitle.Owner.ActiveSelf = !IsPicker;
        selectTitle.Owner.ActiveSelf = IsPicker;
        bottom.Owner.ActiveSelf = hasOccupant;
        ScrollRect.LowerLeftOffset = ScrollRect.LowerLeftOffset with { Y = hasOccupant ? scrollViewBottom : 0 };
        window.Size = window.Size with { Y = hasOccupant ? height : height - scrollViewBottom };

        var heroes = ProjectManager.I.Roguelike.Roster!.Where(c => c.IsTaken() && !(hasOccupant && c.id == Registry.occupant!.id)).OfType<RoguelikeCharacterSaveData>().ToList();
        heroes.Sort(Compare);
        for (int i = 0; i < residents.Length; i++)
        {
            if (i < heroes.Count) residents[i].Activate(heroes[i]);
            else residents[i].Deactivate();
        }
        scrollView.NormalisedPosition = scrollView.NormalisedPosition with { Y = 1 };
    }
}
