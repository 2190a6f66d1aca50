namespace Stellan.Beta;

/// <param name="Prefab">Its template.</param>
/// <param name="callback">Gets the one who was chosen, or none; without it heroes are only looked at.</param>
/// <param name="occupant">Who has the place now.</param>
public readonly record struct UIRoguelikeRosterRegistry(SceneObject Prefab, Action<RoguelikeCharacterSaveData?>? callback = null, RoguelikeCharacterSaveData? occupant = null) : IUICanvasRegistry;

/// <summary>All who came along, with the health that is left. One can be chosen for a place of the party.</summary>
public sealed class UIRoguelikeRosterDisplay : AbstractUIDisplayCanvas<UIRoguelikeRosterDisplay, UIRoguelikeRosterRegistry>
{
    /// <summary>The title while heroes are looked at, and while one is chosen.</summary>
    [Authored(Required = true)] public RectShape rosterTitle, selectTitle;

    /// <summary>Holds a row for each who came along.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>One for each hero that a run can have.</summary>
    [Authored] public UIRoguelikeCharacterRoster[] residents = [];

    /// <summary>Frees the place; shown while somebody has it.</summary>
    [Authored(Required = true)] public RectShape bottom;

    /// <summary>The paper; shorter while nothing stands below the list.</summary>
    [Authored(Required = true)] public RectShape window;

    private float scrollViewBottom, height;

    /// <summary>One is chosen; else they are only looked at.</summary>
    public bool IsPicker => Registry.callback != null;

    private RectShape ScrollRect => (RectShape)scrollView.Transform;

    /// <summary>The fallen stay.</summary>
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

    /// <summary>The party first, the fallen last, and the best before the others; of equal tier, grade and level the lowest score.</summary>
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
