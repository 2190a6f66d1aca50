namespace Stellan.Beta;

public readonly record struct UIFormationRegistry(SceneObject Prefab, FormationCategory Category, IReadOnlyList<string?> CharacterIds) : IUICanvasRegistry;

/// <summary>All formations with their bonuses; the party's own are marked.</summary>
public sealed class UIFormationPopup : AbstractUIPopupCanvas<UIFormationPopup, UIFormationRegistry>
{
    /// <summary>Races first, jobs second.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>The list of formations by race.</summary>
    [Authored(Required = true)] public ScrollView raceScrollView;

    /// <summary>The list of formations by job.</summary>
    [Authored(Required = true)] public ScrollView jobScrollView;

    /// <summary>Each shows one formation of the group below, in its order.</summary>
    [Authored] public UIFormationPopupItem[] raceItems = [];

    /// <summary>Each shows one formation of the group below, in its order.</summary>
    [Authored] public UIFormationPopupItem[] jobItems = [];

    /// <summary>The formations that go by people.</summary>
    [Authored(Required = true)] public FormationGroup raceGroup;

    /// <summary>The formations that go by job.</summary>
    [Authored(Required = true)] public FormationGroup jobGroup;

    private UIScrollViewContentSnapper _raceSnapper = null!;
    private UIScrollViewContentSnapper _jobSnapper = null!;

    public IReadOnlyList<string?> CharacterIds => Registry.CharacterIds;

    protected override void ConstructPopup()
    {
        initializeAction += () =>
        {
            _raceSnapper = raceScrollView.Owner.Add<UIScrollViewContentSnapper>();
            _jobSnapper = jobScrollView.Owner.Add<UIScrollViewContentSnapper>();
        };
        launchAction += Launch;
    }

    private void Launch()
    {
        Mark(raceGroup, raceItems, _raceSnapper);
        Mark(jobGroup, jobItems, _jobSnapper);
        tabGroup.Select(Registry.Category == FormationCategory.Job ? 1 : 0);
    }

    private void Mark(FormationGroup group, UIFormationPopupItem[] items, UIScrollViewContentSnapper snapper)
    {
        if (!group.TryFindFormation(CharacterIds.Select(FormationViews.Find), out var formation)) return;
        if (Array.Find(items, i => i.formation?.Id == formation!.Id) is not { } item) return;
        item.Select();
        snapper.MoveRequest(item.Rect, UIScrollViewContentSnapper.SnappingType.Elastic);
    }
}

/// <summary>One formation of the list.</summary>
public sealed class UIFormationPopupItem : Component
{
    /// <summary>Marks the party's own.</summary>
    [Authored] public SceneObject? selected;

    /// <summary>The formation's name.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Each gets what one place asks for.</summary>
    [Authored] public Image[] icons = [];

    /// <summary>Each gets one bonus; those too many hide.</summary>
    [Authored] public UIKeyValueItem[] buffs = [];

    /// <summary>The formation that it shows; the code names it when left out.</summary>
    [Authored] public Formation? formation;

    public RectShape Rect => (RectShape)Transform;

    public void Select()
    {
        if (selected != null) selected.ActiveSelf = true;
    }

    public void Refresh()
    {
        title.SetKey(FormationViews.TitleKeyOf(formation));
        for (int i = 0; i < icons.Length; i++)
        {
            icons[i].Owner.ActiveSelf = formation != null;
            if (formation != null) icons[i].Sprite = i < formation.validators.Length ? formation.validators[i].Icon : formation.Icon;
        }
        FormationViews.SetBuffs(buffs, formation);
    }

    protected override void OnStart() => Refresh();
}

/// <summary>The formation that the party makes.</summary>
public sealed class UIFormationPopupCurrent : Component
{
    /// <summary>The formation's name.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Each gets what one place asks for.</summary>
    [Authored] public Image[] icons = [];

    /// <summary>Between two icons; the first stands before the second icon.</summary>
    [Authored] public Image[] separators = [];

    /// <summary>Each gets one bonus; those too many hide.</summary>
    [Authored] public UIKeyValueItem[] buffs = [];

    /// <summary>Shown when there is none.</summary>
    [Authored] public SceneObject? noBuffs;

    /// <summary>Shows races or jobs.</summary>
    [Authored] public FormationCategory context;

    /// <summary>Where its formation is looked for.</summary>
    [Authored(Required = true)] public FormationGroup group;

    public void Refresh()
    {
        var ids = Owner.GetAbove<UIFormationPopup>()!.CharacterIds;
        Formation? formation = null;
        if (ids.Count > 0) group.TryFindFormation(ids.Select(FormationViews.Find), out formation);
        title.SetKey(FormationViews.TitleKeyOf(formation));
        for (int i = 0; i < icons.Length; i++)
        {
            var character = formation == null || i >= ids.Count ? null : FormationViews.FindOwned(ids[i]);
            FormationViews.SetIcon(icons[i], character, formation, context);
            if (i > 0 && i <= separators.Length) separators[i - 1].Owner.ActiveSelf = character != null;
        }
        FormationViews.SetBuffs(buffs, formation);
        if (noBuffs != null) noBuffs.ActiveSelf = formation is not { buffs.Length: > 0 };
    }

    protected override void OnStart() => Refresh();
}
