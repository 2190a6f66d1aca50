namespace Stellan.Beta;

public readonly record struct UIFormationRegistry(SceneObject Prefab, FormationCategory Category, IReadOnlyList<string?> CharacterIds) : IUICanvasRegistry;

/// <summary>Lists all formations with their bonuses, and marks those that the party has.</summary>
public sealed class UIFormationPopup : AbstractUIPopupCanvas<UIFormationPopup, UIFormationRegistry>
{
    /// <summary>The tabs: races first, then jobs.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>The list of formations by race.</summary>
    [Authored(Required = true)] public ScrollView raceScrollView;

    /// <summary>The list of formations by job.</summary>
    [Authored(Required = true)] public ScrollView jobScrollView;

    /// <summary>The formations by race, in the order of their group.</summary>
    [Authored] public UIFormationPopupItem[] raceItems = [];

    /// <summary>The formations by job, in the order of their group.</summary>
    [Authored] public UIFormationPopupItem[] jobItems = [];

    /// <summary>The group of formations by race.</summary>
    [Authored(Required = true)] public FormationGroup raceGroup;

    /// <summary>The group of formations by job.</summary>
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

/// <summary>A formation in the list.</summary>
public sealed class UIFormationPopupItem : Component
{
    /// <summary>Shown if the party has this formation.</summary>
    [Authored] public SceneObject? selected;

    /// <summary>Shows the formation's name.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Show what the formation requires at each place.</summary>
    [Authored] public Image[] icons = [];

    /// <summary>Show one bonus each. Those that aren't needed are hidden.</summary>
    [Authored] public UIKeyValueItem[] buffs = [];

    /// <summary>The formation to show. When left out, it is set by code.</summary>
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

/// <summary>Shows the formation that the party has.</summary>
public sealed class UIFormationPopupCurrent : Component
{
    /// <summary>Shows the formation's name.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>Show what the hero at each place contributes.</summary>
    [Authored] public Image[] icons = [];

    /// <summary>Separators between the icons. The first one is before the second icon.</summary>
    [Authored] public Image[] separators = [];

    /// <summary>Show one bonus each. Those that aren't needed are hidden.</summary>
    [Authored] public UIKeyValueItem[] buffs = [];

    /// <summary>Shown if there are no bonuses.</summary>
    [Authored] public SceneObject? noBuffs;

    /// <summary>Whether races or jobs are shown.</summary>
    [Authored] public FormationCategory context;

    /// <summary>The group in which the party's formation is looked for.</summary>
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
