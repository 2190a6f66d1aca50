using Services;

namespace Stellan.Beta;

/// <summary>
/// A player's speech bubble. The player's own bubbles are on the other side: the whole line is turned by 180 degrees, and each text in it
/// is turned back. If a player writes several messages in a row, only the first one has a portrait and a name.
/// </summary>
public sealed class UIChatDisplayMessagePlayer : UIChatDisplayMessageNormal
{
    /// <summary>Opens the player's profile.</summary>
    [Authored(Required = true)] public Button button;

    /// <summary>Keeps the text away from the bubble's edges.</summary>
    [Authored(Required = true)] public HorizontalGroup layoutGroup;

    /// <summary>Contain the portrait and the name. Hidden if the same player goes on writing.</summary>
    [Authored(Required = true)] public RectShape portraitRect, nicknameRect;

    /// <summary>Bubbles of other players and of the player.</summary>
    [Authored(Required = true)] public RectShape backgroundRect, foregroundRect;

    /// <summary>Contains what can be done about another player's message.</summary>
    [Authored(Required = true)] public RectShape reportRect;

    /// <summary>Opens and closes these actions. Off for a new message.</summary>
    [Authored(Required = true)] public Toggle reportToggle;

    /// <summary>Shows the writer's portrait.</summary>
    [Authored(Required = true)] public Image portraitIcon;

    /// <summary>Show the writer's rank by progress and their name.</summary>
    [Authored(Required = true)] public Label rankText, nicknameText;

    /// <summary>Shown beside another player's name if the message is a whisper.</summary>
    [Authored(Required = true)] public SceneObject whisperMark;

    /// <summary>Shows beside the player's own name to whom they whisper.</summary>
    [Authored(Required = true)] public Label receiverText;

    /// <summary>Distances of the text from the bubble's edges, in design units. The upper one leaves room for the name.</summary>
    [Authored] public int leftPadding, rightPadding, topPadding, bottomPadding;

    /// <summary>Distances of the bubble from the lower left and the upper right corner of the line.</summary>
    [Authored] public Vector2 offsetMin, offsetMax;

    /// <summary>Colours of the text in the bubbles of other players and of the player.</summary>
    [Authored] public Colour textColour = Palette.Find("Ink"), ownTextColour = Palette.Find("Cream");

    private static ProjectManager.ChatModule Chat => ProjectManager.I.Chat;

    private bool IsAnswerable => messageInfo.MessageType != ChatMessageType.System && !Chat.IsCurrentPlayer(playerInfo);

    public void OnClick()
    {
        if (IsAnswerable) SettingHub.I.UI.OpenUserDetailPopup(playerInfo);
    }

    public void OnWhisperClick() => Answer(() => UIChatDisplay.I!.BuildMessage($"/w {playerInfo.GamerName} "));

    public void OnReportClick() => Answer(() => SettingHub.I.UI.OpenChatReportPopup(messageInfo));

    public void OnBlockClick() => Answer(() => Chat.AskToBlock(playerInfo.GamerName));

    /// <summary>Adds the toggle to the chat's group, so that only one message shows its actions at a time.</summary>
    protected override void OnCreate() => reportToggle.Group = Owner.GetAbove<ToggleGroup>();

    protected override void OnRefresh()
    {
        bool isConsecutive = bool.TryParse(messageInfo.Metadata.GetValueOrDefault(ChatSettings.metadata_key_is_consecutive), out bool follows) && follows;
        TakeSide(Chat.IsCurrentPlayer(playerInfo));
        reportToggle.IsOn = false;

        portraitRect.Owner.ActiveSelf = nicknameRect.Owner.ActiveSelf = !isConsecutive;
        layoutGroup.Padding = new Edges(leftPadding, isConsecutive ? bottomPadding : topPadding, rightPadding, bottomPadding);
        foreach (var ground in new[] { backgroundRect, foregroundRect })
        {
            ground.LowerLeftOffset = isConsecutive ? offsetMin with { Y = 0 } : offsetMin;
            ground.UpperRightOffset = isConsecutive ? offsetMax with { Y = 0 } : offsetMax;
        }
        if (!isConsecutive)
        {
            portraitIcon.Sprite = App.Instance.AccountData.GetPortraitIcon(playerInfo.Avatar);
            nicknameText.Text = Nicknames.Show(playerInfo.GamerName);
            ShowWords();
        }
        string[] parts = messageInfo.Message.Split('\t');
        messageText.Text = ForeignText.Clean(parts.Length > 1 ? parts[1] : parts[0], SettingHub.I.Chat.maxMessageLength);
    }

    protected override void OnEnable() => Localization.OnLanguageChanged += ShowWords;

    protected override void OnDisable() => Localization.OnLanguageChanged -= ShowWords;

    /// <summary>
    /// Shows the game's own words beside the name, which depend on the language: the rank, and the receiver of a whisper.
    /// </summary>
    private void ShowWords()
    {
        (rankText.Text, rankText.Colour) = ChatRank.Of(playerInfo.Metadata);
        string name = Chat.IsCurrentPlayer(playerInfo) ? messageInfo.Metadata.GetValueOrDefault(ChatSettings.metadata_key_receiver, "") : "";
        receiverText.Owner.ActiveSelf = name.Length > 0;
        receiverText.Text = Localization.Get("Chat.WhisperTo", ForeignText.Clean(Nicknames.Show(name), ChatSettings.longest_name));
    }

    private void Answer(Action answer)
    {
        if (!IsAnswerable) return;
        reportToggle.IsOn = false;
        answer();
    }

    private void TakeSide(bool isOwn)
    {
        button.IsInteractable = !isOwn;
        reportRect.Owner.ActiveSelf = whisperMark.ActiveSelf = !isOwn;
        backgroundRect.Owner.ActiveSelf = !isOwn;
        foregroundRect.Owner.ActiveSelf = isOwn;
        messageText.Colour = isOwn ? ownTextColour : textColour;
        var turn = isOwn ? Transform.HalfTurn : Quaternion.Identity;
        foreach (var part in new Component[] { this, portraitIcon, rankText, nicknameText, receiverText, messageText }) part.Transform.Rotation = turn;
        rankText.Owner.SiblingIndex = isOwn ? int.MaxValue : 0;
    }
}

/// <summary>Formats the rank by progress that is shown beside a player's name.</summary>
public static class ChatRank
{
    private static ChatSettings Settings => SettingHub.I.Chat;

    public static (string Text, Colour Colour) Of(IReadOnlyDictionary<string, string> metadata)
    {
        if (!long.TryParse(metadata.GetValueOrDefault(ChatSettings.metadata_key_progress_rank), CultureInfo.InvariantCulture, out long rank)) return ("[-]", Settings.normalTier);
        string text = Localization.Language == DeviceLanguage.Korean ? Localization.Get(Settings.chatRankFormat, rank) : rank.ToOrdinalString();
        return ($"[{text}]", rank switch { 1 => Settings.firstTier, 2 => Settings.secondTier, 3 => Settings.thirdTier, _ => Settings.normalTier });
    }
}
