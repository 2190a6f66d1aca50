using Services;

namespace Stellan.Beta;

public readonly record struct UIGroupsRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Lets a new player choose a group. This can't be skipped.</summary>
public sealed class UIGroupsPopup : AbstractUIPopupCanvas<UIGroupsPopup, UIGroupsRegistry>
{
    /// <summary>Scrolls to a group. Its content contains the list.</summary>
    [Authored(Required = true)] public UIScrollViewContentSnapper snapper;

    /// <summary>Template of a group in the list.</summary>
    [Authored(Required = true)] public UIGroupsPopupListItem itemTemplate;

    private bool _isConfirming;

    public List<UIGroupsPopupListItem> Items { get; } = [];

    public bool HasSelection => Selected != null;

    public BackendGroup? Selected { get; private set; }

    public override bool IsEventDisposable => false;

    private static ProjectManager.GroupsModule Module => ProjectManager.I.Groups;

    private static GroupsSettings Settings => SettingHub.I.Groups;

    private static bool IsProduction => SettingHub.I.App.Environment == Environments.Production;

    public override bool Escape() => true;

    public void Select(BackendGroup group)
    {
        Selected = group;
        foreach (var item in Items) (item.Group.Uuid == group.Uuid ? item.onSelectEvent : item.onDeselectEvent).Invoke();
    }

    public void Confirm()
    {
        if (_isConfirming || !IsActive) return;
        if (Selected == null)
        {
            UIMessageOverlay.ShowRefusal(Settings.emptySelectionMessageKey);
            return;
        }
        _isConfirming = true;
        PingSystem.Ping(this, new UILoadActivateRequest("", 0));
        Module.SelectMyGroup(Selected, _ => Finish(true), _ => Finish(false));
    }

    /// <summary>Lists the groups that the title data names and the server has. The last one is marked as new.</summary>
    public void Refresh()
    {
        snapper.Content!.Owner.DestroyChildren();
        Items.Clear();
        if (!Module.GroupListDownloaded) return;
        if (!IsProduction) Add(Settings.testerGroupId);
        foreach (string uuid in FablewickTitleDatabase.Instance.GetString(Settings.titleDataGroupKey, "").Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (uuid != Settings.testerGroupId) Add(uuid);
        if (Items.Count == 0) Add(Settings.defaultGroupId);
        if (Items.Count == 0)
        {
            SettingHub.I.UI.OpenAlertPopup(Localization.Get(Settings.groupListEmptyTitleKey), Localization.Get(Settings.groupListEmptyMessageKey), App.Instance.Quit, false, true);
            return;
        }
        Items[^1].CurrentState = UIGroupsPopupListItem.State.New;
        string? wanted = Module.HasMyGroup ? Module.MyGroup!.Uuid : IsProduction ? null : Settings.testerGroupId;
        var chosen = Items.Find(i => i.Group.Uuid == wanted) ?? Items[^1];
        Select(chosen.Group);
        snapper.MoveRequest(chosen.Rect, UIScrollViewContentSnapper.SnappingType.Instant);
    }

    protected override void ConstructPopup()
    {
        launchAction += Refresh;
        deactivateAction += () =>
        {
            Items.Clear();
            Selected = null;
        };
    }

    private void Add(string uuid)
    {
        if (Items.Exists(i => i.Group.Uuid == uuid) || Module.GroupList.Find(g => g.Uuid == uuid) is not { } group) return;
        var item = itemTemplate.Copy(snapper.Content!.Owner);
        item.Initialize(group);
        Items.Add(item);
    }

    private void Finish(bool hasJoined)
    {
        _isConfirming = false;
        PingSystem.Ping(this, new UILoadDeactivateRequest(0));
        if (hasJoined) IsActive = false;
    }
}

/// <summary>A group that can be chosen.</summary>
public sealed class UIGroupsPopupListItem : Component
{
    public enum State
    {
        Disabled = 0,
        Normal = 1,
        New = 2,
    }

    /// <summary>A word for how crowded a group is.</summary>
    public sealed class PopulationLevel
    {
        /// <summary>Largest number of players for which this word is used, as a whole number.</summary>
        [Authored] public string userCountMax = "0";

        /// <summary>Text key of the word.</summary>
        [Authored, TextKey] public string levelNameKey = "";
    }

    /// <summary>The words, beginning with the one for the most crowded groups.</summary>
    [Authored] public PopulationLevel[] populationLevels = [];

    /// <summary>Text key of the format for the number of players. When left out, only the number is shown.</summary>
    [Authored, TextKey] public string groupUserCountFormat = "";

    /// <summary>Raised with the group's name.</summary>
    [Authored] public BindableEvent<string> setGroupNameEvent { get; } = new();

    /// <summary>Raised with the group's description.</summary>
    [Authored] public BindableEvent<string> setGroupDescriptionEvent { get; } = new();

    /// <summary>Raised with the number of players.</summary>
    [Authored] public BindableEvent<string> setGroupUserCountEvent { get; } = new();

    /// <summary>Raised with the word for how crowded the group is.</summary>
    [Authored] public BindableEvent<string> setGroupPopLevelEvent { get; } = new();

    /// <summary>Raised with a number for how crowded the group is.</summary>
    [Authored] public BindableEvent<float> setGroupPopNormalEvent { get; } = new();

    /// <summary>Raised with whether the group is new.</summary>
    [Authored] public BindableEvent<bool> setGroupNewEvent { get; } = new();

    /// <summary>Raised when the player has chosen this group.</summary>
    [Authored] public BindableEvent onSelectEvent { get; } = new();

    /// <summary>Raised when the player has chosen another group.</summary>
    [Authored] public BindableEvent onDeselectEvent { get; } = new();

    private State _state;

    public BackendGroup Group { get; private set; } = null!;

    public RectShape Rect => (RectShape)Transform;

    public State CurrentState
    {
        get => _state;
        set
        {
            if (_state == value) return;
            _state = value;
            setGroupNewEvent.Invoke(value == State.New);
        }
    }

    public void Initialize(BackendGroup group)
    {
        Group = group;
        string count = group.MemberCount.ToString(CultureInfo.InvariantCulture), level = "";
        float crowd = 0;
        foreach (var population in populationLevels)
        {
            long most = long.Parse(population.userCountMax, CultureInfo.InvariantCulture);
            crowd = group.MemberCount < 1 ? 0 : most / group.MemberCount;
            if (most >= group.MemberCount) level = Localization.Get(population.levelNameKey);
        }
        setGroupNameEvent.Invoke(Localization.Get($"Parlane.Group.{group.Name}.Name"));
        setGroupDescriptionEvent.Invoke(group.Uuid);
        setGroupUserCountEvent.Invoke(groupUserCountFormat.Length == 0 ? count : Localization.Get(groupUserCountFormat, count));
        setGroupPopNormalEvent.Invoke(crowd);
        setGroupPopLevelEvent.Invoke(level);
        CurrentState = State.Normal;
    }

    public void Select() => World.Find<UIGroupsPopup>()?.Select(Group);
}
