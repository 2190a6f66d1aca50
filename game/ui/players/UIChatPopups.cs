using Services;

namespace Stellan.Beta;

public readonly record struct UIChatBlocksRegistry(SceneObject Prefab) : IUICanvasRegistry;

public readonly record struct UIChatReportRegistry(SceneObject Prefab, ChatMessage MessageInfo) : IUICanvasRegistry;

/// <summary>Lists the players whom the player has blocked. A click on one of them ends this.</summary>
public sealed class UIChatBlocksPopup : AbstractUIPopupCanvas<UIChatBlocksPopup, UIChatBlocksRegistry>
{
    /// <summary>Contains a row for each blocked player.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>Shows the number of blocked players and its limit.</summary>
    [Authored(Required = true)] public Label counter;

    /// <summary>Shown while nobody is blocked.</summary>
    [Authored] public SceneObject? empty;

    private ChatBlockedPlayer[] _players = [];
    private bool _isDirty;

    public int Count => _players.Length;

    public ChatBlockedPlayer GetPlayer(int index) => _players[index];

    protected override void ConstructPopup()
    {
        activateAction += () =>
        {
            _isDirty = true;
            Refresh();
        };
        Listen<ChatPlayerBlockAddedEvent>(OnBlockAdded);
        Listen<ChatPlayerBlockRemovedEvent>(OnBlockRemoved);
    }

    protected override void OnFrame() => Refresh();

    private void Refresh()
    {
        if (!_isDirty) return;
        _isDirty = false;
        // The array is a copy, because the chat's own list shrinks before the rows do.
        _players = [.. ProjectManager.I.Chat.BlockedPlayers];
        scrollView.Refill(_players.Length);
        counter.Text = $"({_players.Length}/{SettingHub.I.Chat.maxBlockCount})";
        if (empty != null) empty.ActiveSelf = _players.Length == 0;
    }

    private bool OnBlockAdded(ChatPlayerBlockAddedEvent _) => _isDirty = true;

    private bool OnBlockRemoved(ChatPlayerBlockRemovedEvent _) => _isDirty = true;
}

/// <summary>A row with a blocked player.</summary>
public sealed class UIChatBlocksPopupUser : InfiniteScrollViewItem
{
    /// <summary>Shows the player's name.</summary>
    [Authored(Required = true)] public Label gamerNameText;

    private string _gamerName = "";

    public void OnClick()
    {
        // After the first click of a double click, the next player's row takes this place.
        if (!Pointer.IsSecondClick()) ProjectManager.I.Chat.SendRemoveBlockGamer(_gamerName);
    }

    protected override void OnSetItem()
    {
        _gamerName = Owner.GetAbove<UIChatBlocksPopup>()!.GetPlayer(contentIndex).GamerName;
        gamerNameText.Text = Nicknames.Show(_gamerName);
    }
}

/// <summary>Reports a message for a reason that the player chooses.</summary>
public sealed class UIChatReportPopup : AbstractUIPopupCanvas<UIChatReportPopup, UIChatReportRegistry>
{
    /// <summary>Offers the reasons that the chat knows.</summary>
    [Authored(Required = true)] public Dropdown dropdown;

    private int _selectedReasonIndex;

    private static List<ProjectManager.ChatModule.ReportData> Reasons => ProjectManager.I.Chat.ReportReasons;

    public void OnDropdownValueChanged(int index) => _selectedReasonIndex = index;

    public void OnConfirmClick()
    {
        if (!IsActive) return;
        IsActive = false;
        if (_selectedReasonIndex >= Reasons.Count) return;
        var reason = Reasons[_selectedReasonIndex];
        ProjectManager.I.Chat.SendReportChatMessage(Registry.MessageInfo.Index, Registry.MessageInfo.Tag, reason.key, reason.value);
    }

    protected override void ConstructPopup() => launchAction += () =>
    {
        dropdown.Options = [.. Reasons.Select(static r => Localization.Get(r.value))];
        dropdown.ShowCaption();
    };
}
